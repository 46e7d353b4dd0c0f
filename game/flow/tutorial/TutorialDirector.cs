using Veyldrift.Contracts;
using Veyldrift.Gfx;
using Veyldrift.Localization;
using Veyldrift.Save;
using Veyldrift.UI;

namespace Veyldrift.Flow;

/// <summary>
/// Teaches the controls in a player's first runs: one short hint at a time, and none for what the player does unasked. What is asked and not
/// done gives way to the next hint, and comes again when there is time.
/// </summary>
public sealed partial class TutorialDirector : Component
{
    private const string TutorialDoneFlag = "tut.run_done";
    private const string TutorialLostFlag = "tut.run_lost";
    private const string AbbessFreedFlag = "npc.bishop";
    private const string RunsCounter = "ftue.runs";
    private const int GuidedRuns = 2;
    private const float HintSpacing = 4.5f;
    private const float PatienceSeconds = 12f;
    private const float FirstHintDelay = 1.2f;
    private const float HubHintDelay = 1.5f;

    private readonly Subscriptions m_Heard = new();
    private readonly List<Hint> m_Queue = new(8);

    // What the player has been told in this run, and has not done.
    private readonly HashSet<string> m_Open = [];

    // The one of these that stands on the screen.
    private Hint? m_Asked;

    private double m_NextHintTime;

    /// <summary>This run raises hints.</summary>
    public bool Active { get; private set; }

    private static bool AllRunHintsShown => s_RunHints.All(IsSeen);

    private static bool IsGameBusy => !InputFocus.IsInWorld
        || FlowRuntime.Flow.OrNone() is { IsTransitioning: true } or { IntroPlaying: true }
        || FlowRuntime.Time.OrNone() is { IsPaused: true };

    /// <summary>The online guest's run, which is the host's.</summary>
    public void BeginRemoteRun(bool isResumed) => BeginRun(isTutorial: false, isResumed);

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
        LookAtGuestsWounds();
        if (m_Asked is { } asked && TryEnd(asked))
            m_Asked = null;
        if (m_Queue.Count == 0 || Clock.PreciseRealTime < m_NextHintTime || IsGameBusy || TakeNext() is not { } hint)
            return;

        if (m_Asked is { } undone && hint.IsDeed)
            SetAside(undone);
        Show(hint);
    }

    private static bool IsSeen(Hint hint) => Profile.Data.HasFlag(hint.SeenFlag);

    private static void SetFlag(string flag)
    {
        if (Profile.Data.SetFlag(flag))
            Profile.MarkDirty();
    }

    private void OnRunStarted(RunStartedEvent started) =>
        BeginRun(isTutorial: started.Run is { Config.Mode: RunMode.Tutorial }, started.IsResumed);

    private void BeginRun(bool isTutorial, bool isResumed)
    {
        if (!isTutorial && !isResumed)
        {
            Profile.Data.AddCounter(RunsCounter, 1);
            Profile.MarkDirty();
        }

        Silence();
        m_Open.Clear();
        ForgetRooms();
        Active = (isTutorial || Profile.Data.Counter(RunsCounter) <= GuidedRuns) && !AllRunHintsShown;
        m_NextHintTime = Clock.PreciseRealTime + FirstHintDelay;
    }

    private void OnRunEnded(RunEndedEvent ended)
    {
        if (ended.Result.Mode == RunMode.Tutorial)
        {
            SetFlag(TutorialDoneFlag);
            if (!ended.Result.Won)
                SetFlag(TutorialLostFlag);
        }

        Silence();
    }

    private void OnStateChanged(GameStateChangedEvent change)
    {
        if (change.To == GameState.Run)
            return;

        Silence();

        // Whoever has given up the first run may have brought the abbess home before the hearth sends for her.
        if (change.To == GameState.Hub && Profile.Data.HasFlag(TutorialDoneFlag) && !Profile.Data.HasFlag(AbbessFreedFlag))
            Queue(s_HubRites with { NotBefore = Clock.PreciseRealTime + HubHintDelay });
    }

    private void Silence()
    {
        Active = false;
        m_Queue.Clear();
        m_Asked = null;
    }

    /// <summary>What was asked before waits for its time, unless the player has nothing else to learn now.</summary>
    private Hint? TakeNext()
    {
        for (int i = 0; i < m_Queue.Count; i++)
        {
            var hint = m_Queue[i];
            bool isDue = Clock.PreciseRealTime >= hint.NotBefore || (m_Asked is null && m_Open.Contains(hint.Id));
            if (!isDue)
                continue;

            m_Queue.RemoveAt(i);
            return TryEnd(hint) ? null : hint;
        }

        return null;
    }

    /// <summary>The flask does not wait: a wound is urgent for as long as it is there.</summary>
    private void SetAside(Hint undone)
    {
        bool isUrgent = undone.Id == s_Flask.Id;
        m_Queue.Insert(isUrgent ? 0 : m_Queue.Count, undone with { NotBefore = isUrgent ? 0 : Clock.PreciseRealTime + PatienceSeconds });
    }

    /// <param name="isUrgent">It goes ahead of all others.</param>
    private void Queue(Hint hint, bool isUrgent = false)
    {
        if (!IsSeen(hint) && !IsQueued(hint.Id) && !m_Open.Contains(hint.Id))
            m_Queue.Insert(isUrgent ? 0 : m_Queue.Count, hint);
    }

    /// <summary>This room calls for it, so it does not wait, even if it was asked before.</summary>
    private void QueueFirst(Hint hint)
    {
        m_Queue.RemoveAll(waiting => waiting.Id == hint.Id);
        if (!IsSeen(hint) && m_Asked?.Id != hint.Id)
            m_Queue.Insert(0, hint);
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

        if (!IsSeen(hint))
            SetFlag(hint.SeenFlag);
    }

    private void Show(Hint hint)
    {
        if (GameServices.Get<IUIService>() is not { } ui)
        {
            FlowLog.Missing<IUIService>("tutorial hints");
            return;
        }

        m_NextHintTime = Clock.PreciseRealTime + HintSpacing;
        string textKey = "ui.flow.tut." + hint.Id;
        if (hint.Id == s_HubRites.Id)
        {
            SetFlag(hint.SeenFlag);
            string words = Loc.T(Profile.Data.HasFlag(TutorialLostFlag) ? textKey + ".lost" : textKey);
            FlowLog.Safe(
                () => ui.ShowDialogue(Loc.T("ui.flow.intro.speaker"), words, Art.TrySprite("prop.hearth_fire"), onDone: null), "hub hint");
            return;
        }

        m_Open.Add(hint.Id);
        if (hint.IsDeed)
        {
            m_Asked = hint;
            SetFlag(TutorialBook.Flag(TutorialBook.Controls));
        }
        else
        {
            SetFlag(hint.SeenFlag);
        }

        // The purse of a friend at this screen ends with the run.
        if (hint.Id == s_Shop.Id && PlayerDevices.OfFriend is not null)
            textKey = "ui.flow.tut.shop_two";
        var lesson = new Lesson(textKey, Art.TrySprite(hint.IconKey), IsOver, hint.IsDeed);
        FlowLog.Safe(() => ui.Teach(lesson), "hint");

        bool IsOver() => !Active || HasLeft(hint) || (hint.IsDeed ? TryEnd(hint) : !m_Open.Contains(hint.Id));
    }

    /// <param name="NotBefore">The real time before which it does not show.</param>
    /// <param name="IsDeed">It names a key, and stays until the player has pressed it.</param>
    /// <param name="Room">It speaks of such a room, and only there.</param>
    private readonly record struct Hint(string Id, string? IconKey = null, double NotBefore = 0, bool IsDeed = false, RoomType? Room = null)
    {
        public string SeenFlag { get; } = "tut." + Id;
    }
}
