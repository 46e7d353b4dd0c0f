/*
 * Checks how the error log merges repeated errors and limits what it keeps. An entry is set apart
 * by its text as well as by the place that logged it.
 */
namespace Veyldrift.Tests;

public sealed class ErrorLogTests : GameTest
{
    public ErrorLogTests() => ErrorLog.Boot();

    [Fact]
    public void RepeatsFromOnePlaceAreCountedAndOtherPlacesStandApart()
    {
        ExpectFault("");
        // A hundred parallel reports from one call make one entry with x100; the same text from
        // the next line makes the second, and the warning makes none.
        Parallel.For(0, 100, _ => Log.Error("broken"));
        Log.Error("broken");
        Log.Warning("only odd");

        string report = ErrorLog.Dump();
        Assert.Matches(@"^Veyldrift \S+( · [^\n·]+){5}\n2 distinct error\(s\)\n\n#1 \[\d\d:\d\d:\d\d\] Error x100\nbroken\n", report);
        Assert.Matches(@"\n\n#2 \[[\d:]+\] Error\nbroken\n", report);
        Assert.Equal(report, File.ReadAllText(ErrorLog.SaveToFile(report)!));
    }

    [Fact]
    public void TheListAndItsTextsAreBounded()
    {
        ExpectFault("");
        for (int i = 0; i < 42; i++)
            Log.Error(new string('x', 5962 + i));

        string report = ErrorLog.Dump();
        Assert.Equal(40, ErrorLog.Count);
        Assert.Contains("40 distinct error(s) (+2 more not kept)\n", report);
        Assert.Equal(2, report.Split("xxxx\n...(cut)").Length);
    }
}
