using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Stats;

namespace Veyldrift.Player;

// The online guest's hero on the guest's own device: it answers the stick at once, and the host has the last word. Times are real.
public sealed partial class PlayerController
{
    private const float DriveSeconds = 0.6f;
    private const float FastestDrive = 30f;
    private const float PullToDrive = 14f;
    private const float FurthestFromDrive = 4f;
    private const float UnnoticedRelocation = 0.02f;
    private const float SlowestLead = 2f;

    // How far the guest's energy may run below and above the host's before the host corrects it.
    private const float EnergyAboveHost = 3f;
    private const float EnergyBelowHost = 12f;

    private float m_HostSpeed;
    private float m_HostTraction = 1f;
    private float m_HostMaxEnergy;
    private float m_HostLight = 1f;
    private bool m_HostLocked;
    private bool m_HostDown;
    private bool m_HostPaused;
    private bool m_IsDriven;
    private Vector2 m_DriveTarget;
    private double m_DriveTime;

    /// <summary>The guest's own hero, walked here and owned by the host.</summary>
    public bool GuestOwn { get; private set; }

    /// <summary>The host keeps the guest's hero from acting.</summary>
    public bool HostHolds => GuestOwn && (m_HostLocked || m_HostDown || m_IsDriven || m_HostPaused);

    /// <summary>How far the hero's light reaches, 1 for as far as usual. The guest is told by the host.</summary>
    public float LightReach
    {
        get => GuestOwn ? m_HostLight : 1f + Stats.Get(StatType.LightRadius);
        set => m_HostLight = value;
    }

    public void MakeGuestOwn()
    {
        GuestOwn = true;
        Health.SetMirrored(Health.Current, Health.Max, Health.Shield, Health.MaxShield);
        m_Skill.SetMirrored(m_Skill.Equipped, cooldown01: 0f, remaining: 0f);
    }

    public void HostVitals(float health, float maxHealth, float shield, float maxShield, float energy, float maxEnergy, bool down)
    {
        if (!GuestOwn)
            return;

        Health.SetMirrored(health, maxHealth, shield, maxShield);
        if (down != m_HostDown)
            ShowDown(down);
        m_HostDown = down;

        m_HostMaxEnergy = maxEnergy;
        if (Energy - energy > EnergyAboveHost || energy - Energy > EnergyBelowHost)
            SetEnergy(energy);
    }

    /// <summary>The host has seen a blow land.</summary>
    public void HostWound(Wound wound)
    {
        if (!GuestOwn)
            return;

        if (wound.Kind != WoundKind.Fatal)
            m_Visuals.OnHit();
        if (wound.Kind is WoundKind.Blow or WoundKind.Held)
            m_Visuals.Blink(BlinkSecondsAfterHit);
        PlayerServices.Tell(PlayerServices.Fx, (this, wound), static (fx, it) => fx.ShowWound(it.Item1, it.wound), "fx.ShowWound");
    }

    public void HostMotion(float moveSpeed, float traction, bool locked)
    {
        m_HostSpeed = moveSpeed;
        m_HostTraction = Maths.Clamp(traction, 0.05f, 4f);
        m_HostLocked = locked;
    }

    public void HostSkill(SkillDef? skill, float cooldown01, float remaining) => m_Skill.SetMirrored(skill, cooldown01, remaining);

    public void HostWeapons(WeaponDef? first, WeaponDef? second, int activeSlot) => m_Weapons.Replace(first, second, activeSlot);

    /// <summary>The host puts the hero somewhere else.</summary>
    public void HostRelocate(Vector2 position, uint epoch)
    {
        var behind = Position - position;
        bool isOnTheWay = m_IsDriven && Velocity.Length > SlowestLead && behind.Length < FurthestFromDrive;
        Epoch = epoch;
        EndDrive();
        if (behind.Length <= UnnoticedRelocation)
            return;

        Teleport(position);
        if (isOnTheWay)
            m_Visuals.CatchUpFrom(behind);
    }

    /// <summary>The host leads the hero, for as long as it keeps saying so.</summary>
    /// <param name="size">How large the hero looks; less than 1 while it falls into a pit.</param>
    public void HostDrive(Vector2 position, float size = 1f)
    {
        m_IsDriven = true;
        VisualRoot.Transform.LocalScale = size * Vector2.One;
        m_DriveTarget = position;
        m_DriveTime = Clock.PreciseRealTime;
    }

    public void HostPause(bool paused) => m_HostPaused = paused;

    private void FollowDrive()
    {
        if (Clock.PreciseRealTime - m_DriveTime > DriveSeconds)
        {
            EndDrive();
            return;
        }

        m_Walk = Vector2.Zero;
        var gap = m_DriveTarget - Position;
        if (gap.Length > FurthestFromDrive)
        {
            Transform.Position = m_DriveTarget;
            m_Body.Velocity = Vector2.Zero;
        }
        else
        {
            m_Body.Velocity = (PullToDrive * gap).Limited(FastestDrive);
        }
    }

    private void EndDrive()
    {
        m_IsDriven = false;
        VisualRoot.Transform.LocalScale = Vector2.One;
    }

    private void ShowDown(bool down)
    {
        if (down)
        {
            Halt();
            m_Visuals.PlayDeath(stays: true, blood: false);
            return;
        }

        m_Visuals.ResetAfterDeath();
        m_Visuals.PlayRevive();
        m_Visuals.Blink(SafeSecondsAfterRevive);
    }
}
