/*
 * Checks which foe AimAssist picks and how it bends an aim, and how TargetReticle marks the pick.
 * Foe puts a bare transform into the shared list ExtraAimTargets.All, and Aim asks ResolveAuto
 * from the origin. ResolveManual is tried with the player's own aim instead. The assist remembers
 * its target between calls, so the order and the seconds of the calls decide the outcome.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Player;

namespace Veyldrift.Tests;

/// <summary>The hero's hand is at the origin. Foes are named after where their aim point lies.</summary>
public sealed class AimAssistTests : GameTest
{
    /// <summary>
    /// A foe's aim point lies this far above its position. MoveTo subtracts it, so that the tests
    /// can name the aim point itself.
    /// </summary>
    private static readonly float AimHeight = CombatSystems.CombatUtil.FeetToBody.Y;

    private readonly AimAssist m_Assist = new();

    [Fact]
    public void ItKeepsToAFoeUntilOneIsClearlyBetter()
    {
        var held = Foe(6f, 0f);
        // The tuple is evaluated from left to right, so Aim has set the direction before it is
        // read.
        Assert.Equal((true, Vector2.Right), (Aim(out var direction), direction));

        // At 4.1 against 6 units the new foe is not enough better, however long it waits. At 3.7
        // it is, but it must stay so for more than 0.05 s before the target changes.
        var nearer = Foe(0f, 4.1f);
        Aim(out _, seconds: 0.2f);
        Assert.Equal(held, m_Assist.Target);

        MoveTo(nearer, 0f, 3.7f);
        Aim(out _, seconds: 0.05f);
        Assert.Equal(held, m_Assist.Target);
        Aim(out _, seconds: 0.2f);
        Assert.Equal(nearer, m_Assist.Target);
    }

    /// <summary>
    /// Nine units still count as within reach. A foe almost on top of the hand, at 0.015, does not
    /// count.
    /// </summary>
    [Theory]
    [InlineData(9f, true)]
    [InlineData(9.01f, false)]
    [InlineData(0.015f, false)]
    public void OnlyFoesWithinReachAreFound(float distance, bool found)
    {
        Foe(distance, 0f);
        Assert.Equal(found, Aim(out _));
    }

    [Fact]
    public void AHeldFoeMayGoALittleFurtherThanANewOne()
    {
        var foe = Foe(8f, 0f);
        Aim(out _);
        // A held foe is kept at 10.3 units, well past the 9 at which a new one is found, and is
        // lost at 10.4.
        MoveTo(foe, 10.3f, 0f);
        Assert.True(Aim(out _));
        MoveTo(foe, 10.4f, 0f);
        Assert.False(Aim(out _));
    }

    [Fact]
    public void WallsDeadAndHiddenFoesAreNoTargets()
    {
        var near = Foe(3f, 0f);
        var far = Foe(0f, 7f);
        var wall = new SceneObject("Wall", null, new(1.5f, 0f)) { Layer = Layers.Walls };
        wall.Add<BoxCollider>();
        Aim(out _);
        Assert.Equal(far, m_Assist.Target);

        far.SceneObject.Add<Health>().Setup(Team.Enemy, maxHealth: 1f);
        m_Assist.Clear();
        Aim(out _);
        // No Aim follows the deadly blow: reading Target must itself notice that the foe has died.
        far.SceneObject.Get<Health>()!.TakeDamage(DamageInfo.Simple(5f, Team.Player));
        Assert.Null(m_Assist.Target);

        far.SceneObject.Active = false;
        wall.Destroy();
        Step();
        Aim(out _);
        Assert.Equal(near, m_Assist.Target);

        near.SceneObject.Destroy();
        Assert.False(Aim(out _));
        // The destroyed foe has dropped out of the list, while the inactive one stays in it.
        Assert.Equal([far], ExtraAimTargets.All);
    }

    [Theory]
    [InlineData(0f, 10f)]
    [InlineData(0.6f, 4f)]
    [InlineData(1f, 0f)]
    public void TheirOwnAimIsBentTowardsTheFoe(float strength, float angle)
    {
        Foe(5f, 0f);
        // The foe lies at 0 degrees and the aim at 10, so a strength of 0.6 leaves 4 degrees. At
        // strength 0 no target is taken at all.
        Assert.Equal(angle, m_Assist.ResolveManual(Vector2.Zero, Vector2.FromAngle(10f), strength).Angle, 2);
        Assert.Equal(strength > 0f, m_Assist.TargetValid);
    }

    [Fact]
    public void AFoeFarOffTheirAimIsLeftAlone()
    {
        Foe(5f, 0f);
        // 26 degrees off is too far, and the aim comes back unchanged, with its length of 0.5. The
        // second foe is further away but just 4 degrees off, and is taken.
        var aim = 0.5f * Vector2.FromAngle(26f);
        Assert.Equal(aim, m_Assist.ResolveManual(Vector2.Zero, aim, strength: 1f));
        Assert.False(m_Assist.TargetValid);

        var better = Foe(Vector2.FromAngle(30f).X * 7f, Vector2.FromAngle(30f).Y * 7f);
        m_Assist.ResolveManual(Vector2.Zero, aim, strength: 1f);
        Assert.Equal(better, m_Assist.Target);
    }

    [Fact]
    public void AGuestsFoeCountsUntilItLeavesTheList()
    {
        // The foe's offset of (0, 1) lifts the aim point from (4, -1) to (4, 0), straight to the
        // right.
        var mirrored = new SceneObject("Mirrored", null, new(4f, -1f)).Transform;
        GuestSeat.Active = true;
        GuestSeat.Foes.Add(new GuestFoe(7, new Vector2(0f, 1f), 0.5f, mirrored));
        Assert.Equal((true, Vector2.Right), (Aim(out var direction), direction));

        GuestSeat.Foes.Clear();
        Assert.False(m_Assist.TargetValid);
    }

    [Fact]
    public void TheRingLiesUnderTheTargetAndFadesWhereItWas()
    {
        var foe = Foe(5f, AimHeight);
        var ring = TargetReticle.Create(null);
        var renderer = ring.SceneObject.Get<SpriteRenderer>()!;
        ring.SetTarget(foe, width: 10f);
        Step(30);
        Assert.True(renderer.Enabled);
        // A width of 10 is asked for, but the ring is held to about 6 units.
        Assert.InRange(renderer.Bounds.Size.X, 5.5f, 6.5f);

        foe.Position = Vector2.Zero;
        Step();
        // Once the foe is hidden, the ring stays at its last place, still visible after 5 steps
        // and gone after 15.
        foe.SceneObject.Active = false;
        Step(5);
        Assert.True(renderer.Enabled && ring.Transform.Position.Length < 0.1f);
        Step(10);
        Assert.False(renderer.Enabled);
    }

    private static Transform Foe(float x, float y)
    {
        var foe = new SceneObject("Foe").Transform;
        MoveTo(foe, x, y);
        ExtraAimTargets.All.Add(foe);
        return foe;
    }

    private static void MoveTo(Transform foe, float x, float y) => foe.Position = new Vector2(x, y - AimHeight);

    /// <summary>
    /// The default of a full second is longer than the wait before a change of target, so a plain
    /// call settles at once.
    /// </summary>
    private bool Aim(out Vector2 direction, float seconds = 1f) => m_Assist.ResolveAuto(Vector2.Zero, seconds, out direction);
}
