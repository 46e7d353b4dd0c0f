using Veyldrift.Contracts;
using Veyldrift.Gfx;
using Veyldrift.Localization;
using Veyldrift.Save;
using Veyldrift.UI;

namespace Veyldrift.Flow;

/// <summary>Teaches the controls in a player's first runs: one short hint at a time, each until it is understood, and none for what the player does unasked.</summary>
public sealed partial class TutorialDirector : Component
{
    private const string TutorialDoneFlag = "tut.run_done";
    private const string RunsCounter = "ftue.runs";
    private const int GuidedRuns = 2;
    private const float HintSpacing = 4.5f;
    private const float FirstHintDelay = 1.2f;
    private const float HubHintDelay = 1.5f;

    private readonly Subscriptions m_Heard = new();
    private readonly List<Hint> m_Queue = new(8);

    // What the player is being asked to do.
    private readonly HashSet<string> m_Open = [];

    private double m_NextHintTime;

    /// <summary>This run raises hints.</summary>
    public bool Active { get; private set; }

    private static bool AllRunHintsShown => s_RunHints.All(static hint => IsSeen(hint.Id));

    private static bool IsGameBusy => !InputFocus.IsInWorld
        || FlowRuntime.Flow.OrNone() is { IsTransitioning: true } or { IntroPlaying: true }
        || FlowRuntime.Time.OrNone() is { IsPaused: true };

    /// <summary>The online guest's run, which is the host's.</summary>
    public void BeginRemoteRun() => BeginCountedRun();

    public void EndRemoteRun() => Silence();

    public void RemoteRoomEntered(RoomType type, bool firstVisit) => OnRoomEntered(type, firstVisit);

    protected override void OnEnabled()
    {
        m_Heard.Listen<RunStartedEvent>(OnRunStarted);
        m_Heard.Listen<RunEndedEvent>(OnRunEnded);
        m_Heard.Listen<GameStateChangedEvent>(OnStateChanged);
        ListenForLessons();
    }

    protected override void OnDisabled() => m_Heard.Clear();

    protected override void OnTick(float deltaTime)
    {
        LookAtFeet();
        if (m_Queue.Count == 0 || Clock.PreciseRealTime < Math.Max(m_NextHintTime, m_Queue[0].NotBefore) || IsGameBusy)
            return;

        var hint = m_Queue[0];
        m_Queue.RemoveAt(0);
        if (!IsSeen(hint.Id))
            Show(hint);
    }

    private static string SeenFlag(string id) => "tut." + id;

    private static bool IsSeen(string id) => Profile.Data.HasFlag(SeenFlag(id));

    private static void SetFlag(string flag)
    {
        if (Profile.Data.SetFlag(flag))
            Profile.MarkDirty();
    }

    private void OnRunStarted(RunStartedEvent started)
    {
        if (started.Run is { Config.Mode: RunMode.Tutorial })
            BeginRun(isGuided: true);
        else
            BeginCountedRun();
    }

    private void BeginCountedRun()
    {
        long runsBefore = Profile.Data.Counter(RunsCounter);
        Profile.Data.AddCounter(RunsCounter, 1);
        Profile.MarkDirty();
        BeginRun(runsBefore < GuidedRuns);
    }

    private void BeginRun(bool isGuided)
    {
        m_Queue.Clear();
        m_Open.Clear();
        ForgetRooms();
        Active = isGuided && !AllRunHintsShown;
        m_NextHintTime = Clock.PreciseRealTime + FirstHintDelay;
    }

    private void OnRunEnded(RunEndedEvent ended)
    {
        if (ended.Result.Mode == RunMode.Tutorial)
            SetFlag(TutorialDoneFlag);
        Silence();
    }

    private void OnStateChanged(GameStateChangedEvent change)
    {
        if (change.To == GameState.Run)
            return;

        Silence();
        if (change.To == GameState.Hub && Profile.Data.HasFlag(TutorialDoneFlag))
            Queue(s_HubRites with { NotBefore = Clock.PreciseRealTime + HubHintDelay });
    }

    private void Silence()
    {
        Active = false;
        m_Queue.Clear();
    }

    /// <param name="isUrgent">It goes ahead of all others.</param>
    private void Queue(Hint hint, bool isUrgent = false)
    {
        if (!IsSeen(hint.Id) && !IsQueued(hint.Id) && !m_Open.Contains(hint.Id))
            m_Queue.Insert(isUrgent ? 0 : m_Queue.Count, hint);
    }

    private bool IsQueued(string id)
    {
        foreach (var waiting in m_Queue)
        {
            if (waiting.Id == id)
                return true;
        }

        return false;
    }

    /// <summary>Whoever does a thing needs no hint about it.</summary>
    private void Learn(Hint hint)
    {
        for (int i = m_Queue.Count - 1; i >= 0; i--)
        {
            if (m_Queue[i].Id == hint.Id)
                m_Queue.RemoveAt(i);
        }

        if (!IsSeen(hint.Id))
            SetFlag(SeenFlag(hint.Id));
    }

    private void Show(Hint hint)
    {
        if (GameServices.Get<IUIService>() is not { } ui)
        {
            FlowLog.Missing<IUIService>("tutorial hints");
            return;
        }

        m_NextHintTime = Clock.PreciseRealTime + HintSpacing;
        string text = Loc.T(CorePadPrompt.HostKey("ui.flow.tut." + hint.Id));
        if (hint.IsDeed)
        {
            m_Open.Add(hint.Id);
            SetFlag(TutorialBook.Flag(TutorialBook.Controls));
            FlowLog.Safe(() => ui.ShowHint(text, Art.TrySprite(hint.IconKey), () => IsOver(hint)), "hint");
            return;
        }

        SetFlag(SeenFlag(hint.Id));
        if (hint.Id == s_HubRites.Id)
        {
            FlowLog.Safe(
                () => ui.ShowDialogue(Loc.T("ui.flow.intro.speaker"), text, Art.TrySprite("prop.hearth_fire"), onDone: null), "hub hint");
            return;
        }

        Cue.Tell(text, Art.TrySprite(hint.IconKey), UITheme.Ember);
        Cue.UiSound("sfx.ui_toast");
    }

    /// <param name="NotBefore">The real time before which it does not show.</param>
    /// <param name="IsDeed">It names a key, and stays until the player has pressed it.</param>
    private readonly record struct Hint(string Id, string? IconKey = null, double NotBefore = 0, bool IsDeed = false);
}
