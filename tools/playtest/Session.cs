using Veyldrift.Contracts;
using Veyldrift.Dungeon;
using Veyldrift.Flow;

namespace Veyldrift.Playtest;

/// <summary>The whole game as a player starts it, stepped in frames of one length, with all watches on it.</summary>
internal sealed class Session : IDisposable
{
    // The same day in every session, or daily things would play another game tomorrow.
    private static readonly DateTimeOffset s_Today = new(2026, 1, 15, 12, 0, 0, TimeSpan.Zero);

    // The first frame brings profile and saved run together.
    private const int FramesToSettle = 3;

    private readonly PlayOptions m_Options;
    private readonly SavingLaw m_Law;
    private readonly FriendsLaw m_FriendsLaw;
    private readonly string m_DataFolder;
    private readonly string? m_PictureFolder;
    private readonly Pace? m_Pace;
    private Host m_Host = null!;
    private Watch[] m_Watches = [];
    private SoundRecord? m_Sounds;
    private double m_NextCloseLook;
    private int m_Pictures;

    public Session(PlayOptions options)
    {
        m_Options = options;
        FrameSeconds = 1.0 / options.FramesPerSecond;
        m_Pace = options.Role is null && !options.IsLive ? null : new Pace(FrameSeconds, options.Speed);
        Findings = new Findings(() => Place);
        m_Law = new SavingLaw(Findings.Add);
        m_FriendsLaw = new FriendsLaw(Findings.Add);
        Seen = options.SeenFile is { } file ? new SeenContent(file) : null;
        m_DataFolder = options.DataFolder is null
            ? Directory.CreateTempSubdirectory("veyldrift-playtest-").FullName
            : Path.Combine(options.DataFolder, options.Role ?? "");
        m_PictureFolder = options.PictureFolder is null ? null : Path.Combine(options.PictureFolder, options.Role ?? "");
        if (m_PictureFolder is not null)
            Directory.CreateDirectory(m_PictureFolder);
        Start();
    }

    /// <summary>The game runs, for the first time or again, and nothing of what came before it listens any more.</summary>
    public event Action? Started;

    /// <summary>A frame is over, and nothing that was pressed for it is needed any more.</summary>
    public event Action? Stepped;

    public Findings Findings { get; }

    public ProgressWatch Progress { get; private set; } = null!;

    public PurseWatch Purse { get; private set; } = null!;

    public MuzzleWatch Muzzles { get; private set; } = null!;

    public BlowWatch Blows { get; private set; } = null!;

    /// <summary>Seconds without any progress after which something must hang.</summary>
    public double Patience { get; set; } = 120;

    /// <summary>What whoever plays is about, for a finding.</summary>
    public Func<string> Intent { get; set; } = static () => "has not begun";

    public Costs Costs { get; } = new();

    /// <summary>Carries out a frame of this length. Nobody looks on, so that none is drawn.</summary>
    public Action<Host, double> Play { private get; set; } = static (host, seconds) => host.Step(1, seconds, draws: false);

    /// <summary>Only when somebody has asked for it.</summary>
    public SeenContent? Seen { get; }

    public double FrameSeconds { get; }

    /// <summary>How many seconds pass in one of the wall clock's, where that matters.</summary>
    public double Speed => m_Options.Speed;

    /// <summary>This is the game of an online guest.</summary>
    public bool IsGuests => m_Options.Role == CoopPlay.GuestRole;

    public int Frame { get; private set; }

    public double Seconds { get; private set; }

    /// <summary>In seconds, for whoever wants to see another day.</summary>
    public double ClockAhead { get; set; }

    public GameState State => GameServices.Get<IGameFlow>()?.State ?? GameState.Boot;

    /// <summary>Where the game stands now, for a finding.</summary>
    public string Place
    {
        get
        {
            var run = GameServices.Get<IRunService>() is { InRun: true } service ? service.HostRun : null;
            var room = (GuestSeat.Map ?? GameServices.Get<IDungeonService>())?.CurrentRoom;
            run ??= GuestSeat.InRun ? GuestSeat.Run : null;
            string floor = run is null ? "" : $", act {run.Act} floor {run.FloorInAct} ({run.BiomeId})";
            string variant = room is RoomController { Plan.Variant: not RoomVariant.Default and var kind } ? $" {kind}" : "";
            return $"seed {m_Options.Seed}, frame {Frame} ({Seconds:0.0} s), {State}{floor}{(room is null ? "" : $", room {room.Type}{variant}")}";
        }
    }

    /// <summary>A note among the log lines that a finding ends with.</summary>
    public void Tell(string deed)
    {
        Findings.Note($"({deed})");
        if (m_Options.Tells)
            Print($"({deed})");
    }

    public void Step()
    {
        double length = m_Pace?.NextFrame() ?? FrameSeconds;
        Costs.Measure(this, () => Play(m_Host, length));
        Frame++;
        Seconds += length;
        Stepped?.Invoke();
        m_Law.Look();
        m_FriendsLaw.Look();
        foreach (var watch in m_Watches)
            watch.Look();
        if (Seconds >= m_Options.MapAt && Seconds < m_Options.MapAt + FrameSeconds)
            Print($"{Place}\n{FloorMap.Draw()}");
        if (Seconds < m_NextCloseLook)
            return;

        m_NextCloseLook = Seconds + 1;
        foreach (var watch in m_Watches)
            watch.LookClosely();
    }

    /// <summary>Saves what the player sees, under a running number.</summary>
    public void TakePicture(string name)
    {
        if (m_PictureFolder is not null)
            Graphics.SavePicture(Path.Combine(m_PictureFolder, $"{++m_Pictures:000}-{name}.png"));
    }

    /// <summary>Ends the game and starts it again with what it has saved.</summary>
    public void Restart()
    {
        Tell("starts the game again");
        m_Law.Look();
        var owed = m_Law.Close();
        m_FriendsLaw.Close();
        End();
        Start();
        for (int i = 0; i < FramesToSettle; i++)
            Step();
        m_Law.Check(owed);
    }

    public void Dispose()
    {
        End();
        if (m_Options.DataFolder is null)
            Directory.Delete(m_DataFolder, recursive: true);
    }

    private void Start()
    {
        m_Host = new Host(new HostOptions
        {
            Title = "Veyldrift",
            HasWindow = m_Options.HasWindow,
            DataFolder = m_DataFolder,
            LogsToConsole = false,
            Size = m_Options.Size,
            KeepsSize = true,
            IsPhoneForm = m_Options.IsPhone,
            IsHandheld = m_Options.IsPhone,
            IsDevelopment = false,
            Seed = m_Options.Seed + Frame,
        });
        Clock.UtcNow = s_Today.AddSeconds(Seconds + ClockAhead);
        Log.Written += Findings.Hear;
        if (m_Options.Tells)
            Log.Written += entry => Print(entry.Message.Split('\n')[0]);
        m_Host.Start(Startup.Stages);
        Graphics.IsWatched = false;
        HeadStart.Give(m_Options);

        Progress = new ProgressWatch(this);
        Purse = new PurseWatch(this);
        Muzzles = new MuzzleWatch(this);
        Blows = new BlowWatch(this);
        m_Watches =
        [
            Progress, new HeroWatch(this), new TextWatch(this), new GrowthWatch(this), Purse, new ProfileWatch(this), new CopyWatch(this),
            Muzzles, Blows, new ChestWatch(this), new CeilingWatch(this),
        ];
        if (Seen is not null)
            m_Watches = [.. m_Watches, new SeenWatch(this, Seen)];
        if (m_Options.Role is not null)
            m_Watches = [.. m_Watches, new GuestPay(this), new GuestDeeds(this), new FriendWatch(this)];
        if (m_Options.SoundFolder is { } sounds && Frame == 0)
            m_Sounds = new SoundRecord(sounds);
        m_Law.Begin();
        Started?.Invoke();
    }

    private void End()
    {
        foreach (var watch in m_Watches)
            watch.Dispose();
        m_Host.Dispose();
        m_Sounds?.Dispose();
        m_Sounds = null;
    }

    private void Print(string line) => Console.WriteLine($"{Seconds,8:0.00} {line}");
}
