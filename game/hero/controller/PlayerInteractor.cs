using System.Diagnostics.CodeAnalysis;
using Veyldrift.Combat;
using Veyldrift.Contracts;

namespace Veyldrift.Player;

/// <summary>Finds the best thing in reach of a hero that can be used, offers it to the player, and uses it. It runs on real time.</summary>
internal sealed partial class PlayerInteractor(PlayerController hero)
{
    private const float Reach = 1.3f;
    private const float SecondsBetweenLooks = 0.1f;

    // As often as the display reads them.
    private const float SecondsBetweenReadings = 0.25f;

    // Things no further apart than this, seen from the hero, stand at the same place: there the more important one is offered.
    private const float SamePlace = 0.2f;

    // What is offered counts as this much nearer, so that the prompt does not jump to and fro.
    private const float HeldCloserBy = 0.1f;

    // What cannot be undone is to be read before it hears a press.
    private const float ReadingSeconds = 0.3f;

    // The online guest's press has travelled, and so has its hero.
    private const float OnlineReach = 0.5f;
    private const float OnlineBufferSeconds = 0.5f;
    private const float OnlineDelaySeconds = 0.25f;

    private static readonly int s_UsableMask = Layers.Mask(Layers.Interactable);

    private readonly List<Collider> m_Hits = new(16);
    private readonly List<Candidate> m_Found = new(16);
    private Interval m_LookDue = new(SecondsBetweenLooks);
    private Interval m_WordsDue = new(SecondsBetweenReadings);
    private Countdown m_Buffer;
    private Countdown m_Reading;
    private IInteractable? m_Current;
    private bool m_IsOffering;

    // Nothing else was offered at this place just before. Whoever presses while they walk up to it means it, and is heard as soon as it has been
    // read.
    private bool m_IsApproached;
    private Vector2 m_OfferPlace;

    // What the current thing offers, if that cannot be undone.
    private string? m_Words;

    public IInteractable? Current => m_Current.OrNone();

    /// <inheritdoc cref="IPlayer.IsUseReady"/>
    public bool IsReady => m_Words is null || (m_Reading.IsOver && IsHabitOver);

    private bool IsOnline => hero.IsFriend && Party.Friend.IsOnline;

    public void Tick(float realDelta, bool isEnabled, bool isPressed)
    {
        m_Reading.Tick(realDelta);
        TickHabit(realDelta);
        if (!isEnabled)
        {
            Clear();
            return;
        }

        if (isPressed && IsOnline)
            m_Buffer.Start(OnlineBufferSeconds);
        bool isLookDue = m_LookDue.Tick(realDelta);
        bool isOfferGone = m_IsOffering && !m_Current.Exists();
        bool isPressedOnNothing = isPressed && !m_Current.Exists();
        if (isLookDue || isOfferGone || isPressedOnNothing)
            SetCurrent(FindBest());
        if (m_WordsDue.Tick(realDelta))
            ReadWords();
        if (isPressed)
            NotePress();

        bool isWaiting = m_Buffer.IsRunning;
        m_Buffer.Tick(realDelta);
        if (isPressed || isWaiting)
            Use();
    }

    public void Clear()
    {
        // Whoever dies or leaves does so in nobody's turn.
        using var turn = Party.Act(hero);
        SetCurrent(null);
        m_Buffer.Stop();
        ForceRefresh();
    }

    public void ForceRefresh() => m_LookDue.DueIn(0f);

    private void Use()
    {
        ForceRefresh();
        var thing = Current;
        if (!CanUse(thing))
            return;

        // The other hero may have changed what it offers in this very frame.
        ReadWords();
        m_Buffer.Stop();
        if (!IsReady && IsHabitOver && m_IsApproached)
            m_Buffer.Start(SecondsBetweenLooks);
        if (!IsReady || (m_DoublePress.IsRunning && !IsUsedAgain))
            return;

        BeginHabit(thing);
        PlayerServices.Tell(thing, hero, static (thing, hero) => thing.Interact(hero), "interactable.Interact");
    }

    private void SetCurrent(IInteractable? thing)
    {
        if (thing == m_Current)
            return;

        // The other hero has just used what was offered: a press that was meant for it must not use its neighbour.
        if (m_IsOffering && m_DoublePress.IsOver && !CanUse(Current))
            BeginHabit(used: null);

        m_IsApproached = !m_IsOffering || HasLeft(m_OfferPlace);
        m_OfferPlace = hero.Position;
        if (m_IsOffering)
            m_Buffer.Stop();

        m_Current = thing;
        m_IsOffering = thing.Exists();
        m_Words = WordsForGood();
        m_Reading.Start(WithDelay(ReadingSeconds));

        // The prompt on this screen is the host's, also while a friend's hero goes away.
        if (!hero.IsFriend)
            PlayerServices.Tell(PlayerServices.UI, thing, static (ui, thing) => ui.SetInteractPrompt(thing), "ui.SetInteractPrompt");
    }

    /// <summary>The same thing may offer something else now, as an altar does that wants more for its next gift.</summary>
    private void ReadWords()
    {
        string? words = WordsForGood();
        if (words is not null && words != m_Words)
            BeginHabit(Current);
        m_Words = words;
    }

    private string? WordsForGood() => PlayerServices.Ask(
        Current, static thing => thing.IsForGood ? thing.Prompt : null, "interactable.IsForGood", null);

    private float WithDelay(float seconds) => IsOnline ? seconds + OnlineDelaySeconds : seconds;

    private static bool CanUse([NotNullWhen(true)] IInteractable? thing) =>
        PlayerServices.Ask(thing, static thing => thing.CanInteract, "interactable.CanInteract", false);

    private IInteractable? FindBest()
    {
        var origin = hero.Position + HeroBody.Middle;
        Physics.FindInCircle(origin, IsOnline ? Reach + OnlineReach : Reach, s_UsableMask, m_Hits);

        float nearest = float.PositiveInfinity;
        foreach (var collider in m_Hits)
        {
            var thing = collider.SceneObject.GetInParents<IInteractable>();
            if (PlayerServices.Ask((thing, origin), static it => Judge(it.thing, it.origin), "interactable.query", null) is not { } found)
                continue;

            if (found.Thing == m_Current)
                found.Distance -= HeldCloserBy;
            nearest = MathF.Min(nearest, found.Distance);
            m_Found.Add(found);
        }

        Candidate? best = null;
        foreach (var found in m_Found)
        {
            bool isInFront = found.Distance <= nearest + SamePlace;
            if (isInFront && (best is not { } rival || found.Priority > rival.Priority
                || (found.Priority == rival.Priority && found.Distance < rival.Distance)))
            {
                best = found;
            }
        }

        m_Hits.Clear();
        m_Found.Clear();
        return best?.Thing;
    }

    private static Candidate? Judge(IInteractable? thing, Vector2 origin) => thing.Exists() && thing.CanInteract
        ? new Candidate(thing, thing.Priority, Vector2.Distance(thing.Transform.Position, origin))
        : null;

    private record struct Candidate(IInteractable Thing, int Priority, float Distance);
}
