using Veyldrift.Combat;
using Veyldrift.Data;

namespace Veyldrift.Enemies;

public sealed partial class EnemyController
{
    public float OutgoingMultiplier => throw new NotImplementedException();

    /// <summary>The larger of its two damages, for blows and blasts.</summary>
    public float HeavyDamage => throw new NotImplementedException();

    public bool Striking { get; private set; }

    public bool StrikeLanded { get; private set; }

    /// <summary>Its touch hurts.</summary>
    public bool ContactEnabled { get; set; } = true;

    public BulletPatternDef? Pattern { get; private set; }

    public float PatternTelegraph => throw new NotImplementedException();

    public bool CanShoot => throw new NotImplementedException();

    public Color BulletColor => throw new NotImplementedException();

    public bool AttackReady => throw new NotImplementedException();

    public float AttackSpeedMul => throw new NotImplementedException();

    /// <summary>Turns a vector counter-clockwise.</summary>
    public static Vector2 Rotate(Vector2 v, float degrees) => v.Rotated(degrees);

    public DamageInfo MakeDamage(float baseDamage, Vector2 direction, float knockback, DamageFlags flags) => throw new NotImplementedException();

    /// <summary>True when the hit landed.</summary>
    public bool HitPlayer(float baseDamage, Vector2 direction, float knockback, DamageFlags flags) => throw new NotImplementedException();

    /// <inheritdoc cref="HitPlayer"/>
    public bool ApplyToPlayer(DamageInfo info) => throw new NotImplementedException();

    /// <summary>From now on touching the hero is a blow, which lands once.</summary>
    public void BeginStrike(float damageMul, float knockback) => throw new NotImplementedException();

    public void EndStrike() => throw new NotImplementedException();

    /// <summary>Where to shoot at, ahead of a hero that runs.</summary>
    public Vector2 AimAtPlayer() => throw new NotImplementedException();

    public Vector2 AimPoint() => AimAtPlayer();

    public void LockAim(Vector2 point) => throw new NotImplementedException();

    public Vector2 AimLocked() => throw new NotImplementedException();

    /// <summary>Returns the seconds that the attack takes, 0 when nothing was fired.</summary>
    public float FirePattern(bool lockAim = false, float damageMul = 1f, BulletPatternDef? overridePattern = null) => throw new NotImplementedException();

    public bool FireBullet(Vector2 dir, float speed, float damageMul, string? spriteKey, Color color, float scale) => throw new NotImplementedException();

    /// <inheritdoc cref="FirePattern"/>
    public float FireRadialFallback(int count, float damageMul) => throw new NotImplementedException();

    public void StopPatterns() => throw new NotImplementedException();

    public void Explode(Vector2 center, float radius, float damageMul, string? fxKey, string? sfxKey, float trauma) => throw new NotImplementedException();

    public void DelayedBlast(Vector2 center, float radius, float delay, float damageMul, Color color, string? fxKey) => throw new NotImplementedException();

    /// <summary>Shakes the camera less the farther the hero is.</summary>
    public void ShakeNear(Vector2 center, float trauma) => throw new NotImplementedException();

    /// <summary>The child inherits this enemy's scaling.</summary>
    public EnemyController? SpawnChild(
        EnemyDef? def, Vector2 position, bool countsForRoom, bool dropsLoot, bool playSpawnFx, SpawnVariant variant) =>
        throw new NotImplementedException();

    public void SpawnSplits(EnemyDef? childDef, int count, float scaleMul, float healthMul, int generation, bool dropsLoot) =>
        throw new NotImplementedException();

    /// <summary>A factor on the definition's cooldown.</summary>
    public void StartCooldown(float scale) => throw new NotImplementedException();

    public void SetCooldown(float seconds) => throw new NotImplementedException();

    public void BeginWindupFx(float seconds, Color flashColor, WindupStyle style, bool sound) => throw new NotImplementedException();

    public void EndWindupFx() => throw new NotImplementedException();

    /// <summary>For the clip's own length, if no seconds are given.</summary>
    public void PlayAttackAnim(float seconds) => throw new NotImplementedException();

    /// <summary>Heard at its centre; the same sound of any enemy waits <paramref name="minInterval"/> seconds.</summary>
    public void Sfx(string? key, float volume, float minInterval) => throw new NotImplementedException();
}
