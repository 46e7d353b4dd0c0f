using Veyldrift.Contracts;
using Veyldrift.Dungeon;
using Veyldrift.Flow;
using Veyldrift.Localization;
using Veyldrift.Net.Mirror;
using Veyldrift.Player;
using Veyldrift.UI;

namespace Veyldrift.Net;

/// <summary>
/// The guest's side of an online game, from the wish to join until the guest has left. Once the host has welcomed it, it shows the
/// host's world and plays this device's own hero there.
/// </summary>
public sealed partial class CoopNetGuest : Component
{
    private const int HostPeer = 0;

    /// <summary>Says that the guest has left by its own will.</summary>
    internal const string Farewell = "left";

    private static CoopNetGuest? s_Instance;

    private readonly NetWriter m_Out = new(128);
    private readonly NetReader m_In = new();

    private INetTransport m_Transport = null!;

    /// <summary>The host has welcomed this device. It stays so until the session is gone.</summary>
    private bool m_Welcomed;
    private bool m_Leaving;
    private bool m_IsEnded;
    private string m_HostName = "";

    /// <summary>The class of this device's hero, as the host was last told.</summary>
    private string m_ClassId = "";

    private MirrorView? m_View;
    private NetGuestHud? m_Hud;
    private GuestWorld? m_World;
    private GuestMap? m_Map;

    /// <summary>This device's copy of its hero's part in the host's run.</summary>
    private RunState? m_Seat;

    /// <summary>This device is joining a game, or plays in one.</summary>
    public static bool Active => s_Instance.Exists();

    public static bool Playing => s_Instance.Exists() && s_Instance.m_Welcomed;

    public static void Leave() => s_Instance.OrNone()?.Close("ui.net.you_left", home: true);

    /// <summary>For whoever goes on to another place than the own town.</summary>
    public static void LeaveWithoutWord() => s_Instance.OrNone()?.Close(toastKey: null, home: false);

    /// <param name="toastKey">What to tell the player, if anything.</param>
    /// <param name="home">Takes a player who was in the host's world back to their own town.</param>
    public void Close(string? toastKey, bool home)
    {
        if (m_Leaving)
            return;

        if (m_Welcomed)
            NetRefs.Try(SettleLeftRun, "The run left behind");
        m_Leaving = true;
        End();
        bool isGoingHome = home && m_Welcomed;
        if (isGoingHome && !PlayEnding())
            GameServices.Get<IGameFlow>()?.GoToHub();
        if (toastKey is not null && isGoingHome && FlowRuntime.Overlay.OrNone() is { } fade)
            fade.StartRoutine(ToastAtHome(fade, Loc.T(toastKey, m_HostName)));
        else if (toastKey is not null)
            Toast(Loc.T(toastKey, m_HostName));
        SceneObject.Destroy();
    }

    internal static void ResetStatics()
    {
        s_Instance = null;
        JoiningCode = false;
    }

    protected override void OnTick(float deltaTime)
    {
        m_Transport.Tick();
        HearEarly();
        while (!m_Leaving && m_Transport.TryDequeue(out var happened))
            Handle(happened);
        if (m_Leaving)
            return;

        SaveGear();
        if (m_Welcomed)
            Play();
        m_Transport.Flush();
        if (m_Welcomed)
            WatchOwnHero();
    }

    protected override void OnLateTick(float deltaTime)
    {
        if (!m_Welcomed || m_Leaving)
            return;

        PlayEvents();
        WatchReading();
        TickAir();
    }

    /// <summary>Whoever closes the window in a run leaves it, and keeps what leaving lets them keep.</summary>
    protected override void OnQuitting() => Close(toastKey: null, home: false);

    protected override void OnDestroyed() => End();

    private void Handle(in NetEvent happened)
    {
        switch (happened.Kind)
        {
            case NetEventKind.Connected:
                SendHello();
                break;
            case NetEventKind.Message when happened.Data is { Length: > 0 } message:
                OnMessage(message);
                break;
            case NetEventKind.Disconnected:
                OnLost(happened.Reason);
                break;
        }
    }

    private void Play()
    {
        if (IsOwnWorldUp)
            return;

        if (GuestSeat.InRun)
            m_Run?.NoteTime(Clock.RealDeltaTime);
        EnsureHero();
        TickPredicted();
        PlaceFoes();
        TickFraming();
        TickNotices();
        MakeWayToMenu();
        AskNext();
        if (m_Hero.Exists())
            m_Map?.MarkCurrent(m_Hero.Position);
        ShowDisplay();
        SendIntent();
    }

    private void OnWelcome(string hostName)
    {
        m_Welcomed = true;
        m_HostName = NetIdentity.Clean(hostName) ?? Loc.T("ui.coop.p1");
        m_Hud = NetGuestHud.Create(SceneObject);
        m_Hud.SetHost(m_HostName);
        m_World = GuestWorld.Create(SceneObject);
        TakeSeat();
        RemoteAir.Begin();
        if (GameServices.Get<IGameFlow>() is not GameFlow flow)
        {
            Close(Lost, home: true);
            return;
        }

        m_View = new SceneObject("[Mirror]", SceneObject).Add<MirrorView>();
        m_View.GuestAnchor = () => m_Hero.Exists() ? m_Hero.Position : null;

        // The own world still stands until the screen is black, and the display would tell of the host's already.
        m_View.IsHeld = true;
        NetRefs.Tell<IUIService>(static ui => ui.ShowHud(false), "HUD");
        flow.EnterRemote(() => m_View.OrNone()?.IsHeld = false);
    }

    /// <summary>While the screen is black, nobody could read why.</summary>
    private static IEnumerator<Wait> ToastAtHome(FlowOverlay fade, string text)
    {
        yield return Wait.RealSeconds(GameFlow.FadeOutSeconds);
        yield return Wait.Until(() => fade.Alpha < MostlyBlack);
        Toast(text);
    }

    private void TakeSeat()
    {
        m_Seat = new RunState();
        GuestSeat.Run = m_Seat;
        GuestSeat.InRun = false;
        GuestSeat.IsLoot = item => m_Run?.IsLoot(item) == true;
        GuestSeat.Boons.Clear();
        GuestSeat.Active = true;
    }

    /// <summary>Leaving ends the session at once, anything else that destroys the object at the end of the frame.</summary>
    private void End()
    {
        if (m_IsEnded)
            return;

        m_IsEnded = true;
        if (s_Instance == this)
            s_Instance = null;
        m_Transport.Shutdown(Farewell);
        NetBackground.Release();
        if (!m_Welcomed)
            return;

        OnlineVoice.Leave();
        HudControls.Remote = null;
        RemoteAir.End();
        FlowRuntime.Tutorial.OrNone()?.EndRemoteRun();
        LeaveRoad();
        DropHero();
        GuestSeat.Clear();
    }
}
