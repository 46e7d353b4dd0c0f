using Veyldrift.Contracts;
using Veyldrift.Dungeon;
using Veyldrift.Net.Mirror;
using Veyldrift.Player;

namespace Veyldrift.Net;

// What the guest is told of the host's world, frame by frame. All but the hero's display is only sent when it has changed.
public sealed partial class CoopNetHost
{
    private const float SecondsBetweenDisplays = 1f / 15f;
    private const float SecondsBetweenSearches = 0.25f;

    // In units.
    private const float ViewMargin = 4f;

    private static readonly Vector2 s_HeroView = new(24f, 14f);

    /// <summary>A guest who claims to see more than this gets what lies around its hero.</summary>
    private static readonly Vector2 s_LargestView = new(80f, 50f);

    private Interval m_DisplayDue = new(SecondsBetweenDisplays);
    private Interval m_SearchDue = new(SecondsBetweenSearches);
    private GameState m_ToldState;
    private HostPause m_ToldPause;
    private IDungeonService? m_MapSource;
    private bool m_IsMapDirty;

    /// <summary>The part of the world that the guest is shown.</summary>
    private Rect InterestRect
    {
        get
        {
            var hero = CoopService.Friend.OrNone()?.Position ?? Vector2.Zero;
            var near = new Rect(hero - s_HeroView / 2f, s_HeroView);
            if (m_Intents.View is not { } view)
                return near.Grown(ViewMargin);

            var both = Rect.FromCorners(Vector2.Min(near.Min, view.Min), Vector2.Max(near.Max, view.Max));
            return (both.Width < s_LargestView.X && both.Height < s_LargestView.Y ? both : near).Grown(ViewMargin);
        }
    }

    private static DungeonService? Dungeon => GameServices.Get<IDungeonService>() as DungeonService;

    /// <summary>From here on a new guest is told everything.</summary>
    private void StartFeed()
    {
        m_ToldState = GameState.Boot;
        m_ToldPause = HostPause.None;
        m_ToldRun = default;
        ForgetNodes();
        ForgetGround();
        WatchMap(GameServices.Get<IDungeonService>());
    }

    private void StopFeed()
    {
        m_GuestInRun = false;
        WatchMap(null);
    }

    /// <summary>A step that fails is left out, and the others go on.</summary>
    private void Capture()
    {
        WatchWorld();
        WatchRun();
        WatchPause();
        NetRefs.Guard.Try(this, static host => host.WatchGround(), "Guest ground");
        var friend = CoopService.Friend.OrNone();
        ManagePuppet(friend);
        if (m_IsMapDirty)
            NetRefs.Guard.Try(this, static host => host.SendMap(), "Guest map");

        m_Capture.Interest = InterestRect;
        NetHooks.GuestView = m_Capture.Interest;
        m_Capture.GuestHero = friend.OrNone()?.SceneObject;
        m_Capture.Update(Clock.PreciseRealTime, this);

        if (m_SearchDue.Tick(Clock.RealDeltaTime))
        {
            SendHeroNode();
            NetRefs.Guard.Try(this, static host => host.SendFoes(), "Guest foes");
            NetRefs.Guard.Try(this, static host => host.SendGround(), "Guest ground");
        }

        if (m_DisplayDue.Tick(Clock.RealDeltaTime) && friend.Exists())
            SendDisplay(friend);
    }

    /// <summary>Each state of the game has a world of its own, of which the guest knows nothing yet.</summary>
    private void WatchWorld()
    {
        var state = GameServices.Get<IGameFlow>()?.State ?? GameState.Boot;
        m_GuestInRun |= state == GameState.Run;
        if (state == m_ToldState)
            return;

        m_ToldState = state;
        m_Capture.Reset(this);
        m_IsMapDirty = true;
        m_PuppetPlace = null;
        ForgetWhatIsTold();
        ForgetNodes();
        Present(new GameStateCue(m_ToldState));
        NetHooks.Replay();
    }

    /// <summary>The town goes on behind the host's menu, and a vote or a journey holds the game for both.</summary>
    private void WatchPause()
    {
        var pause = FindPause();
        if (pause == m_ToldPause)
            return;

        m_ToldPause = pause;
        Present(new HostPausedCue(pause));
    }

    private HostPause FindPause()
    {
        if (m_Voting || m_Journeying)
            return HostPause.None;
        if (GameServices.Get<IGameFlow>() is { Paused: true, State: not GameState.Hub })
            return HostPause.Menu;
        if (!NetRefs.Ask<ITimeService, bool>(static time => time.IsPaused, "Pause", false))
            return HostPause.None;
        if (NetRefs.Ask<IUIService, bool>(static ui => ui.RunChoiceOpen, "Cards", false))
            return HostPause.Choice;
        return GameServices.Get<IRunService>()?.AskedOfHost switch
        {
            WayQuestion.Rift     => HostPause.Rift,
            WayQuestion.Gate     => HostPause.Gate,
            WayQuestion.Answered => HostPause.Choice,
            _                    => HostPause.Menu,
        };
    }

    private void WatchMap(IDungeonService? source)
    {
        m_MapSource?.MinimapChanged -= OnMapChanged;
        m_MapSource = source;
        m_MapSource?.MinimapChanged += OnMapChanged;
        m_IsMapDirty = source is not null;
    }

    private void OnMapChanged() => m_IsMapDirty = true;

    private void SendMap()
    {
        m_IsMapDirty = false;
        if (m_MapSource is null)
            return;

        GuestMap.Write(Begin(CoopMessage.MapUpdate), m_MapSource.Minimap, m_MapSource.Rooms);
        Send(NetChannel.Reliable);
    }

    /// <summary>Sends what has been written, unless it is what the guest was told last.</summary>
    private void SendIfNew(NetWriter told)
    {
        if (m_Out.Written.SequenceEqual(told.Written))
            return;

        told.Reset();
        told.Raw(m_Out.Written);
        Send(NetChannel.Reliable);
    }
}
