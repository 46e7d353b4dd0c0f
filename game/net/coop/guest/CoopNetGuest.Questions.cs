using Veyldrift.Contracts;
using Veyldrift.UI;

namespace Veyldrift.Net;

// The host's questions come up one after the other, and leave this player a way to the menu, whatever the host asks.
public sealed partial class CoopNetGuest
{
    private readonly List<Question> m_Waiting = [];

    /// <summary>On the screen, and not answered yet.</summary>
    private readonly List<Question> m_Asked = [];

    private readonly Breather m_Breather = new();

    private static bool IsMenuWanted => Keyboard.WasPressed(Key.Escape) || PlayerDevices.WasPressed(Asked.Host, Deed.Pause);

    /// <summary>A popup covers the menu.</summary>
    private bool MustWait => m_Breather.IsNeeded || NetRefs.Ask<IUIService, bool>(static ui => ui.IsAsking, "Questions", false);

    /// <summary>Nothing is put away while the player only reads something of their own.</summary>
    private void CallOffQuestions()
    {
        m_Waiting.RemoveAll(static question => question.IsOfFloor);
        bool isPopupOpen = m_Asked.Exists(static question => question is { IsOfFloor: true, HasCards: false });
        if (m_Asked.RemoveAll(static question => question.IsOfFloor) > 0)
            NetRefs.Tell<IUIService>(ui => (ui as UIService).OrNone()?.CallOffQuestions(isPopupOpen), "Floor left");
    }

    private void Ask(Question question)
    {
        m_Waiting.Add(question);
        AskNext();
    }

    /// <summary>The host does not see whether cards lie on this table. New ones would push them aside, and they would never be answered.</summary>
    private void AskNext()
    {
        if (m_Waiting.Count == 0 || MustWait)
            return;

        bool isTableFull = NetRefs.Ask<IUIService, bool>(static ui => ui.RunChoiceOpen, "Cards", false);
        if (m_Waiting.Find(question => !question.HasCards || !isTableFull) is not { } next)
            return;

        m_Waiting.Remove(next);
        m_Asked.Add(next);
        m_Breather.NoteQuestion(isCalledFor: Clock.PreciseRealTime - m_LastUse < PanelComesWithinSeconds);

        // Where no screen can ask, the host hears the neutral answer at once.
        if (!NetRefs.Tell<IUIService>(ui => next.Show(ui, answer => Answer(next.Id, answer)), "Question"))
            Answer(next.Id, next.Neutral);
    }

    /// <summary>A question that only its own buttons answer keeps nobody from the menu. It steps aside, and comes again after the menu.</summary>
    private void MakeWayToMenu()
    {
        if (!IsMenuWanted || InputFocus.IsPressSpent || InputFocus.Top is not CoreConfirmPopup)
            return;
        if (m_Asked.Find(static question => question.IsStrict) is not { } strict)
            return;

        m_Asked.Remove(strict);
        m_Waiting.Insert(0, strict);
        m_Breather.TakeBreath();
        NetRefs.Tell<IUIService>(static ui => ui.CancelConfirms(), "Question put off");
        NetRefs.Tell<IGameFlow>(static flow => flow.SetPaused(true), "Menu");
    }

    private void Answer(uint id, int answer)
    {
        // What was called off or put off closes with an answer, too.
        if (m_Asked.RemoveAll(question => question.Id == id) == 0)
            return;

        m_Breather.NoteAnswer();
        if (IsMenuWanted)
            m_Breather.NoteWish();
        if (m_Leaving)
            return;

        var body = Begin(CoopMessage.Answer);
        body.VarUInt(id);
        body.VarInt(answer);
        Send(NetChannel.Reliable);
    }

    private sealed record Question(uint Id, int Neutral, Action<IUIService, Action<int>> Show)
    {
        public bool HasCards { get; init; }

        public bool IsStrict { get; init; }

        /// <summary>It is called off when the floor is left.</summary>
        public bool IsOfFloor { get; init; }
    }
}
