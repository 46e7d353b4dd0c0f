namespace Veyldrift.Tests;

/// <summary>A test on the game's fresh static state, with nothing booted.</summary>
public abstract class GameTest(HostOptions? options = null) : HostedTest(options, new StartStages { Resets = Startup.Stages.Resets });
