using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Dungeon;
using Veyldrift.Localization;
using Veyldrift.Net.Mirror;
using Veyldrift.UI;

namespace Veyldrift.Net;

// What the host's game asks of this screen. Every question gets an answer, be it a neutral one, since the host may be waiting for it.
public sealed partial class CoopNetGuest
{
    private const int Done = 0;
    private const byte HearthStation = 1;

    // The host does not see whether cards lie on this table. New ones would push them aside, and they would never be answered.
    private readonly List<(uint Id, Action Ask)> m_WaitingCards = [];

    private readonly List<(uint Id, Action Ask)> m_HeldQuestions = [];
    private readonly Breather m_Breather = new();

    // The richest floors make six each second, and never more than a few hundred at once.
    private readonly PeerAllowance m_Patience = new(atOnce: 900, perSecond: 15);
    private uint m_Ballot;

    /// <summary>Choices, confirms and dialogues that the host has asked and this player has not answered.</summary>
    private readonly HashSet<uint> m_OpenOnFloor = [];

    private static void Toast(string text) => Cue.Toast(text, color: Party.Friend.Color);

    private void OnUi(UiKind kind)
    {
        if (!Endure(WorkOf(kind)))
            return;

        switch (kind)
        {
            case UiKind.Choice:          ShowChoice(ReadFloorsQuestion()); break;
            case UiKind.BoonChoice:      ShowBoonChoice(m_In.VarUInt()); break;
            case UiKind.Confirm:         ShowConfirm(ReadFloorsQuestion()); break;
            case UiKind.Dialogue:        ShowDialogue(ReadFloorsQuestion(), NetLoc.Read(m_In), NetLoc.Read(m_In), m_In.Bool()); break;
            case UiKind.BiomeVote:       ShowBiomeVote(m_In.VarUInt()); break;
            case UiKind.BiomeVoteResult: ShowBiomeVoteResult(m_In.VarInt(), m_In.VarInt(), m_In.VarInt()); break;
            case UiKind.CallOff:         CallOffQuestions(); break;
            case UiKind.Panel:           OpenPanel((HubPanel)m_In.Byte()); break;
            case UiKind.Toast:           Cues.Play(ToastCue.Read(m_In)); break;
            case UiKind.Station:         UseStation(m_In.Byte(), m_In.Vec2()); break;

            case UiKind.Hand:    OnHand(); break;
            case UiKind.Boons:   OnBoons(); break;
            case UiKind.Curses:  OnCurses(GuestLoadout.ReadMods(m_In)); break;
            case UiKind.Compare: GuestSeat.Offer = ReadWeapon(m_In.String(), m_In.String()); break;

            case UiKind.Run:          OnRun(m_In.String(LongestRunName), ReadCount(), ReadCount()); break;
            case UiKind.Account:      m_Run?.NoteStanding(ReadSummary()); break;
            case UiKind.Gear:         OnGear(m_In.VarUInt(), m_In.VarUInt(), m_In.String()); break;
            case UiKind.Experience:   OnXp(m_In.VarUInt()); break;
            case UiKind.Progress:     OnProgress((ProgressKind)m_In.Byte()); break;
            case UiKind.Flag:         OnFlag(m_In.String()); break;
            case UiKind.BagOperation: OnBagOp(m_In.Byte(), NetBagOp.ReadUid(m_In)); break;
        }
    }

    /// <summary>How much a message makes this game do. Only what changes the profile counts.</summary>
    private static int WorkOf(UiKind kind) => kind switch
    {
        UiKind.Run or UiKind.Gear                                                  => 20,
        UiKind.Progress or UiKind.Experience or UiKind.Flag or UiKind.BagOperation => 1,
        _                                                                          => 0,
    };

    /// <summary>False if the host has sent more than any game could: it would go on until this one stood still.</summary>
    private bool Endure(int work)
    {
        if (m_Patience.TryTake(work))
            return true;

        Close("ui.net.too_much", home: true);
        return false;
    }

    private uint ReadFloorsQuestion()
    {
        uint id = m_In.VarUInt();
        m_OpenOnFloor.Add(id);
        return id;
    }

    private void ShowChoice(uint id)
    {
        string title = NetLoc.Read(m_In), subtitle = NetLoc.Read(m_In);
        bool isCancellable = m_In.Bool();
        var cards = new ChoiceOption[m_In.Count(OpenPrompts.MostOptions)];
        for (int i = 0; i < cards.Length; i++)
            cards[i] = ReadCard();
        if (NameWhatIsSold(cards) is var fromHome and > 0)
            subtitle = Loc.T("ui.dungeon.event.smith.from_home", fromHome);
        AskWithCards(id, (ui, answer) => ui.ShowChoice(title, subtitle, cards, card =>
        {
            Agree(cards.ElementAtOrDefault(card));
            answer(card);
        }, isCancellable));
    }

    private void ShowBoonChoice(uint id)
    {
        var boons = ReadDefs(ContentDB.Blessings, OpenPrompts.MostBoons);
        AskWithCards(id, (ui, answer) => ui.ShowBoonChoice(boons, boon => answer(boon is null ? OpenPrompts.None : Array.IndexOf(boons, boon))));
    }

    private void ShowConfirm(uint id)
    {
        string title = NetLoc.Read(m_In), text = NetLoc.Read(m_In), label = NetLoc.Read(m_In);
        bool isStrict = m_In.Bool();
        Ask(id, Done, (ui, answer) =>
        {
            if (isStrict)
                ui.ShowConfirmStrict(title, text, label, () => answer(OpenPrompts.Confirmed), () => answer(Done));
            else
                ui.ShowConfirm(title, text, label, () => answer(OpenPrompts.Confirmed), () => answer(Done));
        });
    }

    private void ShowDialogue(uint id, string speaker, string text, bool atTop) =>
        Ask(id, Done, (ui, answer) => ui.ShowDialogue(speaker, text, portrait: null, () => answer(Done), atTop));

    private void ShowBiomeVote(uint id)
    {
        m_Ballot = id;
        var biomes = ReadDefs(ContentDB.Biomes, OpenPrompts.MostBiomes);
        Ask(id, OpenPrompts.None, (ui, answer) => ui.ShowBiomeVote(biomes, m_HostName, answer));
    }

    /// <summary>A ballot that still waits for the menu to close comes too late now.</summary>
    private void ShowBiomeVoteResult(int hostVote, int guestVote, int winner)
    {
        m_HeldQuestions.RemoveAll(question => question.Id == m_Ballot);
        NetRefs.Tell<IUIService>(ui => ui.ShowBiomeVoteResult(hostVote, guestVote, winner, mineIsHost: false, onDone: null), "Vote");
    }

    private static void OpenPanel(HubPanel panel) => NetRefs.Tell<IUIService>(ui => ui.OpenHubPanel(panel), "Panel");

    /// <summary>Offerings are made from this player's own purse.</summary>
    private static void UseStation(byte station, Vector2 at)
    {
        if (station == HearthStation)
            NetRefs.Try(() => HearthOffering.Interact(at), "hearth");
    }

    /// <summary>Nothing is put away while the player only reads something of their own.</summary>
    private void CallOffQuestions()
    {
        if (m_OpenOnFloor.Count == 0)
            return;

        m_WaitingCards.RemoveAll(cards => m_OpenOnFloor.Contains(cards.Id));
        m_HeldQuestions.RemoveAll(question => m_OpenOnFloor.Contains(question.Id));
        m_OpenOnFloor.Clear();
        NetRefs.Tell<IUIService>(static ui => (ui as UIService).OrNone()?.CallOffQuestions(), "Floor left");
    }

    private void AskWithCards(uint id, Action<IUIService, Action<int>> ask)
    {
        m_WaitingCards.Add((id, () => Ask(id, OpenPrompts.None, ask)));
        DealCards();
    }

    private void DealCards()
    {
        if (m_WaitingCards.Count == 0 || NetRefs.Ask<IUIService, bool>(static ui => ui.RunChoiceOpen, "Cards", false))
            return;

        var next = m_WaitingCards[0];
        m_WaitingCards.RemoveAt(0);
        next.Ask();
    }

    private void AskHeldQuestion()
    {
        if (m_HeldQuestions.Count == 0 || MustWait)
            return;

        var next = m_HeldQuestions[0];
        m_HeldQuestions.RemoveAt(0);
        next.Ask();
    }

    /// <summary>On the way into the host's world all screens are put away, and a question would go with them.</summary>
    private bool MustWait => m_Breather.IsNeeded || m_View.OrNone() is { IsHeld: true };

    /// <summary>Asks the player; where no screen can, the host hears the neutral answer at once.</summary>
    private void Ask(uint id, int neutral, Action<IUIService, Action<int>> ask)
    {
        if (MustWait)
        {
            m_HeldQuestions.Add((id, () => Ask(id, neutral, ask)));
            return;
        }

        if (!NetRefs.Tell<IUIService>(ui => ask(ui, answer => Answer(id, answer)), "Question"))
            Answer(id, neutral);
    }

    private void Answer(uint id, int answer)
    {
        m_OpenOnFloor.Remove(id);
        m_Breather.NoteAnswer();
        if (m_Leaving)
            return;

        var body = Begin(CoopMessage.Answer);
        body.VarUInt(id);
        body.VarInt(answer);
        Send(NetChannel.Reliable);
    }

    private ChoiceOption ReadCard() => new()
    {
        Title = NetLoc.Read(m_In),
        Desc = NetLoc.Read(m_In),
        Tag = NetLoc.Read(m_In),
        Footer = NetLoc.Read(m_In),
        Icon = MirrorAssets.RegistrySprite(m_In.VarInt()),
        Color = m_In.Color32(),
        Disabled = m_In.Bool(),
        Leaves = m_In.Bool(),
        Sells = ReadUids(),
        Reinforces = NetBagOp.ReadUid(m_In),
    };

    private long[] ReadUids()
    {
        long[] uids = new long[m_In.Count(GuestBag.Most)];
        for (int i = 0; i < uids.Length; i++)
            uids[i] = NetBagOp.ReadUid(m_In);
        return uids;
    }

    /// <summary>What this game does not know keeps its place, since the answer is a place.</summary>
    private T?[] ReadDefs<T>(ContentDB.Table<T> table, int most) where T : Def
    {
        var defs = new T?[m_In.Count(most)];
        for (int i = 0; i < defs.Length; i++)
            defs[i] = table.TryGet(m_In.String(), out var def) ? def : null;
        return defs;
    }
}
