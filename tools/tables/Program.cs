/*
 * Runs one command and returns 0, or 1 when an ArgumentException reports a mistake in the words.
 * The host, the log handler and the content are set up first; Print then takes the options out of
 * the words and reads what remains as a table name and row ids. Results go to standard output,
 * while log entries and mistakes go to standard error, so redirected output holds only the result.
 */
using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.Tables;

const string Usage = """
    Prints the game's content as text.

      tables TABLE                   one line a row
      tables TABLE --only A,B        only these columns
      tables TABLE ID [ID...]        these rows in full, with their texts
      tables TABLE --full            every row in full
      --language CODE                en, es, pt, ru, tr, id, zh or ja
      tables english [FILE]          writes the rows' English for the translators, into tools/texts/content-english.tsv
    """;

Console.OutputEncoding = System.Text.Encoding.UTF8;
using var host = new Host(new HostOptions { HasWindow = false, IsDevelopment = true, LogsToConsole = false });
// Subscribed before the content loads, so that entries logged during loading are seen too.
Log.Written += entry =>
{
    if (entry.Level != LogLevel.Log || args is [])
        Console.Error.WriteLine(entry.Message);
};
ContentDB.EnsureInitialized();

try
{
    Print([.. args]);
    return 0;
}
catch (ArgumentException mistake)
{
    Console.Error.WriteLine(mistake.Message);
    return 1;
}

static void Print(List<string> words)
{
    if (words is ["english", ..])
    {
        File.WriteAllLines(words.ElementAtOrDefault(1) ?? "tools/texts/content-english.tsv", EnglishOfContent.Lines());
        return;
    }

    string code = TakeValue(words, "--language") ?? "en";
    // The position in Loc.Codes is cast to Language, so both must keep the same order.
    int language = Loc.Codes.ToList().IndexOf(code);
    Loc.SetLanguage(language >= 0 ? (Language)language : throw new ArgumentException($"There is no language '{code}'."));

    string[]? only = TakeValue(words, "--only")?.Split(',');
    bool full = words.Remove("--full");
    if (words is [] or ["--help"])
    {
        Console.WriteLine($"{Usage}\n");
        foreach (var each in ContentTable.All)
            Console.WriteLine($"  {each.Name,-14} {each.Rows.Count,3}");
        return;
    }

    // Options are gone by now, so any second word is a row id. With --full the ids are ignored.
    var table = ContentTable.Named(words[0]);
    if (full || words.Count > 1)
        Cards.Print(full ? table.Rows : [.. words.Skip(1).Select(table.Row)]);
    else
        Grid.Print(table.Rows, only);
}

// Removes the option along with its value: from "TABLE --only A,B" it returns "A,B" and leaves
// "TABLE". An absent option gives null.
static string? TakeValue(List<string> words, string option)
{
    int at = words.IndexOf(option);
    if (at < 0)
        return null;

    string value = words.ElementAtOrDefault(at + 1) ?? throw new ArgumentException($"{option} needs a value.");
    words.RemoveRange(at, 2);
    return value;
}
