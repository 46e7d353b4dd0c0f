/*
 * Keeps a lock on one foe and turns it into an aim direction. ResolveAuto holds its foe and looks
 * for a better one at intervals, while ResolveManual chooses anew on each call and bends the given
 * aim. Both use Gather to score and sort the foes, where a lower score is better, and FirstVisible
 * to take the first in line of sight. SetTarget alone changes the target, together with the
 * components cached from it. The lock outlives a call, so two heroes must not share an instance.
 */
using Veyldrift.Combat;
using Veyldrift.CombatSystems;
using Veyldrift.Contracts;

namespace Veyldrift.Player;

/// <summary>Chooses the foe that a hero's aim locks on to. Distances are in units from the hero's hand, angles in degrees.</summary>
public sealed class AimAssist
{
    private const float Range = 9f;
    /// <summary>
    /// Larger than Range, so a foe at the border is not dropped and found again in turn: it is
    /// picked up within 9 units and held up to 10.35.
    /// </summary>
    private const float HoldRange = 10.35f;
    private const float ClosestFoe = 0.02f;
    private const float ClosestAim = 0.01f;
    private const float ConeAngle = 25f;
    private const float SecondsBetweenLooks = 0.12f;

    // A foe that is held is only left for one that is clearly better.
    private const float HeldBonus = 0.25f;
    /// <summary>
    /// A share of the distance to the held foe, not a distance in units.
    /// </summary>
    private const float SwitchDistance = 0.7f;

    private const float UsualWidth = 1.1f;
    private const float SmallestWidth = 0.9f;
    private const float WidthOverCollider = 1.5f;
    private const int UsualCandidates = 32;

    private readonly List<Candidate> m_Candidates = new(UsualCandidates);
    private Transform? m_Target;
    private Collider? m_TargetCollider;
    private Health? m_TargetHealth;
    private bool m_IsGuestFoe;
    private float m_SecondsToLook;

    public Transform? Target => TargetValid ? m_Target : null;

    /// <summary>
    /// A target without a Health counts as alive. One that was a guest foe when chosen must still
    /// be in the guest's list.
    /// </summary>
    public bool TargetValid =>
        m_Target.Exists() && m_Target.SceneObject.IsActiveInScene &&
        (!m_TargetHealth.Exists() || m_TargetHealth.IsAlive) &&
        (!m_IsGuestFoe || GuestFoeAt(m_Target) is not null);

    /// <summary>How wide the mark under the target is.</summary>
    public float TargetWidth =>
        m_TargetCollider.Exists() ? MathF.Max(SmallestWidth, WidthOverCollider * m_TargetCollider.Bounds.Size.X) : UsualWidth;

    /// <summary>
    /// Prefers the centre of an enabled collider, then the centre told for a guest foe, then a
    /// fixed offset above the feet. Callers must make sure first that m_Target exists.
    /// </summary>
    private Vector2 TargetPoint =>
        m_TargetCollider.OrNone() is { Enabled: true } body ? body.Bounds.Center : GuestFoeAt(m_Target!)?.Centre ?? m_Target!.Position + HeroBody.Middle;

    public void Clear()
    {
        SetTarget(null);
        m_SecondsToLook = 0f;
    }

    /// <summary>For a hero that nobody aims: keeps to one foe for as long as that can be seen.</summary>
    public bool ResolveAuto(Vector2 origin, float deltaTime, out Vector2 direction)
    {
        direction = Vector2.Zero;
        m_SecondsToLook -= deltaTime;
        bool holds = HoldsTarget(origin);
        // A lost foe is replaced at once; the timer only spaces out the search for a better one
        // while a foe is held.
        if (!holds || m_SecondsToLook <= 0f)
        {
            m_SecondsToLook = SecondsBetweenLooks;
            SetTarget(ChooseFrom(origin, holds));
        }

        // TargetValid comes first because TargetPoint needs a target. The least distance keeps a
        // vector of almost no length from being normalized.
        if (!TargetValid || !IsApart(origin, TargetPoint, ClosestAim))
            return false;

        direction = (TargetPoint - origin).Normalized;
        return true;
    }

    /// <summary>Bends the player's own aim towards the best foe near it; the strength runs from 0 to 1.</summary>
    public Vector2 ResolveManual(Vector2 origin, Vector2 manual, float strength)
    {
        if (strength <= 0f)
        {
            SetTarget(null);
            return manual;
        }

        Gather(origin, manual);
        SetTarget(FirstVisible(origin)?.Foe);
        if (!m_Target.Exists() || !IsApart(origin, TargetPoint, ClosestAim))
            return manual;

        // The turn is signed and takes the shorter way round: from 350 to 10 degrees it is +20, so
        // a strength of 0.5 aims at 360, which is 0.
        float turn = Maths.DeltaAngle(manual.Angle, (TargetPoint - origin).Angle);
        return Vector2.FromAngle(manual.Angle + Maths.Clamp01(strength) * turn);
    }

    private static bool IsApart(Vector2 a, Vector2 b, float distance) => (b - a).LengthSquared >= distance * distance;

    private static GuestFoe? GuestFoeAt(Transform foe)
    {
        if (!GuestSeat.Active)
            return null;

        foreach (var guestFoe in GuestSeat.Foes)
        {
            if (guestFoe.Transform == foe)
                return guestFoe;
        }

        return null;
    }

    private bool HoldsTarget(Vector2 origin) =>
        TargetValid && Vector2.Distance(origin, m_Target!.Position) <= HoldRange && CombatUtil.LineOfSight(origin, TargetPoint);

    private Transform? ChooseFrom(Vector2 origin, bool holds)
    {
        Gather(origin, manual: null);
        var best = FirstVisible(origin);
        if (!holds)
            return best?.Foe;

        // With the held foe 6 units away, a rival takes over at 4.2 units or less. If no candidate
        // is in sight, or the best one is the held foe itself, the lock stays.
        return best is { } rival && rival.Distance <= SwitchDistance * Vector2.Distance(origin, TargetPoint) ? rival.Foe : m_Target;
    }

    private Candidate? FirstVisible(Vector2 origin)
    {
        foreach (var candidate in m_Candidates)
        {
            if (CombatUtil.LineOfSight(origin, candidate.Point))
                return candidate;
        }

        return null;
    }

    private void SetTarget(Transform? target)
    {
        if (target == m_Target)
            return;

        m_Target = target;
        m_TargetCollider = target.OrNone()?.SceneObject.Get<Collider>();
        m_TargetHealth = target.OrNone()?.SceneObject.Get<Health>();
        // Remembered at the time of choice, so that TargetValid can tell a guest foe that has left
        // the list from a foe that was never on it.
        m_IsGuestFoe = target.Exists() && GuestFoeAt(target) is not null;
    }

    /// <summary>Fills the list of candidates, best first; those off a manual aim are left out.</summary>
    private void Gather(Vector2 origin, Vector2? manual)
    {
        m_Candidates.Clear();
        using var targets = AimTarget.FindAll();
        foreach (var target in targets.Items)
            Consider(target, origin, manual);
        m_Candidates.Sort(static (a, b) => a.Score.CompareTo(b.Score));
    }

    private void Consider(in AimTarget target, Vector2 origin, Vector2? manual)
    {
        var foe = target.Foe;
        if (!foe.SceneObject.IsActiveInScene)
            return;

        // The held foe is measured at the same point that the sight check and the switching rule
        // use; the others are taken at the point that AimTarget gives.
        var point = foe == m_Target ? TargetPoint : target.Point;
        float distance = Vector2.Distance(origin, point);
        if (distance is > Range or < ClosestFoe)
            return;

        // Distance adds 0 to 1, and under a manual aim the angle adds 0 to 1 more. A foe at 4.5
        // units and 5 degrees scores 0.5 + 0.2 = 0.7 and beats one at 2.7 units and 20 degrees
        // with 0.3 + 0.8 = 1.1.
        float score = distance / Range;
        if (manual is { } aim)
        {
            float off = CombatUtil.AngleBetween(aim, point - origin);
            if (off > ConeAngle)
                return;

            score += off / ConeAngle;
        }

        // Worth 2.25 units of distance, or 6.25 degrees of a manual aim. The score can fall below
        // 0, which does no harm to the sorting.
        if (foe == m_Target)
            score -= HeldBonus;
        m_Candidates.Add(new Candidate(foe, point, score, distance));
    }

    private readonly record struct Candidate(Transform Foe, Vector2 Point, float Score, float Distance);
}
