/*
 * Fires at once when asked, and adds what the signature owes afterwards. Fire pays for the attack
 * with the cooldown and may leave burst shots or an echo pending, which OnTick sends later without
 * further energy or cooldown. All of them go through Shoot, which launches the fan and gives the
 * feedback. Unequipping drops whatever is still pending.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;

namespace Veyldrift.CombatSystems;

/// <summary>Staves, guns, crossbows and thrown blades: a shot, or a fan of them, at every pull.</summary>
public sealed class ShootWeapon(WeaponDef def, IPlayer owner, Transform? pivot, SpriteRenderer? renderer)
    : ProjectileWeapon(def, owner, pivot, renderer)
{
    private const float SpinUpSeconds = 1.6f;
    private const float SpinDownPerSecond = 1.5f;

    private const int ShotsAfterTheFirst = 2;
    private const float BurstGapSeconds = 0.07f;
    private const float BurstIntervalFactor = 1.6f;
    private const float BurstDamage = 0.62f;

    private const int ShotsToEcho = 4;
    private const float EchoSeconds = 0.18f;

    private const int ShotsOfAVolley = 4;

    /// <summary>How fast the barrels turn, from 0 to 1.</summary>
    private float m_Spin;

    private int m_BurstLeft;
    private Interval m_BurstGap = new(BurstGapSeconds);

    private int m_Shots;
    private Countdown m_Echo;
    private Vector2 m_EchoDir;

    protected override void OnTick(bool held, bool pressed, bool wantsFire, float dt)
    {
        // The barrels follow the held button and not the shots, so they keep turning during the
        // cooldown. They need 1.6 seconds to full speed and about 0.67 to stop.
        if (Signature == WeaponSignature.SpinUp)
            m_Spin = Maths.Clamp01(m_Spin + (held ? dt / SpinUpSeconds : -SpinDownPerSecond * dt));

        // The gap runs only while shots are left. These follow the present aim, whereas the echo
        // keeps the direction of its attack.
        if (m_BurstLeft > 0 && m_BurstGap.Tick(dt) && OwnerAlive)
        {
            m_BurstLeft--;
            Shoot(Aim, BurstDamage, intensity: 0.8f);
        }

        if (m_Echo.Tick(dt) && OwnerAlive)
            Shoot(m_EchoDir, damage: 1f, intensity: 0.7f);

        // A new attack waits for the burst to end, even if the cooldown is over sooner.
        if (wantsFire && Ready && m_BurstLeft == 0 && TryPayEnergy())
            Fire();
    }

    protected override void OnUnequipped()
    {
        m_Spin = 0f;
        m_BurstLeft = 0;
        m_Echo.Stop();
    }

    private void Fire()
    {
        ConsumeBuffer();
        bool isBurst = Signature == WeaponSignature.Burst;
        // From 0.8 at rest to 1.45 at full spin: an interval of 1 second shrinks from 1.25 to
        // about 0.69.
        float pace = Signature == WeaponSignature.SpinUp ? 0.8f + 0.65f * m_Spin : 1f;
        // A burst deals 3 times 0.62, or 1.86, but takes 1.6 intervals, so it gains about 16
        // percent over single shots.
        BeginCooldown((isBurst ? BurstIntervalFactor : 1f) * Interval / pace);

        bool isDrawCut = TakeDrawCut();
        Shoot(Aim, (isDrawCut ? DrawCutDamage : 1f) * (isBurst ? BurstDamage : 1f), intensity: 1f, isDrawCut);
        if (isBurst)
        {
            m_BurstLeft = ShotsAfterTheFirst;
            m_BurstGap.DueIn(BurstGapSeconds);
        }
        // Every fourth attack echoes. The count is kept when the weapon is put away.
        if (Signature == WeaponSignature.Echo && ++m_Shots % ShotsToEcho == 0)
        {
            m_EchoDir = Aim;
            m_Echo.Start(EchoSeconds);
        }
    }

    private void Shoot(Vector2 dir, float damage, float intensity, bool crits = false)
    {
        var muzzle = MuzzlePos(dir);
        int count = ProjectileCount;
        // A fan is left exact, since its shots already spread. Guns stray up to 2.5 degrees either
        // way, a lone shot of another weapon 0.8.
        float jitter = WeaponFeedback.IsGun(Def) ? 2.5f : count == 1 ? 0.8f : 0f;
        FireFan(
            muzzle, dir.Angle, FanCount, SpreadFor(FanCount), new ShotPower { Damage = damage, Crits = crits }, jitter, ExtraCount);
        // Four shots lift a normal attack to 1.3, just enough for ShotFeedback to add the
        // element's sound.
        ShotFeedback(muzzle, dir, (count >= ShotsOfAVolley ? 1.3f : 1f) * intensity);
    }
}
