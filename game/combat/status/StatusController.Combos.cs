/*
 * Lets statuses on an enemy react with each other and lets shock leap to its neighbours. QueueArc
 * and CheckCombos, reached from Apply, store the damage and the credited source in one of three
 * pending slots; a combo also clears the statuses it uses up. The next OnTick calls ResolvePending
 * before the statuses age, which empties each slot and sets it off through s_Guard. The hits land
 * through HitApplier or the area damage service, and an arc also applies shock to its target,
 * which can start a combo there.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;

namespace Veyldrift.CombatSystems;

// Combos and chains are queued and go off in the next tick, because most statuses land in the middle of a hit.
public sealed partial class StatusController
{
    private const float ComboCooldown = 0.6f;
    private const float ArcCooldown = 0.35f;
    private const float ArcRadius = 3.5f;
    private const int ArcLinks = 2;
    private const int MostNear = 24;
    private const float PlagueRadius = 1.6f;

    private static readonly Color s_ShatterColor = new(0.75f, 0.95f, 1f);
    private static readonly Color s_PlagueColor = new(0.65f, 1f, 0.25f);

    /// <summary>
    /// One cooldown for both combos, so a shatter also holds back plague fire for 0.6 s.
    /// </summary>
    private double m_NextComboTime;
    private double m_NextArcTime;
    private Combo? m_PendingArc;
    private Combo? m_PendingShatter;
    private Combo? m_PendingPlague;

    /// <summary>
    /// A combo can clear the last status, and OnTick would then return early. This keeps it going
    /// until the combo has gone off.
    /// </summary>
    private bool IsComboPending => m_PendingArc is not null || m_PendingShatter is not null || m_PendingPlague is not null;

    private void QueueArc(float power, float seconds, SceneObject? source)
    {
        // Within the cooldown only the leap is dropped; the shock on this body has been stored
        // already.
        if (OwnTeam != Team.Enemy || Clock.PreciseTime < m_NextArcTime)
            return;

        m_NextArcTime = Clock.PreciseTime + ArcCooldown;
        m_PendingArc = new Combo(power, source, seconds);
    }

    /// <summary>Ice and lightning shatter, fire and poison explode. Only enemies suffer it.</summary>
    private void CheckCombos(StatusType applied, SceneObject? source)
    {
        if (Clock.PreciseTime < m_NextComboTime || OwnTeam != Team.Enemy)
            return;

        bool isCold = HasStatus(StatusType.Chill) || HasStatus(StatusType.Freeze);
        bool isNewColdOrShock = applied is StatusType.Shock or StatusType.Chill or StatusType.Freeze;
        bool isNewFireOrPoison = applied is StatusType.Burn or StatusType.Poison;
        // The status just applied must be part of the pair: shock on a chilled body shatters it,
        // but burn on one that has both does not. A freeze counts as cold like a chill.
        if (isNewColdOrShock && isCold && HasStatus(StatusType.Shock) && m_PendingShatter is null)
            QueueShatter(source);
        else if (isNewFireOrPoison && HasStatus(StatusType.Burn) && HasStatus(StatusType.Poison) && m_PendingPlague is null)
            QueuePlagueFire(source);
    }

    private void QueueShatter(SceneObject? source)
    {
        var lastHit = Health.OrNone()?.LastHit ?? default;
        // Only a direct hit from another team counts, so neither a burn tick nor a hit by its own
        // side sets the strength.
        bool counts = lastHit.SourceTeam != OwnTeam && !lastHit.Has(DamageFlags.DamageOverTime);
        // The sources have to be read before the statuses are cleared below, since clearing wipes
        // them.
        source = CreditFor(source, StatusType.Shock, StatusType.Chill, StatusType.Freeze);
        // Twice the last hit, but at least 10: a hit of 12 gives 24, a hit of 3 gives 10.
        m_PendingShatter = new Combo(2f * MathF.Max(5f, counts ? lastHit.Amount : 0f), source);
        m_NextComboTime = Clock.PreciseTime + ComboCooldown;
        ClearStatus(StatusType.Chill);
        ClearStatus(StatusType.Freeze);
        ClearStatus(StatusType.Shock);
    }

    private void QueuePlagueFire(SceneObject? source)
    {
        // Read before the clearing, which empties the doses. Only enemies get here, so poison
        // counts as stacks times the strongest: burn 3 with two stacks of 2 makes 7 a second, and
        // 2.5 times that is 17.5 damage.
        float perSecond = PowerOf(StatusType.Burn) + PoisonPower;
        source = CreditFor(source, StatusType.Burn, StatusType.Poison);
        m_PendingPlague = new Combo(MathF.Max(6f, 2.5f * perSecond), source);
        m_NextComboTime = Clock.PreciseTime + ComboCooldown;
        ClearStatus(StatusType.Burn);
        ClearStatus(StatusType.Poison);
    }

    private void ResolvePending()
    {
        Resolve(ref m_PendingArc, static (body, arc) => body.ArcShock(arc), "shock chain");
        Resolve(ref m_PendingShatter, static (body, shatter) => body.Shatter(shatter), "shatter");
        Resolve(ref m_PendingPlague, static (body, plague) => body.PlagueFire(plague), "plague fire");
    }

    private void Resolve(ref Combo? pending, Action<StatusController, Combo> goOff, string tag)
    {
        if (pending is not { } combo)
            return;

        // Emptied first, because the hit can apply statuses and queue the next one, which a later
        // reset would lose.
        pending = null;
        s_Guard.Tell(this, combo, goOff, tag);
    }

    /// <summary>The shock leaps to the two nearest of the body's own side, and from there no further.</summary>
    private void ArcShock(Combo arc)
    {
        int mask = CombatUtil.AllyMask(OwnTeam);
        if (mask == 0)
            return;

        // The first body hit is left out of the second search, or both links would strike the same
        // one. Both start from this body.
        IDamageable? first = null;
        for (int link = 0; link < ArcLinks; link++)
        {
            var near = NearestAlly(mask, first);
            if (!near.Exists())
                return;

            // Looked up before the hit, which may destroy the collider.
            first = CombatUtil.DamageableOf(near);
            ArcTo(near, first, arc);
        }
    }

    private Collider? NearestAlly(int mask, IDamageable? except)
    {
        var center = Center;
        Collider? nearest = null;
        float nearestSquared = float.PositiveInfinity;
        var buffer = new ColliderBuffer();
        foreach (var collider in buffer.InCircle(center, ArcRadius, mask, MostNear))
        {
            // Bodies are compared, not colliders, since one body may have several. Distance goes
            // by the middle of the collider, not its edge.
            var body = CombatUtil.DamageableOf(collider);
            if (!CombatUtil.IsAlive(body) || body.Team != OwnTeam || ReferenceEquals(body, Health) || ReferenceEquals(body, except))
                continue;

            float squared = (collider.Bounds.Center - center).LengthSquared;
            if (squared < nearestSquared)
                (nearest, nearestSquared) = (collider, squared);
        }
        return nearest;
    }

    private void ArcTo(Collider collider, IDamageable? target, Combo arc)
    {
        // Both ends are read before the hit, while the collider surely exists.
        Vector2 from = Center, to = collider.Bounds.Center;
        CombatFx.Zap(from, to, StatusRules.ColorOf(StatusType.Shock), width: 0.12f, duration: 0.18f);

        var hit = DamageInfo.Simple(
            MathF.Max(1f, arc.Power), Attacker, arc.Source.OrNone(), CombatUtil.SafeDir(to - from, Vector2.Right), Element.Lightning);
        // Even a weak shock does at least 1 damage, and the blow neither pushes its target nor
        // halts time. The shock that follows is passed on with mayArc false, which ends the chain
        // there.
        hit.Flags = DamageFlags.NoHitStop | DamageFlags.NoKnockback;
        HitApplier.Apply(hit, target, applyTargetMultipliers: true, to, spawnFx: false);

        // The hit may have killed the carrier, and taken its object with it.
        if (collider.Exists() && collider.SceneObject.GetInParents<StatusController>().OrNone() is { } other && other != this)
            other.Apply(StatusType.Shock, arc.Power, arc.Seconds, arc.Source, mayArc: false);
    }

    private void Shatter(Combo shatter)
    {
        // The body may have died since the shatter was queued; then there is neither a hit nor an
        // effect.
        if (Health.OrNone() is not { IsAlive: true } health)
            return;

        // Read before the hit, so that the effects still have their place if the body dies of it.
        var center = Center;
        var hit = DamageInfo.Simple(shatter.Power, Attacker, shatter.Source.OrNone(), Vector2.Up, Element.Ice);
        hit.IsCrit = true;
        hit.Flags = DamageFlags.NoKnockback;
        HitApplier.Apply(hit, health, applyTargetMultipliers: true, center, "fx.ice");

        CombatFx.Sparks(center, s_ShatterColor, 12, speed: 4.5f, duration: 0.45f);
        CombatFx.Shockwave(center, radius: 1.1f, s_ShatterColor, duration: 0.25f);
        Cue.Popup(center + new Vector2(0f, 0.7f), "ui.combat.combo.shatter", s_ShatterColor, scale: 1.1f);
        Cue.LightFlash(center, s_ShatterColor, intensity: 1.4f, radius: 2.4f, seconds: 0.15f);
        Cue.Shake(0.18f);
        CombatAudio.Play("sfx.ice", center, volume: 1f, minInterval: 0.05f);
    }

    private void PlagueFire(Combo plague)
    {
        var center = Center;
        // Dealt in the name of the opposing team, with the credit going to whoever caused the burn
        // or poison.
        var hit = DamageInfo.Simple(plague.Power, Attacker, plague.Source.OrNone(), element: Element.Fire);
        hit.Knockback = 2f;
        hit.Flags = DamageFlags.Explosion;
        // Without the service there is no blast, though the popup and sparks still show.
        GameServices.Get<IAreaDamage>()?.Explode(center, PlagueRadius, hit, "fx.explosion_small", s_PlagueColor, falloff: true);

        Cue.Popup(center + new Vector2(0f, 0.8f), "ui.combat.combo.plague_fire", s_PlagueColor, scale: 1.1f);
        CombatFx.Sparks(center, s_PlagueColor, 10, speed: 3.5f, duration: 0.5f);
    }

    /// <summary>Something that will go off, with who gets the credit for it.</summary>
    /// <param name="Power">The damage.</param>
    /// <param name="Seconds">How long a shock lasts on those that it leaps to.</param>
    private readonly record struct Combo(float Power, SceneObject? Source, float Seconds = 0f);
}
