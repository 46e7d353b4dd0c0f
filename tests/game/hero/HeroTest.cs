using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Player;

namespace Veyldrift.Tests;

/// <summary>A real hero in a run, steered by <see cref="Intent"/>, among fakes of the services that answer it.</summary>
public abstract class HeroTest : ContentTest
{
    protected HeroTest()
    {
        Fake.Register<IInputService>().Does("Intent", _ => Intent);
        Hero = Spawn(Run);
    }

    protected PlayerFactory Factory { get; } = new();

    protected RunState Run { get; } = new();

    protected PlayerController Hero { get; set; }

    protected PlayerIntent Intent { get; set; }

    protected static DamageInfo Blow(float amount) => DamageInfo.Simple(amount, Team.Enemy);

    protected static SceneObject AddWall(Vector2 center, Vector2 size) =>
        AddSolid<BoxCollider>(Layers.Walls, center, box => box.Size = size);

    protected static SceneObject AddSolid<T>(int layer, Vector2 at, Action<T>? shape = null) where T : Collider, new()
    {
        var solid = new SceneObject("Solid", null, at) { Layer = layer };
        shape?.Invoke(solid.Add<T>());
        return solid;
    }

    protected PlayerController Spawn(RunState? run, string classId = "knight") =>
        (PlayerController)Factory.Spawn(classId, Vector2.Zero, run);

    /// <summary>From here on the hero hears the simulated devices, and no longer <see cref="Intent"/>.</summary>
    protected void UseRealInput()
    {
        GameServices.Register<IInputService>(new SceneObject("Input").Add<InputService>());
        Hero = Spawn(Run);
    }

    /// <summary>The wish of a single frame, as a pressed button gives it.</summary>
    protected void Press(PlayerIntent intent)
    {
        var held = Intent;
        Intent = intent;
        Step();
        Intent = held;
    }
}
