/*
 * Puts the host's questions and notices on the guest's screen. A question goes through Ask, which
 * files the callback in m_Prompts and writes the number it gets there; OnAnswer later reads that
 * number with the answer and hands both to m_Prompts. Notices go through SendUi and expect nothing
 * back. All of them are written into the one shared writer, so a message must be sent before the
 * next is begun.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Gfx;
using Veyldrift.Net.Mirror;

namespace Veyldrift.Net;

// The guest's screen, as the host's game code asks for it.
public sealed partial class CoopNetHost
{
    private readonly OpenPrompts m_Prompts = new();

    /// <summary>The guest votes for the next biome, for which the host's game waits.</summary>
    private bool m_Voting;

    /// <summary>
    /// True only while CallOffQuestions runs.
    /// </summary>
    private bool m_IsLeavingFloor;

    public void ShowChoice(string? title, string? subtitle, ChoiceOption[] options, Action<int>? onPick, bool cancellable)
    {
        // The answer is checked against this copy, so it is judged by the cards that were sent
        // even if the caller refills its array.
        var cards = options.AsSpan(0, Math.Min(options.Length, OpenPrompts.MostOptions)).ToArray();
        // The cast makes a negative answer huge, so one comparison covers both ends: with 3 cards,
        // -1 becomes 4294967295 and is refused. Such an answer, or a disabled card, reaches onPick
        // as None.
        bool IsOpen(int card) => (uint)card < (uint)cards.Length && !cards[card].Disabled;
        if (Ask(UiKind.Choice, answer => onPick?.Invoke(IsOpen(answer) ? answer : OpenPrompts.None)) is not { } body)
            return;

        NetLoc.Write(body, title);
        NetLoc.Write(body, subtitle);
        body.Bool(cancellable);
        body.VarUInt((uint)cards.Length);
        foreach (var card in cards)
            WriteCard(body, card);
        Send(NetChannel.Reliable);
    }

    public void ShowBoonChoice(BlessingDef?[] options, Action<BlessingDef?>? onPick)
    {
        // A place outside the array, None included, gives null, as does an empty slot.
        if (Ask(UiKind.BoonChoice, answer => onPick?.Invoke(options.ElementAtOrDefault(answer))) is not { } body)
            return;

        WriteIds(body, options, OpenPrompts.MostBoons);
        Send(NetChannel.Reliable);
    }

    public void ShowConfirm(string? title, string? body, string? confirmLabel, Action? onConfirm, Action? onCancel, bool strict)
    {
        // Anything but Confirmed counts as a cancel, also the None that comes when there is no
        // guest to ask.
        if (Ask(UiKind.Confirm, answer => (answer == OpenPrompts.Confirmed ? onConfirm : onCancel)?.Invoke()) is not { } message)
            return;

        NetLoc.Write(message, title);
        NetLoc.Write(message, body);
        NetLoc.Write(message, confirmLabel);
        message.Bool(strict);
        Send(NetChannel.Reliable);
    }

    public void ShowDialogue(string? speakerName, string? text, Action? onDone, bool atTop)
    {
        // The answer's value does not matter. Without a guest onDone still runs, so whatever
        // follows the dialogue is not held up.
        if (Ask(UiKind.Dialogue, _ => onDone?.Invoke()) is not { } body)
            return;

        NetLoc.Write(body, speakerName);
        NetLoc.Write(body, text);
        body.Bool(atTop);
        Send(NetChannel.Reliable);
    }

    public void ShowBiomeVote(BiomeDef?[] options, Action<int>? onVote)
    {
        if (Ask(UiKind.BiomeVote, answer => onVote?.Invoke(Math.Max(answer, OpenPrompts.None))) is not { } body)
            return;

        // Set only once the question is really open; without a guest Ask has already answered, and
        // no vote is left to wait for.
        m_Voting = true;
        WriteIds(body, options, OpenPrompts.MostBiomes);
        Send(NetChannel.Reliable);
    }

    public void ShowBiomeVoteResult(int hostVote, int guestVote, int winner)
    {
        // Cleared even if the guest has gone meanwhile, when SendUi sends nothing.
        m_Voting = false;
        SendUi(UiKind.BiomeVoteResult, body =>
        {
            body.VarInt(hostVote);
            body.VarInt(guestVote);
            body.VarInt(winner);
        });
    }

    public void CallOffQuestions()
    {
        // Must be set before LeaveFloor: a callback that asks again during it gets None at once
        // instead of opening a new question on a floor that is being left.
        m_IsLeavingFloor = true;
        if (m_Prompts.LeaveFloor())
            SendUi(UiKind.CallOff, static _ => { });
        m_IsLeavingFloor = false;
    }

    public void ShowToast(string text, Color? color = null, Sprite? icon = null) =>
        SendUi(UiKind.Toast, body => new ToastCue(text, color, Art.KeyOf(icon)).Write(body));

    public void OpenPanel(HubPanel panel) => SendUi(UiKind.Panel, body => body.Byte((byte)panel));

    public void UseStation(byte station, Vector2 at) => SendUi(UiKind.Station, body =>
    {
        body.Byte(station);
        body.Vec2(at);
    });

    /// <summary>Tells the host's player about the guest.</summary>
    private static void Toast(string text) => Cue.Toast(text, color: Party.Friend.Color);

    /// <summary>The ids keep their places, since the answer is a place.</summary>
    private static void WriteIds(NetWriter body, IReadOnlyList<Def?> options, int most)
    {
        int count = Math.Min(options.Count, most);
        body.VarUInt((uint)count);
        // An empty slot is written too: of [a, null, b] three entries are sent, and answer 2 still
        // means b.
        for (int i = 0; i < count; i++)
            body.String(options[i]?.Id);
    }

    private static void WriteCard(NetWriter body, ChoiceOption card)
    {
        NetLoc.Write(body, card.Title);
        NetLoc.Write(body, card.Desc);
        NetLoc.Write(body, card.Tag);
        NetLoc.Write(body, card.Footer);
        body.VarInt(MirrorAssets.RegistrySpriteId(card.Icon));
        body.Color32(card.Color);
        body.Bool(card.Disabled);
        body.Bool(card.Leaves);
        // The count and the loop share one limit, since the reader relies on the count to find
        // where the uids end.
        int sold = Math.Min(card.Sells.Length, GuestBag.Most);
        body.VarUInt((uint)sold);
        foreach (long uid in card.Sells.AsSpan(0, sold))
            NetBagOp.WriteUid(body, uid);
        NetBagOp.WriteUid(body, card.Reinforces);
    }

    /// <summary>Starts a question. Without a guest or a floor there is none to ask, and the answer comes at once.</summary>
    private NetWriter? Ask(UiKind kind, Action<int> onAnswer)
    {
        if (!m_Joined || m_IsLeavingFloor)
        {
            // The callback runs before Ask returns null, so callers must only return then and not
            // call it themselves.
            OpenPrompts.Tell(onAnswer, OpenPrompts.None);
            return null;
        }

        var body = BeginUi(kind);
        // Boon choices and biome votes are not bound to the floor, unlike the other three kinds.
        body.VarUInt(m_Prompts.Open(onAnswer, isOfFloor: kind is UiKind.Choice or UiKind.Confirm or UiKind.Dialogue));
        return body;
    }

    private NetWriter BeginUi(UiKind kind)
    {
        var body = Begin(CoopMessage.UiRequest);
        body.Byte((byte)kind);
        return body;
    }

    /// <summary>
    /// The callback only fills in the body. It must not begin or send another message, which would
    /// reset the writer it is using.
    /// </summary>
    private void SendUi(UiKind kind, Action<NetWriter> write)
    {
        if (!m_Joined)
            return;

        write(BeginUi(kind));
        Send(NetChannel.Reliable);
    }

    /// <summary>
    /// Arguments are evaluated from left to right, so the question's number is read first and then
    /// the answer, as they lie in the message.
    /// </summary>
    private void OnAnswer() => m_Prompts.Answer(m_In.VarUInt(), m_In.VarInt());

    private void ResolveAllPending()
    {
        m_Voting = false;
        m_Prompts.AnswerAllWithNone();
    }
}
