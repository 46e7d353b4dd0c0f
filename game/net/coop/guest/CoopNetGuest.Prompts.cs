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

    /// <summary>Longer than the way to the host and back takes.</summary>
    private const double PanelComesWithinSeconds = 3;

    // The richest floors make six each second, and never more than a few hundred at once.
    private readonly PeerAllowance m_Patience = new(atOnce: 900, perSecond: 15);

    // A world that begins or ends, a journey, a lord's last words: each closes this player's menu, or lies over it.
    private readonly PeerAllowance m_Turns = new(atOnce: 40, perSecond: 0.2);

    private uint m_Ballot;

    /// <summary>When this player has last used something, which may open a panel of the town.</summary>
    private double m_LastUse = double.NegativeInfinity;

    private static void Toast(string text) => Cue.Toast(text, color: Party.Friend.Color);

    private void OnUi(UiKind kind)
    {
        if (!Endure(WorkOf(kind)))
            return;

        switch (kind)
        {
            case UiKind.Choice:          ShowChoice(m_In.VarUInt()); break;
            case UiKind.BoonChoice:      ShowBoonChoice(m_In.VarUInt()); break;
            case UiKind.Confirm:         ShowConfirm(m_In.VarUInt()); break;
            case UiKind.Dialogue:        ShowDialogue(m_In.VarUInt(), NetLoc.Read(m_In), NetLoc.Read(m_In), m_In.Bool()); break;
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

    /// <summary>How much a message makes this game do. Only what changes the profile or may cover the menu counts.</summary>
    private static int WorkOf(UiKind kind) => kind switch
    {
        UiKind.Run or UiKind.Gear => 20,
        UiKind.Progress or UiKind.Experience or UiKind.Flag or UiKind.BagOperation => 1,
        UiKind.Choice or UiKind.BoonChoice or UiKind.Confirm or UiKind.Dialogue or UiKind.CallOff => 3,
        UiKind.BiomeVote or UiKind.BiomeVoteResult => 3,
        _ => 0,
    };

    /// <summary>False if the host has sent more than any game could: it would go on until this one stood still.</summary>
    private bool Endure(int work) => Endure(m_Patience, work);

    internal bool EndureTurn() => Endure(m_Turns, 1);

    private bool Endure(PeerAllowance allowance, int work)
    {
        if (allowance.TryTake(work))
            return true;

        Close("ui.net.too_much", home: true);
        return false;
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
        Ask(new Question(id, OpenPrompts.None, (ui, answer) => ui.ShowChoice(title, subtitle, cards, card =>
        {
            Agree(cards.ElementAtOrDefault(card));
            answer(card);
        }, isCancellable)) { HasCards = true, IsOfFloor = true });
    }

    private void ShowBoonChoice(uint id)
    {
        var boons = ReadDefs(ContentDB.Blessings, OpenPrompts.MostBoons);
        Ask(new Question(id, OpenPrompts.None, (ui, answer) =>
            ui.ShowBoonChoice(boons, boon => answer(boon is null ? OpenPrompts.None : Array.IndexOf(boons, boon)))) { HasCards = true });
    }

    private void ShowConfirm(uint id)
    {
        string title = NetLoc.Read(m_In), text = NetLoc.Read(m_In), label = NetLoc.Read(m_In);
        bool isStrict = m_In.Bool();
        Ask(new Question(id, Done, (ui, answer) =>
        {
            if (isStrict)
                ui.ShowConfirmStrict(title, text, label, () => answer(OpenPrompts.Confirmed), () => answer(Done));
            else
                ui.ShowConfirm(title, text, label, () => answer(OpenPrompts.Confirmed), () => answer(Done));
        }) { IsOfFloor = true, IsStrict = isStrict });
    }

    private void ShowDialogue(uint id, string speaker, string text, bool atTop) =>
        Ask(new Question(id, Done, (ui, answer) => ui.ShowDialogue(speaker, text, portrait: null, () => answer(Done), atTop)) { IsOfFloor = true });

    private void ShowBiomeVote(uint id)
    {
        m_Ballot = id;
        var biomes = ReadDefs(ContentDB.Biomes, OpenPrompts.MostBiomes);
        Ask(new Question(id, OpenPrompts.None, (ui, answer) => ui.ShowBiomeVote(biomes, m_HostName, answer)));
    }

    /// <summary>A ballot that still waits for the menu to close comes too late now.</summary>
    private void ShowBiomeVoteResult(int hostVote, int guestVote, int winner)
    {
        m_Waiting.RemoveAll(question => question.Id == m_Ballot);
        NetRefs.Tell<IUIService>(ui => ui.ShowBiomeVoteResult(hostVote, guestVote, winner, mineIsHost: false, onDone: null), "Vote");
    }

    private void OpenPanel(HubPanel panel)
    {
        if (HasJustUsedTown())
            NetRefs.Tell<IUIService>(ui => ui.OpenHubPanel(panel), "Panel");
    }

    /// <summary>Offerings are made from this player's own purse.</summary>
    private void UseStation(byte station, Vector2 at)
    {
        if (station == HearthStation && HasJustUsedTown())
            NetRefs.Try(() => HearthOffering.Interact(at), "hearth");
    }

    /// <summary>Panels take money. Each opens for a press of its own, or a host could lay one under the clicks of a fight.</summary>
    private bool HasJustUsedTown()
    {
        bool hasUsed = !GuestSeat.InRun && Clock.PreciseRealTime - m_LastUse < PanelComesWithinSeconds;
        m_LastUse = double.NegativeInfinity;
        return hasUsed;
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
