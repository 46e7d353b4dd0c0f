using System.Diagnostics;
using Veyldrift.Net;

namespace Veyldrift.Server.Tests;

/// <summary>The game with a server of its own on this machine.</summary>
public abstract class ServerTest : GameTest
{
    private static readonly TimeSpan s_Patience = TimeSpan.FromSeconds(60);

    protected ServerTest(params string[] options) : this(new MovableTime(), options) { }

    private ServerTest(MovableTime time, string[] options) : base(new HostOptions { Time = time })
    {
        Time = time;
        Server = new TestServer(time, options);
        OnlineServer.Use(Server.Address);

        // A refusal is logged with its kind.
        ExpectFault(nameof(OnlineException));
    }

    private protected TestServer Server { get; }

    /// <summary>That of the game and of the server.</summary>
    private protected MovableTime Time { get; }

    public override void Dispose()
    {
        Server.Dispose();
        base.Dispose();
        GC.SuppressFinalize(this);
    }

    /// <summary>Frames go by until the answer is there.</summary>
    protected T Await<T>(Task<T> task)
    {
        Await((Task)task);
        return task.Result;
    }

    protected void Await(Task task)
    {
        Until(() => task.IsCompleted);
        task.GetAwaiter().GetResult();
    }

    protected void Until(Func<bool> condition)
    {
        for (long start = Stopwatch.GetTimestamp(); !condition(); Step())
        {
            Assert.True(Stopwatch.GetElapsedTime(start) < s_Patience, "It never happened.");
            Thread.Sleep(1);
        }
    }
}
