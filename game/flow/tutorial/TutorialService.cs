/*
 * Runs the tutorial cards and the library of topics already seen, and holds the game paused while
 * either is open. ShowOnce and the library's buttons lead to Open, which fills the card; Next,
 * Previous and ReadKeys turn its pages, and Close goes back to the library or calls Leave.
 * CardOpen and m_LibraryOpen are never both true once a panel is up, and Hold keeps one pause for
 * the whole stay, however often the panels change. OnTick drives the animation, the keys and the
 * waiting energy topic.
 */
using Veyldrift.Contracts;
using Veyldrift.Localization;
using Veyldrift.Save;
using Veyldrift.UI;

namespace Veyldrift.Flow;

/// <summary>Explains each topic once, on a card of several pages, and keeps those already seen in a library. The game waits meanwhile.</summary>
public sealed partial class TutorialService : Component, ITutorials, ICover
{
    // The button that turns and closes a card may be the one that has just called it, or dash in the fight out of which it has come.
    private const float HeardAfterSeconds = 0.8f;

    private readonly Subscriptions m_Heard = new();

    /// <summary>
    /// Not set before the first card opens, and kept after it closes, when FillLibrary still reads
    /// it.
    /// </summary>
    private TutorialBook.Entry m_Entry;
    private int m_Page;
    private Action? m_OnClosed;
    private bool m_LibraryOpen;
    private bool m_ReturnToLibrary;

    /// <summary>
    /// True while this component has a pause pushed, so that each push is met by one pop.
    /// </summary>
    private bool m_Holding;

    /// <summary>Whoever has opened it. The other may still be dashing, and turns no page by it.</summary>
    private Asked m_Asks;

    public bool CardOpen { get; private set; }

    public bool IsOpen => CardOpen || m_LibraryOpen;

    private static bool IsHeard => InputFocus.SecondsOnTop > HeardAfterSeconds;

    private bool IsLastPage => m_Page >= m_Entry.Pages;

    Cover ICover.Cover => CardOpen ? Cover.Card : m_LibraryOpen ? Cover.Menu : Cover.None;

    Asked ICover.Asks => m_Asks;

    UIRect? ICover.Area => m_Canvas.OrNone()?.Rect;

    public string? ForHubPanel(HubPanel panel) => TutorialBook.ForHubPanel(panel);

    public bool ShowOnce(string? id, Action? onClosed = null)
    {
        // SetFlag comes last because it changes the profile: a card refused for any earlier reason
        // stays unseen and can be shown later. On a false result onClosed is not kept and will not
        // be called, so the caller has to go on by itself.
        if (CardOpen || !Profile.IsLoaded || !TutorialBook.TryGet(id, out var entry) || !Profile.Data.SetFlag(TutorialBook.Flag(entry.Id)))
            return false;

        Profile.MarkDirty();
        Open(entry, onClosed, fromLibrary: false);
        return true;
    }

    public void ShowLibrary()
    {
        if (CardOpen)
            return;

        EnsureBuilt();
        FillLibrary();
        m_LibraryOpen = true;
        Present(m_Library);
        // On the way back from a card the pause is still held, and this call does nothing.
        Hold(true);
    }

    /// <summary>
    /// Closes one layer. A card opened from the library gives way to the library, so a second call
    /// is needed to leave altogether.
    /// </summary>
    public bool CloseTop()
    {
        if (!IsOpen)
            return false;

        if (CardOpen)
            Close();
        else
            CloseLibrary();
        return true;
    }

    protected override void OnCreated() => InputFocus.Add(this);

    protected override void OnEnabled()
    {
        m_Heard.Listen<LootPickedEvent>(OnLootPicked);
        m_Heard.Listen<GameStateChangedEvent>(OnStateChanged);
    }

    protected override void OnDisabled() => m_Heard.Clear();

    protected override void OnTick(float deltaTime)
    {
        // Real time, since the game is paused while a panel is open and the fade must still run.
        Animate(Clock.RealDeltaTime);
        if (CardOpen && IsHeard && InputFocus.Hears(this))
            ReadKeys();
        WatchEnergy();
    }

    /// <summary>An online partner can lead on to another place. Neither the card nor the panel that it came before belongs there.</summary>
    private void OnStateChanged(GameStateChangedEvent change)
    {
        // Both are cleared before CloseTop, so that Close neither calls back nor reopens the
        // library. One call is then enough to leave, as the library is not open beneath a card.
        m_OnClosed = null;
        m_ReturnToLibrary = false;
        CloseTop();
    }

    private void Open(TutorialBook.Entry entry, Action? onClosed, bool fromLibrary)
    {
        EnsureBuilt();
        m_Entry = entry;
        m_Page = 1;
        m_OnClosed = onClosed;
        m_ReturnToLibrary = fromLibrary;
        CardOpen = true;

        // A card may also open over the library, which does not come back after it.
        m_LibraryOpen = false;

        m_Header.Text = $"{Loc.T("tut.header")}  ·  {Loc.T(entry.NameKey)}";
        // The dots come before ShowPage, which colours them, and m_Entry and m_Page before both.
        BuildDots(entry.Pages);
        ShowPage(animate: false);
        Present(m_Card);
        Hold(true);
        UIKit.PlayClick();
    }

    private void Next()
    {
        // With no card open this falls through to Turn, which then does nothing.
        if (CardOpen && IsLastPage)
            Close();
        else
            Turn(1);
    }

    private void Previous()
    {
        if (m_Page > 1)
            Turn(-1);
    }

    private void Turn(int pages)
    {
        if (!CardOpen)
            return;

        m_Page += pages;
        ShowPage(animate: true);
        UIKit.PlayClick();
    }

    private void Close()
    {
        if (!CardOpen)
            return;

        // Taken out and cleared first, and called only at the end, when CardOpen is false and the
        // panel has been left. The callback can thus show the next card, whose own onClosed is not
        // overwritten.
        var onClosed = m_OnClosed;
        m_OnClosed = null;
        CardOpen = false;
        if (m_ReturnToLibrary)
            ShowLibrary();
        else
            Leave();
        FlowLog.Safe(onClosed, "tutorial card closed");
    }

    private void CloseLibrary()
    {
        m_LibraryOpen = false;
        if (!CardOpen)
            Leave();
    }

    private void Leave()
    {
        m_Canvas!.SceneObject.Active = false;
        Hold(false);
    }

    private void Hold(bool on)
    {
        if (on == m_Holding)
            return;

        // Set before the service is called, and also when there is no time service, so the state
        // follows the panel and not the outcome of the call.
        m_Holding = on;
        var time = GameServices.Get<ITimeService>();
        if (on)
            FlowLog.Safe(() => time?.PushPause(this), "tutorial pause");
        else
            FlowLog.Safe(() => time?.PopPause(this), "tutorial resume");
    }

    private void ReadKeys()
    {
        bool hasKeys = PlayerDevices.HasKeys(m_Asks);
        // One press does one thing per device, and forward wins over back when both are pressed in
        // the same frame.
        if (hasKeys && AnyPressed(Key.Right, Key.D, Key.E, Key.Enter, Key.Space, Key.KeypadEnter))
            Next();
        else if (hasKeys && AnyPressed(Key.Left, Key.A))
            Previous();

        if (PlayerDevices.PadOf(m_Asks) is not { } pad)
            return;

        if (pad.WasPressed(Deed.Confirm) || pad.WasPressed(PadButton.Right))
            Next();
        else if (pad.WasPressed(PadButton.Left) || pad.WasPressed(Deed.TabLeft))
            Previous();
        else if (pad.WasPressed(Deed.Back))
            Close();
    }

    private static bool AnyPressed(params ReadOnlySpan<Key> keys)
    {
        foreach (var key in keys)
        {
            if (Keyboard.WasPressed(key))
                return true;
        }

        return false;
    }
}
