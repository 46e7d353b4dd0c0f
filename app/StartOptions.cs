/*
 * Turns the command line into an immutable record. Parse takes one option after another from a
 * queue; With handles the launcher's own options and passes other names to HostWith, which changes
 * the nested HostOptions. Each option yields a new copy, so the later of two equal options wins.
 * Bad values are thrown as FormatException or OverflowException, and Parse makes them a
 * StartException with the option's name and the usage. CheckFolders is a step of its own, which
 * the caller takes after it has dealt with --help.
 */
using System.Globalization;
using Veyldrift.Net;

namespace Veyldrift.Launcher;

/// <summary>What the command line asks for.</summary>
internal sealed record StartOptions
{
    public const string GameName = "Veyldrift";

    public const string Usage = """
        Options:
          --data FOLDER          keep the profile, preferences and log there
          --resources FOLDER     load the assets from there
          --size WxH             a window of this size, whatever the settings say
          --seed N               seed of the shared random source
          --form phone           the phone's form of the interface
          --handheld             the phone's camera rule
          --touch                the left mouse button is a touch
          --safe-area X,Y,W,H    in picture pixels from the lower left
          --online ADDRESS       ask this server for online games
          --seconds N            end by itself
          --input FILE           play scripted keys, mouse and pads
          --picture FILE         save the last frame as PNG
          --no-window            run without window, graphics and sound
          --help                 list these options
        """;

    public HostOptions Host { get; private init; } = new() { Title = GameName, DataFolder = UsersDataFolder };

    /// <summary>None leaves it at the server that the game came with.</summary>
    public OnlineAddress? Online { get; private init; }

    /// <summary>
    /// Null means no time limit.
    /// </summary>
    public double? Seconds { get; private init; }

    public string? InputFile { get; private init; }

    public string? PictureFile { get; private init; }

    public bool WantsHelp { get; private init; }

    /// <summary>Nobody is there to close a message box.</summary>
    public bool IsUnattended => Seconds is not null || InputFile is not null || !Host.HasWindow;

    /// <summary>
    /// DoNotVerify gives the path even if the folder does not exist yet; the default option would
    /// yield no path to build on.
    /// </summary>
    private static string UsersDataFolder => Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), GameName);

    public static StartOptions Parse(IEnumerable<string> arguments)
    {
        // Options and values share this queue. In "--size 1280x720 --touch" the loop takes --size,
        // TakeValue takes 1280x720, and the next turn begins at --touch.
        var words = new Queue<string>(arguments);
        var options = new StartOptions();
        while (words.TryDequeue(out string? name))
        {
            try
            {
                // The value is passed as a function, so that a word is taken just for options that
                // need one.
                options = options.With(name, () => TakeValue(words));
            }
            catch (Exception exception) when (exception is FormatException or OverflowException)
            {
                // OverflowException comes from int.Parse, as for --seed 3000000000, which does not
                // fit an int.
                throw new StartException(ExitCode.BadOptions, $"{name}: {exception.Message}\n\n{Usage}", exception);
            }
        }

        // Checked after the loop because --picture and --no-window may come in either order.
        return options is { PictureFile: not null, Host.HasWindow: false }
            ? throw new StartException(ExitCode.BadOptions, "--picture: There is no picture without a window.")
            : options;
    }

    /// <summary>A finite number with a point for its fraction, in every language.</summary>
    public static float ParseNumber(string text) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out float number) && float.IsFinite(number)
            ? number
            : throw new FormatException($"'{text}' is not a number such as 1.5.");

    /// <summary>Stops the start if a folder is missing without which the game would fail later, or show only black.</summary>
    public void CheckFolders()
    {
        // GetFullPath comes first because a bare "last.png" names no folder; made full, it lies in
        // the working directory.
        if (PictureFile is not null && !Directory.Exists(Path.GetDirectoryName(Path.GetFullPath(PictureFile))))
            throw new StartException(ExitCode.BadOptions, $"--picture: The folder of '{PictureFile}' does not exist.");
        // The subfolder "art" is taken as the sign that the assets are there.
        if (!Directory.Exists(Path.Combine(Host.ResourceFolder, "art")))
            throw new StartException(ExitCode.CannotStart, $"The game's assets are missing from '{Host.ResourceFolder}'.");
    }

    /// <summary>
    /// An empty word counts as missing, just like the end of the command line.
    /// </summary>
    private static string TakeValue(Queue<string> words) =>
        words.TryDequeue(out string? value) && value != "" ? value : throw new FormatException("It needs a value.");

    /// <summary>
    /// A leading sign is allowed, so --seed -5 works. ParseSize leaves it to Screen.IsPossible to
    /// refuse unfit numbers.
    /// </summary>
    private static int ParseWhole(string text) => int.Parse(text, CultureInfo.InvariantCulture);

    /// <summary>
    /// The parts are parsed before they are counted: "1280xwide" fails in int.Parse, while
    /// "1280x720x1" parses and then fails the pattern with the message here.
    /// </summary>
    private static Vector2Int ParseSize(string text) =>
        Array.ConvertAll(text.Split('x'), ParseWhole) is [var width, var height] && Screen.IsPossible(new(width, height))
            ? new(width, height)
            : throw new FormatException($"'{text}' is not a size such as 1280x720.");

    private static Rect ParseArea(string text) => Array.ConvertAll(text.Split(','), ParseNumber) is [var x, var y, var width, var height]
        ? new(x, y, width, height)
        : throw new FormatException($"'{text}' is not an area such as 40,0,1200,720.");

    private static OnlineAddress ParseOnline(string text) =>
        OnlineAddress.TryParse(text, out var address, out string error) ? address : throw new FormatException(error);

    /// <summary>
    /// "desktop" is accepted as well and gives false, so it can undo an earlier --form phone.
    /// </summary>
    private static bool IsPhone(string form) =>
        form is "phone" or "desktop" ? form == "phone" : throw new FormatException("The forms are phone and desktop.");

    /// <summary>
    /// An arm may call value() once at most, since each call takes another word from the queue.
    /// </summary>
    private StartOptions With(string name, Func<string> value) => name switch
    {
        "--online" => this with { Online = ParseOnline(value()) },
        "--seconds" => this with { Seconds = ParseNumber(value()) },
        "--help" => this with { WantsHelp = true },
        "--input" => this with { InputFile = value() },
        "--picture" => this with { PictureFile = value() },
        _ => this with { Host = HostWith(name, value) },
    };

    /// <summary>
    /// Reached for names that With does not know, so the last arm is where a mistyped option ends.
    /// </summary>
    private HostOptions HostWith(string name, Func<string> value) => name switch
    {
        "--data" => Host with { DataFolder = value() },
        "--resources" => Host with { ResourceFolder = value() },
        "--size" => Host with { Size = ParseSize(value()), KeepsSize = true },
        "--seed" => Host with { Seed = ParseWhole(value()) },
        "--form" => Host with { IsPhoneForm = IsPhone(value()) },
        "--handheld" => Host with { IsHandheld = true },
        "--touch" => Host with { MouseIsTouch = true },
        "--safe-area" => Host with { SafeArea = ParseArea(value()) },
        "--no-window" => Host with { HasWindow = false },
        _ => throw new FormatException("There is no such option."),
    };
}
