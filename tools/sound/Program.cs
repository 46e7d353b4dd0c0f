/*
 * Reads the command line, loads the recipes into one Studio and hands it to the command. Commands
 * report trouble through Studio.Complain, and the exit code is derived from that at the end: 0 if
 * all is well, 1 after a complaint, 2 if the call itself was wrong.
 */
using Veyldrift.SoundTool;

const string Usage = """
    Run it in the repository's root. Only clips whose key contains WORD are made.
      check       [WORD]   renders and measures, writes nothing; fails on faulty recipes or clips
      render OUT  [WORD]   the same, and writes sound files, pictures and a table
      sheet  OUT  [WORD]   the pictures of all first takes on few pages
      bank   OUT  [WORD]   sheets of each instrument alone on four notes
      fit         [WORD]   sets the gain of a piece so that it has the loudness of its kind
      harmony     [WORD]   notes of every bar, and which of them clash
      mix         [WORD]   loudness and pitch range of every track
      heard  IN   [WORD]   which sounds of a recorded play were covered by others (playtest run --sounds IN)
      speed       [WORD]   how many seconds of music one core makes in a second
    """;

string command = args.FirstOrDefault("");
// The index of the optional WORD, which is also the smallest number of arguments: "check" takes
// one or two, "render" two or three.
int wordAt = command is "render" or "sheet" or "bank" or "heard" ? 2 : 1;
// The folders are tested before a Studio is made, because it lists their files at once.
if (args.Length < wordAt || args.Length > wordAt + 1 || !Array.TrueForAll(Studio.Folders, Directory.Exists))
    return Refuse();

var studio = new Studio(word: args.ElementAtOrDefault(wordAt) ?? "", isAudition: command == "bank");
string folder = wordAt == 2 ? Directory.CreateDirectory(args[1]).FullName : "";
switch (command)
{
    case "check": Reports.Check(studio); break;
    case "render": Reports.Render(studio, folder); break;
    // Both draw the same sheets; "bank" differs only in the recipes, which the Studio has already
    // replaced by an audition.
    case "sheet" or "bank": Reports.Sheets(studio, folder); break;
    case "fit": Fitting.Fit(studio); break;
    case "harmony": Harmony.Print(studio); break;
    case "mix": TrackLevels.Print(studio); break;
    case "heard": Hearing.Print(studio, folder); break;
    case "speed": Reports.Speed(studio); break;
    // An unknown command gets this far only if its arguments pass the count above, so the recipes
    // have been read by then.
    default: return Refuse();
}

return studio.HasFaults ? 1 : 0;

static int Refuse()
{
    Console.Error.WriteLine(Usage);
    return 2;
}
