using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Localization;

namespace Veyldrift.UI;

/// <summary>
/// Up to four cards, of which the player takes one: boons, or whatever else the game has to offer. A new question takes the place of one
/// that is still open, which then gets no answer.
/// </summary>
[TickOrder(Tick = BeforeTheFlow)]
public sealed partial class CoreBoonScreen : CoreView
{
    // While an online friend plays on, the press that leaves a choice would open the menu.
    private const int BeforeTheFlow = -10;

    private const float ShowSeconds = 0.22f;
    private const float ShowSecondsOnReroll = 0.01f;
    private const float HideSeconds = 0.2f;

    private const float FirstCardAfterSeconds = 0.2f;
    private const float CardSeconds = 0.12f;
    private const float SettleSeconds = 0.3f;
    private const float FlourishSeconds = 0.35f;
    private const float FlourishGrowth = 0.12f;

    private readonly WorldHalt m_Halt = new();

    // None once it is answered or called off.
    private Question? m_Question;

    // The card that was picked, while it is still being shown.
    private (Question Question, int Card)? m_Picked;
    private bool m_CardsLie;

    public override Cover Cover => IsVisible ? Cover.Screen : Cover.None;

    public override bool IsPersonal => true;

    internal override bool BelongsToRun => true;

    /// <summary>The player may go without a card, now that they lie.</summary>
    internal bool CanLeave => m_CardsLie && m_Question is { CanLeave: true };

    /// <summary>Offers boons. New cards for the same offer are dealt without a pause.</summary>
    public void Present(BlessingDef?[] options, Action<BlessingDef?>? onPick, bool canReroll, Action? onReroll)
    {
        BlessingDef[] boons = [.. options.OfType<BlessingDef>().Take(MaxCards)];
        bool isReroll = m_Question is { IsBoonOffer: true } && IsVisible;
        m_Question = new Question(boons.Length, index => CoreRefs.Invoke(onPick, boons.ElementAtOrDefault(index), "BoonChoice.onPick"))
        {
            Reroll = canReroll ? onReroll : null,
            IsBoonOffer = true,
        };

        var owned = CoreRefs.ActiveBoons;
        CardFace[] faces = [.. boons.Select(boon => CardFace.Of(boon, owned?.GetValueOrDefault(boon.Id) ?? 0))];
        string titleKey = boons is not [var gift] ? "ui.core.boon.title" : gift.Cursed ? "ui.core.boon.cursed" : "ui.core.boon.single";
        Show(Loc.T(titleKey), Loc.T("ui.core.boon.lasts"), faces, isReroll);
    }

    /// <param name="onPick">Hears the index of the card, or -1 when the player leaves.</param>
    public void PresentChoices(string? title, string? subtitle, ChoiceOption?[] options, Action<int>? onPick, bool cancellable)
    {
        m_Question = new Question(Math.Min(options.Length, MaxCards), index => CoreRefs.Invoke(onPick, index, "Choice.onPick"))
        {
            MayPick = index => options[index] is { Disabled: false },
            CanLeave = cancellable,
            LeavingCard = Array.FindIndex(options, static option => option is { Leaves: true }),
            FirstCard = options is [{ IsFutile: true }, ..] ? Array.FindIndex(options, IsOfUse) : -1,
        };

        Show(title, subtitle, [.. options.Take(MaxCards).Select(CardFace.Of)]);
    }

    /// <summary>Takes away cards that are no boons, unless one has just been picked. Nobody hears an answer.</summary>
    public void CallOff()
    {
        if (m_Question is not { IsBoonOffer: false })
            return;

        m_Question = null;
        StopRoutines();
        m_Halt.End();
        HideView(HideSeconds);
    }

    /// <summary>A friend who leaves right after picking has picked.</summary>
    public void AnswerForFriend()
    {
        if (Asks != Asked.Friend || (m_Picked ?? (m_Question is { } open ? (open, -1) : null)) is not var (question, card))
            return;

        m_Question = null;
        StopRoutines();
        Answer(question, card);
    }

    public override void PutAway()
    {
        m_Picked = null;
        StopRoutines();
        m_Question = null;
        m_Halt.End();
        HideImmediate();
    }

    protected override void OnDisabled() => m_Halt.End();

    private static bool IsOfUse(ChoiceOption? option) => option is { IsFutile: false, Disabled: false };

    private void Pick(int index)
    {
        if (m_Question is not { } question || !m_CardsLie || index >= question.CardCount)
            return;

        if (!question.MayPick(index))
        {
            Cue.UiSound("sfx.ui_error");
            return;
        }

        m_Question = null;
        m_Picked = (question, index);
        Cue.UiSound("sfx.ui_confirm");
        Cue.Haptic(0.4f, 0.05f);
        m_Burst.PlayFrom(m_Cards[index].Root, m_Cards[index].Color, speed: 160f, life: 0.9f);
        PlaySequence(ShowPicked(question, index));
    }

    /// <summary>The cards stay until whoever asked deals new ones. Asking again would not help.</summary>
    private void Reroll()
    {
        if (m_Question?.Reroll is not { } reroll)
            return;

        m_Reroll.Interactable = false;
        CoreRefs.Invoke(reroll, "BoonChoice.onReroll");
    }

    private void LeaveChoice()
    {
        if (m_Question is not { CanLeave: true } question)
            return;

        m_Question = null;
        Cue.UiSound("sfx.ui_back");
        StopRoutines();
        Answer(question, -1);
    }

    /// <summary>The view is fading out by then, so that the answer may lead to the next question.</summary>
    private void Answer(Question question, int index)
    {
        m_Picked = null;
        m_Halt.End();
        HideView(HideSeconds);
        question.Answer(index);
    }

    private IEnumerator<Wait> DealOut(int count, bool isReroll)
    {
        SetCardsLie(false);
        if (!isReroll)
            yield return Wait.RealSeconds(FirstCardAfterSeconds);

        for (int i = 0; i < count; i++)
        {
            Cue.UiSound("sfx.ui_tab");
            StartRoutine(m_Cards[i].TurnOver());
            yield return Wait.RealSeconds(CardSeconds);
        }

        // Whoever has used a thing that asks, and presses again out of habit, takes none of the cards.
        float dealSeconds = FirstCardAfterSeconds + count * CardSeconds;
        yield return Wait.RealSeconds(isReroll ? SettleSeconds : MathF.Max(SettleSeconds, InputFocus.HabitSeconds - dealSeconds));
        SetCardsLie(true);
    }

    /// <summary>Until then nothing is heard, and a gamepad has no focus that would promise it.</summary>
    private void SetCardsLie(bool lie)
    {
        m_CardsLie = lie;
        m_Reroll.Navigation = m_Leave.Navigation = lie ? default : Navigation.None;
        foreach (var card in m_Cards)
            card.IsInReach = lie;
    }

    private IEnumerator<Wait> ShowPicked(Question question, int picked)
    {
        yield return Wait.For(CoreTween.Run(FlourishSeconds, Flourish, CoreEase.OutQuad));
        Answer(question, picked);

        void Flourish(float progress)
        {
            for (int i = 0; i < question.CardCount; i++)
            {
                if (i == picked)
                    m_Cards[i].Root.Scale = Vector2.One * (1f + FlourishGrowth * float.SinPi(progress));
                else
                    m_Cards[i].Alpha = 1f - progress;
            }
        }
    }

    private sealed record Question(int CardCount, Action<int> Answer)
    {
        public Func<int, bool> MayPick { get; init; } = static _ => true;
        public Action? Reroll { get; init; }
        public bool CanLeave { get; init; }

        /// <summary>-1 for none.</summary>
        public int LeavingCard { get; init; } = -1;

        /// <summary>What a gamepad begins with, unless one leaves; -1 for the usual.</summary>
        public int FirstCard { get; init; } = -1;
        public bool IsBoonOffer { get; init; }
    }
}
