/*
 * Checks what Log records, whom it tells and what LogOutput writes to disk. The inherited Logged
 * and Errors hold the entries as they were raised, while the file tests read log.txt after
 * LogOutput.Close. The private Fail gives the tests a known thrower and a known inner cause.
 */
namespace Veyldrift.Engine.Tests;

public sealed class LogTests : HostedTest
{
    [Fact]
    public void ATraceBeginsWithItsPlaceAndHoldsNoPathOfThisMachine()
    {
        ExpectFault("");
        // The loop makes both errors come from one line, so their traces must begin alike.
        for (int i = 0; i < 2; i++)
            Log.Error("twice from one place");
        Log.Assert(false, "from another");
        Log.Assert(true, "never");
        Log.Warning("without a trace");

        string[] places = [.. Logged.Select(entry => entry.Trace.Split('\n')[0])];
        Assert.StartsWith($"{nameof(ATraceBeginsWithItsPlaceAndHoldsNoPathOfThisMachine)} (./tests/", places[0]);
        Assert.Equal(places[0], places[1]);
        Assert.NotEqual(places[0], places[2]);
        // The assertion that holds logs nothing, so the warning is the entry at index 3.
        Assert.Equal("", Logged[3].Trace);
        Assert.DoesNotMatch(@"\r|Engine\.Log\.", Logged[0].Trace);
        Assert.Contains(" in ./tests/engine/host/LogTests.cs", Logged[0].Trace.Replace('\\', '/'));
    }

    [Fact]
    public void AnExceptionNamesItsThrowerAndItsCauses()
    {
        ExpectFault("outer");
        Notice.Raise(Fail);

        Assert.Equal("IOException: outer ---> TimeoutException: inner", Logged[0].Message);
        // The trace begins at Fail, where the exception was thrown, and not at Notice.Raise, which
        // caught it.
        Assert.StartsWith($"{typeof(LogTests).FullName}.Fail()\n", Logged[0].Trace);
    }

    [Fact]
    public void AHandlerThatLogsOrFailsIsNotCalledAgainButOthersHearIt()
    {
        // This handler logs from within its own call. It isn't called for its echo, or it would go
        // on for ever.
        Log.Written += entry => Log.Info($"echo of {entry.Message}");
        Log.Info("call");
        Assert.Equal(["call", "echo of call"], Logged.Select(entry => entry.Message));

        Log.Written += _ => Fail();
        Log.Info("call");
        // The failing handler may hear both the call and its echo, so one or two errors are right
        // and a growing chain is not.
        Assert.InRange(Errors.Count(), 1, 2);
    }

    [Fact]
    public void TheNoticeComesOnTheLoggingThread()
    {
        bool? onMainThread = null;
        Log.Written += _ => onMainThread = MainThread.IsCurrent;

        var worker = new Thread(() => Log.Info("from afar"));
        worker.Start();
        worker.Join();

        Assert.False(onMainThread);
    }

    [Fact]
    public void TheFileCountsEqualLines()
    {
        // Four equal warnings become one line and a count of 3, written when a different message
        // follows. The entries themselves are not merged: Logged still has 5.
        for (int i = 0; i < 4; i++)
            Log.Warning("again");
        Log.Info("other");
        LogOutput.Close();

        Assert.Equal(5, Logged.Count);
        Assert.Matches(@"^[\d:.]+ \[Warning\] again\n.+ \(and 3 more of the same\)\n.+ \[Log\] other\n$", DataFolder.ReadText("log.txt"));
    }

    [Fact]
    public void AFullFileBecomesTheOldOne()
    {
        // Three lines of a third each, with their numbers and prefixes, exceed the limit. The
        // third therefore starts a new file, and the first two move to the old one.
        string padding = new('x', LogOutput.MaxFileBytes / 3);
        for (int i = 1; i <= 3; i++)
            Log.Info(padding + i);
        LogOutput.Close();

        Assert.EndsWith("x2\n", DataFolder.ReadText("log_old.txt"));
        Assert.InRange(DataFolder.ReadText("log.txt").Length, padding.Length, padding.Length + 100);
    }

    private static void Fail() => throw new IOException("outer", new TimeoutException("inner"));
}
