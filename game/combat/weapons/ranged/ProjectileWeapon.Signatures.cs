/*
 * Gives shots the traits of the weapon's signature at three moments. Launch calls
 * ShapeSignatureShot before firing, to change the spec, and AfterSignatureShot once the shot
 * exists, for what is set on the live object. Hits and ends come back later through delegates
 * stored in the spec: Harpoon and Boneburst on a hit, the blasts of SignatureImpact at the end.
 * These delegates are made once and shared by the weapon's shots, so they rely on the signature
 * staying the same.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Data;

namespace Veyldrift.CombatSystems;

/// <content>The signatures that live in the shots themselves.</content>
public abstract partial class ProjectileWeapon
{
    private const int RicochetsOfBoomerang = 3;
    private const float OrbitSeconds = 2.6f;
    private const int ShotsInOrbit = 3;

    private const float SlackOfRope = 1.2f;
    private const float PullPerUnit = 6.5f;
    private const float StrongestPull = 40f;
    private const float PulledSeconds = 0.45f;

    private const int Bones = 6;
    private const float BoneRange = 3.6f;

    private static readonly Color s_RopeColor = new(0.86f, 0.8f, 0.68f, 0.9f);
    private static readonly Color s_BoneColor = new(0.92f, 0.88f, 0.74f);

    /// <summary>
    /// Filled by BuildSpec with EndHook and SignatureImpact joined. Either may be null, and the
    /// other then runs alone.
    /// </summary>
    private Action<Vector2>? m_OnEnd;
    private Action<Vector2, IDamageable>? m_OnHit;
    /// <summary>
    /// Counts on across attacks, so shots fired one by one still spread around the circle, 120
    /// degrees apart.
    /// </summary>
    private int m_OrbitSlot;

    private Action<Vector2>? SignatureImpact => Signature switch
    {
        WeaponSignature.Cluster     => ScatterBomblets,
        WeaponSignature.Singularity => OpenVortex,
        WeaponSignature.Meteor      => CallMeteor,
        _                           => null,
    };

    private void ShapeSignatureShot(ref ProjectileSpec spec)
    {
        switch (Signature)
        {
            case WeaponSignature.Boneburst:
                spec.OnHit = m_OnHit ??= Boneburst;
                break;

            case WeaponSignature.Harpoon:
                spec.OnHit = m_OnHit ??= Harpoon;
                break;

            case WeaponSignature.Recall:
                spec.Boomerang = true;
                spec.Lifetime = 6f;
                // Turns back at 0.7 of the range: 10 becomes 7, but 3 becomes 2.5 and not 2.1.
                spec.MaxDistance = MathF.Max(2.5f, 0.7f * spec.MaxDistance);
                break;

            // Wide enough for a foe who has come inside the circle.
            case WeaponSignature.Orbit:
                spec.Pierce = 99;
                spec.Radius = MathF.Max(0.5f, spec.Radius);
                break;

            // It rolls out for less than half a second and then lies in wait.
            case WeaponSignature.Mine:
                spec.Spin = 0f;
                spec.Lifetime = 7f;
                spec.MaxDistance = 0f;
                // Braking at 2.4 times its speed stops it after 1 / 2.4, about 0.42 seconds. A
                // shot of speed 12 rolls some 2.5 units. This needs the final speed, so it must
                // come after every change to it.
                spec.Acceleration = -2.4f * spec.Speed;
                spec.Radius = MathF.Max(0.5f, spec.Radius);
                break;
        }
    }

    private void AfterSignatureShot(Projectile shot)
    {
        // Only shots that already return get ricochets, so the weapon must set Boomerang before
        // Launch.
        if (Signature == WeaponSignature.Ricochet && shot.Spec.Boomerang)
            shot.Ricochets = RicochetsOfBoomerang;
        if (Signature == WeaponSignature.Orbit)
            shot.Orbit(OrbitSeconds, AimAngle + 360f / ShotsInOrbit * (m_OrbitSlot++ % ShotsInOrbit));
    }

    /// <summary>Pulls what it hit to the hero, or the hero to a boss.</summary>
    private void Harpoon(Vector2 at, IDamageable target)
    {
        if (!Owner.Exists() || !target.Exists())
            return;

        CombatFx.Streak(HandPos, at, s_RopeColor, width: 0.18f, duration: 0.25f);
        if (!target.IsAlive)
            return;

        // Points from the hit to the hero's chest, the way a foe is pulled. For a boss it is
        // reversed, and the hero moves instead.
        var rope = Owner.Position + HeroBody.Chest - at;
        // Grows with the distance beyond the slack: 3.2 units give 13, and the cap of 40 is
        // reached at about 7.4. Within 1.2 units there is no pull.
        float pull = MathF.Min(StrongestPull, PullPerUnit * MathF.Max(0f, rope.Length - SlackOfRope));
        // Asked before IEnemy, so that a boss which is also an enemy is not dragged along.
        if (target.SceneObject.GetInParents<IBoss>().Exists())
        {
            LungeHero(-rope, 0.6f * pull);
            return;
        }

        // Under about 0.7 units the direction means little, so nothing is pushed.
        if (rope.LengthSquared > 0.5f)
        {
            var velocity = rope.Normalized * pull;
            if (target.SceneObject.GetInParents<IEnemy>().OrNone() is { } enemy)
                enemy.Push(velocity, PulledSeconds);
            else
                target.SceneObject.GetInParents<IKnockbackable>().OrNone()?.ApplyKnockback(velocity);
        }
        CombatAudio.Play("sfx.swing_heavy", at, volume: 0.55f, minInterval: 0.05f);
    }

    /// <summary>Whoever dies of the shot bursts into bones, and whoever dies of those does too.</summary>
    private void Boneburst(Vector2 at, IDamageable target)
    {
        // This runs at every hit, but only a hit that leaves the target dead goes on.
        if (CombatUtil.IsAlive(target) || !Owner.Exists() || ProjectileService.Instance.OrNone() is not { } service)
            return;

        float from = SharedRandom.Range(0f, 360f);
        for (int i = 0; i < Bones; i++)
        {
            var dir = Vector2.FromAngle(from + 360f * i / Bones);
            var bone = BuildSpec(at + 0.15f * dir, dir, new ShotPower { Damage = 0.55f, Speed = 0.9f, Scale = 0.7f });
            bone.MaxDistance = BoneRange;
            // Long enough to cover the bone's range with 0.1 seconds to spare: 0.5 seconds at
            // speed 9.
            bone.Lifetime = BoneRange / MathF.Max(1f, bone.Speed) + 0.1f;
            bone.Pierce = bone.Bounce = 0;
            bone.Homing = 0f;
            // The bones carry the same hook, which is what lets the burst spread from kill to
            // kill.
            bone.OnHit = m_OnHit;
            // Otherwise every bone would set off the weapon's end effects as well.
            bone.OnExpire = null;

            // Fired past Launch, so the signature does not shape the bones again, and they neither
            // split nor chain.
            var shot = service.FireEx(bone, split: 0, chain: 0);
            shot.IsShard = true;
            // The bones start inside the dead target, so it is entered as already hit.
            shot.HitList.Add(target);
        }

        CombatFx.Pop(at, s_BoneColor.WithAlpha(0.8f), fromSize: 0.2f, toSize: 0.9f, duration: 0.12f);
        CombatFx.Sparks(at, s_BoneColor, count: 8, speed: 3.4f, duration: 0.3f);
        CombatAudio.Play("sfx.shield_break", at, volume: 0.4f, minInterval: 0.1f);
    }

    /// <summary>
    /// A blast has no single direction, so the hit carries none. The many small ones do not stop
    /// time.
    /// </summary>
    private void ScatterBomblets(Vector2 at) =>
        SignatureBlasts.Cluster(at, MakeHit(DamageFlags.NoHitStop, Vector2.Zero, 0.45f, knockbackMultiplier: 0.8f), Glow);

    private void OpenVortex(Vector2 at) =>
        SignatureBlasts.Singularity(at, MakeHit(DamageFlags.None, Vector2.Zero, 1.6f, knockbackMultiplier: 1.4f), Glow);

    private void CallMeteor(Vector2 at) => SignatureBlasts.Meteor(
        at, MakeHit(DamageFlags.None, Vector2.Zero, 1.5f, knockbackMultiplier: 1.6f), MakeGroundHit(0.12f), Glow);
}
