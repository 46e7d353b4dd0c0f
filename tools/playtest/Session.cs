using Veyldrift.Contracts;

namespace Veyldrift.Playtest;

/// <summary>The whole game as a player starts it, stepped in frames of one length, with its log under watch.</summary>
internal sealed class Session : IDisposable
{
    private readonly Host m_Host;
    private readonly PlayOptions m_Options;
    private int m_Pictures;

    public Session(PlayOptions options)
    {
        m_Options = options;
        FrameSeconds = 1.0 / options.FramesPerSecond;
        m_Host = new Host(new HostOptions
        {
            Title = "Veyldrift",
            HasWindow = options.PictureFolder is not null,
            DataFolder = options.DataFolder,
            LogsToConsole = false,
            KeepsSize = true,
            Seed = options.Seed,
        });
        Findings = new Findings(this);
        Log.Written += Findings.Hear;
        if (options.Tells)
            Log.Written += entry => Console.WriteLine($"{Seconds,8:0.00} {entry.Message.Split('\n')[0]}");
        if (options.PictureFolder is not null)
            Directory.CreateDirectory(options.PictureFolder);
        m_Host.Start(Startup.Stages);
    }

    public event Action? Stepped;

    public Findings Findings { get; }

    public double FrameSeconds { get; }

    public int Frame { get; private set; }

    public double Seconds => Frame * FrameSeconds;

    public GameState State => GameServices.Get<IGameFlow>()?.State ?? GameState.Boot;

    /// <summary>Where the game stands now, for a finding.</summary>
    public string Place
    {
        get
        {
            var run = GameServices.Get<IRunService>()?.Current;
            var room = GameServices.Get<IDungeonService>()?.CurrentRoom;
            string floor = run is null ? "" : $", act {run.Act} floor {run.FloorInAct}";
            return $"seed {m_Options.Seed}, frame {Frame} ({Seconds:0.0} s), {State}{floor}{(room is null ? "" : $", room {room.Type}")}";
        }
    }

    /// <summary>A note among the log lines that a finding ends with.</summary>
    public void Tell(string deed)
    {
        Findings.Note($"({deed})");
        if (m_Options.Tells)
            Console.WriteLine($"{Seconds,8:0.00} ({deed})");
    }

    public void Step()
    {
        m_Host.Step(1, FrameSeconds, draws: false);
        Frame++;
        Stepped?.Invoke();
    }

    /// <summary>Saves what the player sees, under a running number.</summary>
    public void TakePicture(string name)
    {
        if (m_Options.PictureFolder is not null)
            Graphics.SavePicture(Path.Combine(m_Options.PictureFolder, $"{++m_Pictures:000}-{name}.png"));
    }

    public void Dispose() => m_Host.Dispose();
}
