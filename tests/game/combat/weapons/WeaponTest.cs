using Veyldrift.Combat;
using Veyldrift.CombatSystems;
using Veyldrift.Contracts;
using Veyldrift.Data;

namespace Veyldrift.Tests;

/// <summary>A test with a hero at the origin who holds one weapon, aims to the right and has energy to spare.</summary>
public abstract class WeaponTest : ShotTest
{
    private const float FrameSeconds = 1f / 60f;

    private readonly Transform m_Hand;
    private IWeaponController m_Weapon = null!;

    protected WeaponTest()
    {
        new SceneObject("[AreaDamage]").Add<AreaDamageService>();
        GameServices.Register<IAreaDamage>(Scene.Find<AreaDamageService>()!);
        Hero = FakeHero.SpawnHost();
        Hero.Energy = Hero.MaxEnergy = 1000f;
        m_Hand = new SceneObject("Hand", Hero.SceneObject).Transform;
        Held = new SceneObject("Weapon", m_Hand.SceneObject).Add<SpriteRenderer>();
    }

    protected FakeHero Hero { get; }

    protected SpriteRenderer Held { get; }

    protected Vector2 Aim { get; set; } = Vector2.Right;

    /// <summary>Puts the weapon into the hand and waits until it can be used.</summary>
    protected IWeaponController Equip(WeaponDef weapon)
    {
        m_Weapon = new WeaponFactory().Create(weapon, Hero, m_Hand, Held)!;
        m_Weapon.OnEquip();
        Wait(0.2f);
        return m_Weapon;
    }

    protected void Hold(float seconds) => Use(seconds, held: true);

    protected void Wait(float seconds) => Use(seconds, held: false);

    /// <summary>Presses the button for a single frame.</summary>
    protected void Tap() => Tick(held: false, pressed: true);

    private void Use(float seconds, bool held)
    {
        for (int frame = Maths.RoundToInt(seconds / FrameSeconds); frame > 0; frame--)
            Tick(held, pressed: false);
    }

    private void Tick(bool held, bool pressed)
    {
        m_Weapon.Tick(held, pressed, Aim, FrameSeconds);
        Step();
    }
}
