using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Player;
using Veyldrift.Tests;

namespace Veyldrift.Gallery;

/// <summary>Stands still, aims where it is told and holds the fire button down, or lets go of a full charge.</summary>
internal sealed class Trainee : Component
{
    private FakeHero m_Hero = null!;
    private PlayerVisuals m_Visuals = null!;

    public WeaponHolder Weapons { get; private set; } = null!;

    public Vector2 Aim { get; set; } = Vector2.Right;

    public void Take(WeaponDef weapon, string spriteSet)
    {
        m_Hero = SceneObject.Add<FakeHero>();
        PlayerRef.Current = m_Hero;
        m_Visuals = new PlayerVisuals(SceneObject);
        m_Visuals.SetSkin(spriteSet);
        Weapons = new WeaponHolder(m_Hero, m_Visuals);
        Weapons.Initialize(weapon, null, activeSlot: 0);
    }

    protected override void OnTick(float deltaTime)
    {
        m_Hero.Energy = m_Hero.MaxEnergy = 100f;
        m_Hero.AimDirection = Aim;
        m_Visuals.PoseWeapon(Aim, deltaTime);
        Weapons.Tick(fireHeld: Weapons.Charge01 < 1f, firePressed: false, Aim, deltaTime);
    }

    protected override void OnLateTick(float deltaTime) =>
        m_Visuals.LateTick(new VisualFrame { LookDirection = Aim, MoveSpeed = 4f, LightRadiusMultiplier = 1f }, deltaTime);
}
