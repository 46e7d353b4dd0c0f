/*
 * Runs the draw, hold and release cycle of a charged weapon. OnTick starts a draw once energy is
 * paid, then adds time while fire is held or shoots when it is not, and finally lets ShowCharge
 * redraw the glow. m_IsDrawn is the state that all of this hangs on, and Charge01 is 0 without it.
 * Release turns the charge into damage, speed and size, and a full charge also unlocks what the
 * signature adds.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Data;

namespace Veyldrift.CombatSystems;

/// <summary>Bows and the like are drawn as long as fire is held and shoot when it is let go, the harder the longer.</summary>
public sealed partial class ChargeWeapon(WeaponDef def, IPlayer owner, Transform? pivot, SpriteRenderer? renderer)
    : ProjectileWeapon(def, owner, pivot, renderer)
{
    private const float UsualChargeSeconds = 0.8f;
    private const float ShortestChargeSeconds = 0.15f;
    private const float LongestChargeSeconds = 4f;
    private const float SlowestCharge = 0.2f;
    private const float RestSeconds = 0.12f;
    private const float FullDamage = 2.5f;

    private const int ShotsOfVolley = 2;
    private const int ShotsOfNova = 12;

    private bool m_IsDrawn;
    private float m_Held;
    /// <summary>
    /// Fixed when the draw begins, so a change of fire rate halfway does not make the charge jump.
    /// ChargeSeconds keeps it at 0.15 or more, so Charge01 can divide by it.
    /// </summary>
    private float m_Total;

    public override float Charge01 => m_IsDrawn ? Maths.Clamp01(m_Held / m_Total) : 0f;

    private float ChargeSeconds
    {
        get
        {
            float seconds = Def.ChargeTime > 0.05f ? Def.ChargeTime : UsualChargeSeconds;
            // Fire rate shortens the draw: 0.8 seconds at double rate become 0.4. The floor of 0.2
            // keeps a very slow rate from dividing by almost nothing.
            float haste = MathF.Max(SlowestCharge, DamageCalc.FireRate(Def, Owner) / DamageCalc.BaseFireRate(Def));
            return Maths.Clamp(seconds / haste, ShortestChargeSeconds, LongestChargeSeconds);
        }
    }

    /// <summary>A quick press draws and shoots within one tick.</summary>
    protected override void OnTick(bool held, bool pressed, bool wantsFire, float dt)
    {
        // Death or a lock drops the draw without a shot, and the energy paid for it is not given
        // back.
        if (!OwnerAlive || OwnerLocked)
            m_IsDrawn = false;
        else if (!m_IsDrawn && dt > 0f && wantsFire && Ready && TryPayEnergy())
            Draw();

        // With no time passing, nothing is charged or released, so a draw outlasts a pause even if
        // fire is let go meanwhile.
        if (m_IsDrawn && dt > 0f)
        {
            if (held)
                Charge(dt);
            else
                Release(Charge01);
        }
        ShowCharge();
    }

    protected override void OnUnequipped()
    {
        m_IsDrawn = false;
        ShowCharge();
    }

    private void Draw()
    {
        ConsumeBuffer();
        m_IsDrawn = true;
        m_Held = 0f;
        m_Total = ChargeSeconds;
    }

    private void Charge(float dt)
    {
        bool wasFull = Charge01 >= 1f;
        m_Held += dt;
        // Goes on only in the tick that crosses into full charge, so the signal comes once per
        // draw.
        if (wasFull || Charge01 < 1f)
            return;

        var muzzle = MuzzlePos(Aim);
        CombatAudio.Play("sfx.energy", muzzle, volume: 0.8f, minInterval: 0.1f);
        CombatFx.Pop(muzzle, Color.White, fromSize: 0.2f, toSize: 0.9f, duration: 0.14f);
        CombatFx.Sparks(muzzle, Glow, count: 6, speed: 2.5f, duration: 0.3f);
    }

    private void Release(float charge)
    {
        // The charge comes in as an argument because Charge01 falls to 0 from here on.
        m_IsDrawn = false;
        BeginCooldown(MathF.Max(RestSeconds, Interval / 2f));

        bool isFull = charge >= 1f;
        var muzzle = MuzzlePos(Aim);
        // Runs from 0.7 to 1.8. ShotFeedback adds the element's sound from 1.3, which is a charge
        // of about 0.55.
        float intensity = 0.7f + 1.1f * charge;
        // A full rail replaces the fan altogether, so extra shots have no part in it.
        if (isFull && Signature == WeaponSignature.Railgun)
        {
            FireRail(muzzle);
            ShotFeedback(muzzle, Aim, intensity: 2f);
            Cue.Shake(0.32f);
            return;
        }

        int count = FanCount;
        float spread = SpreadFor(count);
        // Damage grows with the square of the charge: 0.45 for a mere tap, about 0.84 at half,
        // close to 2 just before full, then a leap to 2.5.
        var power = new ShotPower
        {
            Damage = isFull ? FullDamage : 0.45f + 1.55f * charge * charge,
            Speed = 0.75f + 0.6f * charge,
            Scale = 0.85f + 0.65f * charge,
            Pierce = isFull ? 1 : 0,
            StopsTime = isFull,
        };
        // A fan of one becomes three shots at 1.5 damage each, 4.5 together instead of 2.5. The
        // spread is at least 18 degrees, even if the weapon's own is narrower.
        if (isFull && Signature == WeaponSignature.Volley)
        {
            count += ShotsOfVolley;
            spread = MathF.Max(18f, SpreadFor(count));
            power = power with { Damage = 0.6f * power.Damage };
        }

        FireFan(muzzle, AimAngle, count, spread, power, extra: ExtraCount);
        if (isFull && Signature == WeaponSignature.Nova)
            FireNova(power.Damage);
        ShotFeedback(muzzle, Aim, intensity);
        if (isFull)
        {
            Cue.Shake(0.12f);
            CombatFx.Streak(muzzle, muzzle + 1.4f * Aim, Glow, width: 0.25f, duration: 0.1f);
        }
    }

    /// <summary>A ring of shots around the large one.</summary>
    private void FireNova(float damage)
    {
        var power = new ShotPower { Damage = 0.55f * damage, Speed = 0.85f, Pierce = 1 };
        // Twelve shots have eleven gaps, so 330 degrees put them 30 apart and close the ring
        // evenly. With 360 the gaps would not match.
        FireFan(HandPos, AimAngle, ShotsOfNova, spread: 330f, power);
        Cue.Shake(0.2f);
    }

    /// <summary>Hits all on a line to the first wall, at once.</summary>
    private void FireRail(Vector2 muzzle)
    {
        if (!Owner.Exists())
            return;

        var end = CombatUtil.ClampToWalls(muzzle, muzzle + Aim * ProjectileRange(14f), skin: 0.1f);
        // Keeps the box at least half a unit long when the muzzle is right at a wall.
        float length = MathF.Max(0.5f, Vector2.Distance(muzzle, end));
        using var targets = Borrowed<MeleeHits.Hit>.CopyOf(MeleeHits.Box(muzzle, Aim, length, 0.7f * AreaScale, Team.Player, OwnerObject));
        foreach (var (target, point, _) in targets.Items)
        {
            var hit = MakeHit(DamageFlags.Projectile, Aim, 1.15f * FullDamage, knockbackMultiplier: 1.5f);
            HitApplier.Apply(hit, target, applyTargetMultipliers: true, point, Def.HitFxKey);
        }

        CombatFx.Streak(muzzle, end, Glow, width: 0.55f, duration: 0.32f);
        CombatFx.Streak(muzzle, end, Color.White, width: 0.16f, duration: 0.24f);
        Cue.LightFlash(end, Glow, intensity: 2.6f, radius: 4.5f, seconds: 0.22f);
        Cue.Fx(Def.HitFxKey, end, scale: 1.3f, tint: Glow);
    }
}
