using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Player;
using Veyldrift.Tests;

namespace Veyldrift.Gallery;

/// <summary>Plays a real hero, who stands still, aims where it is told and holds the fire button down; a full charge is let go.</summary>
internal sealed class Trainee : Component
{
    private Vector2 m_Place;
    private IPlayer m_Hero = null!;

    public Vector2 Aim { get; set; } = Vector2.Right;

    private PlayerIntent Intent => new() { Aim = Aim, AimActive = true, Fire = m_Hero.OrNone()?.Weapons.Charge01 < 1f };

    public static Trainee Enter(Vector2 place, string classId, WeaponDef weapon)
    {
        var trainee = new SceneObject("Trainee").Add<Trainee>();
        Fake.Register<IInputService>().Does(nameof(IInputService.Intent), _ => trainee.Intent);
        trainee.m_Place = place;
        trainee.m_Hero = new PlayerFactory().Spawn(classId, place, new RunState());
        trainee.TakeAnew(weapon);
        return trainee;
    }

    /// <summary>Begins from rest, with the weapon as if it had never been used.</summary>
    public void TakeAnew(WeaponDef weapon)
    {
        m_Hero.Teleport(m_Place);
        m_Hero.Weapons.SetSlot(m_Hero.Weapons.ActiveSlot, weapon);
    }

    protected override void OnTick(float deltaTime) => m_Hero.AddEnergy(m_Hero.MaxEnergy);
}
