using Veyldrift.Data;
using Veyldrift.Player;

namespace Veyldrift.Gallery;

/// <summary>A hero that is only looked at: it shows what it is told, and cannot be played.</summary>
internal sealed class ShownHero : Component
{
    private const float WalkingSpeed = 4.9f;

    public PlayerVisuals Visuals { get; private set; } = null!;

    public Vector2 Aim { get; set; } = Vector2.Right;

    /// <summary>It walks on the spot, and only a dash carries it away.</summary>
    public Vector2 Velocity { get; set; }

    public bool Dashing { get; set; }

    public static ShownHero Put(Vector2 feet, string spriteSet = "hero.knight_m", string weapon = "w_regular_sword", Outfit? outfit = null)
    {
        var hero = new SceneObject("hero", null, feet).Add<ShownHero>();
        hero.Visuals.SetSkin(spriteSet);
        hero.Visuals.SetWeapon(ContentDB.Weapons.Get(weapon));
        if (outfit is not null)
            hero.Visuals.SetGearLook(outfit.On("knight"));
        return hero;
    }

    protected override void OnCreated() => Visuals = new PlayerVisuals(SceneObject);

    protected override void OnTick(float deltaTime)
    {
        if (Dashing)
            Transform.Position += Velocity * deltaTime;
        Visuals.PoseWeapon(Aim, deltaTime);
    }

    protected override void OnLateTick(float deltaTime) =>
        Visuals.LateTick(new VisualFrame(Velocity, WalkingSpeed, Aim, Dashing, LightRadiusMultiplier: 1f), deltaTime);
}
