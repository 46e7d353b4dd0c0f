/*
 * Throws one or more returning shots per attack and follows the first of them until it ends.
 * OnTick either watches that shot or starts a new throw, so while it exists no other can begin.
 * Throw stores the shot together with its serial, and Catch or Recall lets go of both the shot and
 * the empty hand. Shots beside the first are not followed and may still be in flight when the hand
 * fills again.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Gfx;

namespace Veyldrift.CombatSystems;

/// <summary>Flies out and comes back; until it is caught the hand is empty and cannot throw again.</summary>
public sealed class BoomerangWeapon(WeaponDef def, IPlayer owner, Transform? pivot, SpriteRenderer? renderer)
    : ProjectileWeapon(def, owner, pivot, renderer)
{
    private const float LongestFlightSeconds = 6f;
    private const float UsualRange = 6f;
    private const float ShortestRange = 3f;
    private const float SlowestThrow = 8f;
    private const float SmallestRadius = 0.3f;
    private const float SpinPerSecond = -900f;
    private const string UsualSprite = "proj.throwing_axe";

    private Projectile? m_Thrown;
    /// <summary>
    /// The serial of the followed shot. When the object no longer carries that shot, IsSameShot
    /// fails and OnTick takes it as caught.
    /// </summary>
    private int m_Serial;
    private float m_FlightSeconds;
    /// <summary>
    /// True only while the held sprite is hidden for the flight. If another sprite flies, it stays
    /// false although the shot is out.
    /// </summary>
    private bool m_IsHandEmpty;

    /// <summary>It flies as it lies in the hand, and so it must not be seen there meanwhile.</summary>
    private bool FliesItself => string.IsNullOrEmpty(Def.ProjectileKey) && Art.HasSprite(Def.SpriteKey);

    protected override void OnTick(bool held, bool pressed, bool wantsFire, float dt)
    {
        if (m_Thrown.Exists())
        {
            m_FlightSeconds += dt;
            if (!m_Thrown.IsSameShot(m_Serial))
                Catch();
            else if (m_FlightSeconds > LongestFlightSeconds)
                Recall();
            else if (m_IsHandEmpty)
                ShowInHand(false); // The hero shows the weapon again when it rises from death.
        }
        else if (wantsFire && Ready && TryPayEnergy())
        {
            Throw();
        }
    }

    protected override void OnUnequipped()
    {
        // The shot is not despawned here, only no longer followed.
        m_Thrown = null;
        FillHand();
    }

    private void Throw()
    {
        ConsumeBuffer();
        BeginCooldown(Interval);
        var muzzle = MuzzlePos(Aim);
        int count = ProjectileCount;
        for (int i = 0; i < count; i++)
        {
            // LaneOf is used directly because FireFan returns no shot to follow and would leave no
            // room to change the spec.
            var (from, angle) = LaneOf(i, muzzle, AimAngle, FanCount, SpreadFor(FanCount));
            var spec = BuildSpec(from, Vector2.FromAngle(angle), new ShotPower());
            spec.Speed = MathF.Max(SlowestThrow, spec.Speed);
            spec.Boomerang = true;
            spec.Lifetime = LongestFlightSeconds;
            // A range of 1.5 counts as unset and gives 6, 2.5 is raised to 3, and 8 stays 8.
            // Launch may still change it for the signature.
            spec.MaxDistance = Def.Range < 2f ? UsualRange : MathF.Max(ShortestRange, Def.Range);
            spec.Radius = MathF.Max(SmallestRadius, spec.Radius);
            spec.Spin = SpinPerSecond * FacingSign;
            spec.EmitLight |= Def.Element != Element.Physical;
            if (string.IsNullOrEmpty(Def.ProjectileKey))
                spec.SpriteKey = FliesItself ? Def.SpriteKey : UsualSprite;

            var shot = Launch(spec);
            if (i == 0)
                m_Thrown = shot;
        }
        if (!m_Thrown.Exists())
            return;

        m_Serial = m_Thrown.Serial;
        m_FlightSeconds = 0f;
        m_IsHandEmpty = FliesItself;
        if (m_IsHandEmpty)
            ShowInHand(false);
        CombatAudio.Play(WeaponFeedback.AttackSfx(Def), muzzle, volume: 0.9f, minInterval: 0.03f);
        PublishFired(Aim);
    }

    private void Recall()
    {
        m_Thrown!.Despawn();
        Catch();
    }

    private void Catch()
    {
        m_Thrown = null;
        if (!OwnerAlive)
        {
            // The flag is dropped without showing the weapon, so that a later FillHand does not
            // put it into a dead hero's hand.
            m_IsHandEmpty = false;
            return;
        }

        FillHand();
        CombatFx.Pop(HandPos, Glow, fromSize: 0.15f, toSize: 0.6f, duration: 0.1f);
        CombatAudio.Play("sfx.swing", HandPos, volume: 0.45f, minInterval: 0.05f);
        SetWeaponScale(1f);
    }

    private void FillHand()
    {
        if (m_IsHandEmpty)
            ShowInHand(true);
        m_IsHandEmpty = false;
    }

    private void ShowInHand(bool shown)
    {
        if (Held.Exists())
            Held.Enabled = shown;
    }
}
