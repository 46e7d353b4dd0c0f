using Veyldrift.Combat;
using Veyldrift.CombatSystems;
using Veyldrift.Contracts;
using Veyldrift.Data;

namespace Veyldrift.Bosses;

// The hits that it deals.
internal sealed partial class BossController
{
    private const float SmallestDamageScale = 0.1f;

    private const float TouchSeconds = 0.1f;
    private const float TouchKnockback = 7f;
    private const float SpareSeconds = 0.6f;

    private Interval m_Touch = new(TouchSeconds);

    public float DamageScale { get; private set; } = 1f;

    /// <summary>A hit of this boss, scaled to the act, the run and its own strength.</summary>
    /// <param name="raw">The damage as it was authored.</param>
    /// <param name="attack">None for a hit of its mere body or its flair.</param>
    /// <param name="applyProfileStatus">It inflicts what the boss usually inflicts.</param>
    public DamageInfo MakeDamage(
        float raw, Element element, DamageFlags flags, Vector2 dir, float knockback, BossAttackDef? attack, bool applyProfileStatus)
    {
        var hit = DamageCalc.FromEnemy(SceneObject, BossTuning.BaseDamage(raw) * DamageScale, element, flags);
        hit.Direction = dir.LengthSquared > 0.0001f ? dir.Normalized : Vector2.Down;
        hit.Knockback = knockback;
        if (applyProfileStatus && Profile.Status != StatusType.None)
            AddProfileStatus(ref hit, Profile.StatusChance);

        ModifyByFlair(attack, ref hit);
        return hit;
    }

    public void Explode(Vector2 center, float radius, DamageInfo info, string? fxKey) => BossSvc.Guard.Tell(
        BossSvc.Area, (center, radius, info, fxKey), static (area, it) => area.Explode(it.center, it.radius, it.info, it.fxKey), "explode");

    /// <summary>A warning circle first, then the explosion.</summary>
    public void DelayedBlast(Vector2 center, float radius, float delay, DamageInfo info, Color color, string? fxKey) => BossSvc.Guard.Tell(
        BossSvc.Area, (center, radius, delay, info, color, fxKey),
        static (area, it) => area.DelayedBlast(it.center, it.radius, it.delay, it.info, it.color, it.fxKey), "blast");

    /// <summary>A patch that hits whoever stands in it at every tick.</summary>
    public SceneObject? SpawnZone(
        Vector2 center, float radius, float duration, DamageInfo tick, float tickInterval, Color color, string? fxKey) => BossSvc.Guard.Ask(
        (BossSvc.Area, center, radius, duration, tick, tickInterval, color, fxKey),
        static it => it.Area?.SpawnZone(it.center, it.radius, it.duration, it.tick, it.tickInterval, it.color, it.fxKey), "zone", null);

    private static float ResolveDamageScale(BossDef def)
    {
        float scale = def.DamageScale > 0f && float.IsFinite(def.DamageScale) ? def.DamageScale : 1f;
        if (RiftTuning.IsRiftGuardian(def))
            scale *= RiftTuning.GuardianDamageOf(BossTuning.CurrentAct());
        return MathF.Max(SmallestDamageScale, scale);
    }

    /// <summary>Whoever stands where it appears, or was held at its side, can step away first.</summary>
    private void SpareWhomItTouches() => m_Touch.DueIn(SpareSeconds);

    /// <summary>How often that hurts is up to the hero, who is invulnerable for a while after a hit.</summary>
    private void TouchHeroes(float deltaTime)
    {
        if (!ContactEnabled || IsAirborne || IsHidden || !m_Touch.Tick(deltaTime))
            return;

        const DamageFlags Touch = DamageFlags.Melee | DamageFlags.Contact;
        foreach (var hero in Party.Standing)
        {
            if (!Touches(hero))
                continue;

            var away = DirectionTo(BodyCenter, CenterOf(hero), otherwise: Vector2.Down);
            hero.Health.TakeDamage(
                MakeDamage(Def.ContactDamage, Element.Physical, Touch, away, TouchKnockback, attack: null, applyProfileStatus: false));
        }
    }

    private void AddProfileStatus(ref DamageInfo hit, float chance)
    {
        hit.Status = Profile.Status;
        hit.StatusChance = chance;
        hit.StatusPower = Profile.StatusPower;
        hit.StatusDuration = Profile.StatusDuration;
    }

    private void ModifyByFlair(BossAttackDef? attack, ref DamageInfo hit)
    {
        try
        {
            Flair.ModifyDamage(attack, ref hit);
        }
        catch (Exception exception)
        {
            BossSvc.Guard.LogOnce(exception, "flair.damage");
        }
    }
}
