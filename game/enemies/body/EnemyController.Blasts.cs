/*
 * Blasts that an enemy sets off and children that it brings forth. Explode and DelayedBlast build
 * their damage with MakeDamage and hand it, with place and radius, to the IAreaDamage service;
 * Explode also plays the light, sound and shake itself. SpawnChild asks Svc for one enemy that
 * carries this one's multipliers, and SpawnSplits calls it in a loop to throw several outwards in
 * a ring.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Data;

namespace Veyldrift.Enemies;

public sealed partial class EnemyController
{
    private const float ShakeReach = 12f;

    public void Explode(Vector2 center, float radius, float damageMul, string? fxKey, string? sfxKey, float trauma)
    {
        var damage = MakeDamage(HeavyDamage * damageMul, Vector2.Zero, knockback: 5f, DamageFlags.Explosion);
        EnemyService.Guard.Tell(
            GameServices.Get<IAreaDamage>(), (center, radius, damage, fxKey: Or(fxKey, "fx.explosion")),
            static (area, it) => area.Explode(it.center, it.radius, it.damage, it.fxKey), "explode");
        Cue.LightFlash(center, EnemyTuning.Ember, intensity: 2f, radius: 2.2f * radius, seconds: 0.18f);
        Sfx(Or(sfxKey, "sfx.explosion"), volume: 1f, minInterval: 0.05f);
        ShakeNear(center, trauma);
    }

    public void DelayedBlast(Vector2 center, float radius, float delay, float damageMul, Color color, string? fxKey)
    {
        // Worked out at the call and not when the blast goes off, so a weakness counts as it
        // stands now.
        var damage = MakeDamage(HeavyDamage * damageMul, Vector2.Zero, knockback: 4f, DamageFlags.Explosion);
        EnemyService.Guard.Tell(
            GameServices.Get<IAreaDamage>(), (center, radius, delay: MathF.Max(0.05f, delay), damage, color, fxKey: Or(fxKey, "fx.explosion")),
            static (area, it) => area.DelayedBlast(it.center, it.radius, it.delay, it.damage, it.color, it.fxKey), "blast");
    }

    /// <summary>Shakes the camera less the farther the hero is.</summary>
    public void ShakeNear(Vector2 center, float trauma)
    {
        // A hero 3 away gives 1 - 3 / 12 = 0.75, so a trauma of 0.4 shakes by 0.3. From 12 on, or
        // without a player, nothing shakes.
        float nearness = Senses.HasPlayer ? 1f - Vector2.Distance(center, Senses.PlayerPos) / ShakeReach : 0f;
        if (trauma > 0f && nearness > 0f)
            Cue.Shake(nearness * trauma);
    }

    /// <summary>The child inherits this enemy's scaling.</summary>
    public EnemyController? SpawnChild(
        EnemyDef? def, Vector2 position, bool countsForRoom, bool dropsLoot, bool playSpawnFx, SpawnVariant variant)
    {
        if (def is null)
            return null;

        // Multipliers above zero make TakeStrength skip its own run and rift factors, which are
        // already in these. HealthMulBase leaves out the elite and variant factors, so an elite's
        // child does not get its tripled health.
        var options = new EnemySpawnOptions
        {
            HealthMultiplier = HealthMulBase,
            DamageMultiplier = DamageMul,
            PlaySpawnFx = playSpawnFx,
            CountsForRoom = countsForRoom,
            DropsLoot = dropsLoot,
            Parent = SceneObject.Parent,
        };
        return Svc.SpawnInternal(def, position, options, variant with { ForceNonElite = true, StartAggro = Senses.Aggro || Senses.HasPlayer });
    }

    /// <summary>Children that burst out of it on all sides.</summary>
    public void SpawnSplits(EnemyDef? childDef, int count, float scaleMul, float healthMul, int generation, bool dropsLoot)
    {
        if (childDef is null || count <= 0)
            return;

        var variant = new SpawnVariant(MathF.Max(0.2f, scaleMul), MathF.Max(0.05f, healthMul), generation);
        float start = SharedRandom.Range(0f, 360f);
        for (int i = 0; i < count; i++)
        {
            // Even shares of the circle with some scatter: four children from a start of 30 head
            // for 30, 120, 210 and 300 degrees, each up to 20 off.
            var direction = Vector2.FromAngle(start + i * 360f / count + SharedRandom.Range(-20f, 20f));
            var spot = Pos + direction * MathF.Max(0.15f, 0.6f * Radius);
            // A spot that is not valid gives way to the parent's own position.
            var child = SpawnChild(childDef, Senses.IsValidSpot(spot, 0.1f) ? spot : Pos, CountsForRoom, dropsLoot, playSpawnFx: false, variant);
            if (!child.Exists())
                continue;

            child.Push(direction * SharedRandom.Range(4f, 6f), controlLoss: 0.25f);
            child.Flash(Color.White, 0.12f);

            // Whoever has cut it in two stands close, and can step away first.
            child.m_ContactPause.Start(child.m_ContactInterval);
        }

        Cue.Fx("fx.smoke", Center, scale: MathF.Max(0.6f, 0.8f * VisualScale), tint: Tint);
    }

    private static string Or(string? key, string usual) => string.IsNullOrEmpty(key) ? usual : key;
}
