/*
 * Checks that aiming at the middle of a boss's picture hits his body, with the mouse and with a
 * gamepad stick, for every boss in the content. Each test starts a fight at the origin, measures
 * the picture and the collider, feeds simulated input and steps the game so that the aim is worked
 * out. It then adds a lesser target and expects the aim to go there instead.
 */
using Veyldrift.CombatSystems;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Gfx;
using Veyldrift.Player;

namespace Veyldrift.Tests;

/// <summary>Each is drawn far higher than the circle in which he can be hit.</summary>
public sealed class PointedLordTests : BossTest
{
    private const float PixelsPerUnit = 30f;

    private readonly InputService m_Input;

    public PointedLordTests()
    {
        // Size is half the height of the view, so this makes one world unit exactly 30 pixels, as
        // PointAt assumes.
        new SceneObject("Camera").Add<Camera>().Size = Screen.Height / PixelsPerUnit / 2f;
        m_Input = new SceneObject("InputService").Add<InputService>();
    }

    public static TheoryData<string> Lords => [.. ContentDB.Bosses.All.Select(static boss => boss.Id)];

    [Theory, MemberData(nameof(Lords))]
    public void WhoeverPointsAtHisMiddleAimsAtHim(string id)
    {
        var lord = Fight(ContentDB.Bosses[id]);
        var body = lord.SceneObject.Get<Collider>()!.Bounds;
        var drawn = BodyBox.Of(BodyBox.FindPicture(lord.SceneObject)!);
        // The raw point may lie above the collider; the aim point must have been drawn into it.
        Assert.True(body.Contains(PointAt(drawn.Center)));

        // A lesser foe at that very place is meant itself.
        ExtraAimTargets.All.Add(new SceneObject("Minion", null, drawn.Center - HeroBody.Middle).Transform);
        Assert.True(Vector2.Distance(drawn.Center, PointAt(drawn.Center)) < 0.05f);
    }

    /// <summary>By gamepad, from beside him.</summary>
    [Theory, MemberData(nameof(Lords))]
    public void AStickThatPointsAtHisMiddleAimsAtHim(string id)
    {
        var lord = Fight(ContentDB.Bosses[id]);
        var middle = lord.SceneObject.Get<Collider>()!.Bounds.Center;
        float chest = BodyBox.Of(BodyBox.FindPicture(lord.SceneObject)!).Center.Y;
        GameServices.Register<IInputService>(m_Input);
        // Spawned with his chest level with the middle of the picture, so a stick held straight
        // right points at it from 3 units away.
        var hero = (PlayerController)new PlayerFactory().Spawn("ranger", new Vector2(-3f, chest) - HeroBody.Chest, new RunState());
        SimulatedInput.SetStick(SimulatedInput.PlugPad(), PadStick.Right, Vector2.Right);
        Step(2);
        Assert.InRange(CombatUtil.AngleBetween(hero.AimDirection, middle - hero.HandPosition), 0f, 5f);

        // A lesser foe before him is meant itself.
        ExtraAimTargets.All.Add(new SceneObject("Minion", null, new Vector2(-1.5f, chest) - HeroBody.Middle).Transform);
        Step();
        Assert.InRange(CombatUtil.AngleBetween(hero.AimDirection, Vector2.Right), 0f, 10f);
    }

    private Vector2 PointAt(Vector2 point)
    {
        // Works only while the camera looks at the origin, which is then the middle of the screen.
        // The step lets the input service read the new mouse position before the aim point is
        // taken.
        SimulatedInput.MoveMouse(new Vector2(Screen.Width, Screen.Height) / 2f + PixelsPerUnit * point);
        Step();
        return m_Input.Intent.AimPoint;
    }
}
