/*
 * Finds foes in a circle round its object, applies a contact hit to each and then leaves that body
 * alone for a while. The first tick that gets past the checks asks FloorSpikes whether the object
 * is a spike plate; from then on either a steady interval or the plate's rhythm decides when Scan
 * runs. The list of spared bodies links one scan to the next: Scan prunes and fills it, and a new
 * strike, a new configuration or re-enabling empties it.
 */
using Veyldrift.Combat;

namespace Veyldrift.CombatSystems;

/// <summary>Hurts whoever touches its object. On a floor spike it hurts only while the spikes are up.</summary>
public sealed class ContactDamage : Component
{
    private const float ScanSeconds = 0.1f;
    private const float RetrySeconds = 0.12f;

    private readonly List<(IDamageable Target, double Until)> m_Spared = new(8);
    private Interval m_Scan = new(ScanSeconds, SharedRandom.Range(0f, ScanSeconds));
    private FloorSpikes? m_Spikes;
    private bool m_HasLookedForSpikes;

    [TemplateValue]
    private float m_Radius = 0.5f;

    [TemplateValue]
    private float m_Interval = 1f;

    /// <summary>Without it, a touch is harmless.</summary>
    [TemplateValue]
    private DamageInfo? m_Damage;

    private Vector2 Center => SceneObject.Get<Collider>().OrNone() is { Enabled: true } body ? body.Bounds.Center : Transform.Position;

    /// <param name="interval">Seconds before the same body is hurt again.</param>
    public void Configure(float radius, DamageInfo damage, float interval)
    {
        m_Radius = MathF.Max(0.05f, radius);
        m_Interval = MathF.Max(0.1f, interval);
        m_Damage = damage;
        m_Spared.Clear();
        // Makes the next working tick build the spike rhythm anew, since its rest time is worked
        // out from the interval.
        m_HasLookedForSpikes = false;
    }

    protected override void OnEnabled() => m_Spared.Clear();

    protected override void OnTick(float deltaTime)
    {
        if (deltaTime <= 0f || m_Damage is not { } damage || !CanHurt())
            return;

        if (!m_HasLookedForSpikes)
            m_Spikes = FloorSpikes.On(SceneObject, m_Interval);
        m_HasLookedForSpikes = true;

        if (m_Spikes is null)
        {
            if (m_Scan.TickEvenly(deltaTime))
                Scan(damage, m_Interval);
            return;
        }

        if (m_Spikes.Tick(deltaTime))
            m_Spared.Clear();
        // The endless wait allows one landed hit per body and strike, until the next strike clears
        // the list. An ignored hit is still retried while the spikes are up.
        if (m_Spikes.AreUp)
            Scan(damage, float.PositiveInfinity);
    }

    private static int MaskOf(in DamageInfo damage) =>
        damage.SourceTeam == Team.Neutral && damage.Has(DamageFlags.Hazard) ? CombatUtil.GroundUnitsMask : CombatUtil.HostileMask(damage.SourceTeam);

    /// <summary>The dead, the frozen and the stunned hurt nobody.</summary>
    private bool CanHurt() =>
        SceneObject.Get<Health>().OrNone() is null or { IsAlive: true } && CombatUtil.StatusOf(SceneObject).OrNone() is null or { IsDisabled: false };

    private void Scan(DamageInfo damage, float secondsToNext)
    {
        // Must come before the loop: IsSpared compares only the target, not the time, so a stale
        // entry would keep its body spared.
        m_Spared.RemoveAll(static spared => Clock.PreciseTime >= spared.Until || !spared.Target.Exists());
        damage.Flags |= DamageFlags.Contact;
        if (!damage.Source.Exists() && damage.SourceTeam != Team.Neutral)
            damage.Source = SceneObject;

        var center = Center;
        var buffer = new ColliderBuffer();
        foreach (var collider in buffer.InCircle(center, m_Radius, MaskOf(damage), most: 16))
        {
            bool isOwn = collider.Exists() && collider.SceneObject.IsAtOrBelow(SceneObject);
            if (isOwn || !CombatUtil.IsFoe(collider, damage.SourceTeam, out var target) || IsSpared(target))
                continue;

            var at = CombatUtil.CenterOf(target, collider);
            damage.Direction = CombatUtil.SafeDir(at - center, Vector2.Up);
            var result = HitApplier.Apply(damage, target, applyTargetMultipliers: true, at);
            // Adding inside the loop also stops a body with several colliders from being hit twice
            // in one scan. At time 5 with a wait of 1, a landed hit spares until 6, an ignored one
            // until 5.12.
            m_Spared.Add((target, Clock.PreciseTime + (result.Ignored ? RetrySeconds : secondsToNext)));
        }
    }

    private bool IsSpared(IDamageable target)
    {
        foreach (var spared in m_Spared)
        {
            if (ReferenceEquals(spared.Target, target))
                return true;
        }
        return false;
    }
}
