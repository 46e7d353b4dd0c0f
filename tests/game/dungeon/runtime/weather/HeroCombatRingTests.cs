/*
 * Checks when the marks under the heroes appear, grow and vanish. Each test visits a combat room
 * to start a fight, steps the game and reads the children of the floor's HeroCombatRing object,
 * mostly through Shown, which has one entry for each active mark.
 */
using Veyldrift.Contracts;
using Veyldrift.Dungeon;

namespace Veyldrift.Tests;

public sealed class HeroCombatRingTests : FloorTest
{
    public HeroCombatRingTests() => Build();

    /// <summary>The shown marks' scales, the host's first.</summary>
    private List<float> Shown
    {
        get
        {
            var marks = Floor.Root.FindChild("HeroCombatRing")!.Children.ToArray();
            return [.. marks.Where(mark => mark.Active).Select(mark => mark.Transform.LocalScale.X)];
        }
    }

    [Fact]
    public void ItComesWithTheFightAndGoesAWhileAfterIt()
    {
        StepSeconds(1);
        Assert.Empty(Shown);

        var room = RoomOf(RoomType.Combat);
        Visit(room);
        StepSeconds(0.1);
        // The mark grows in: after 0.1 seconds it is still below full size, half a second later it
        // has reached 1.
        Assert.InRange(Assert.Single(Shown), 0.6f, 0.95f);
        StepSeconds(0.5);
        Assert.Equal(1f, Assert.Single(Shown), 3);

        // A hero whose figure has shrunk to half loses the mark even in the middle of a fight, and
        // gets it back with the full size.
        Hero.VisualRoot.Transform.LocalScale = Vector2.One / 2f;
        StepSeconds(0.15);
        Assert.Empty(Shown);
        Hero.VisualRoot.Transform.LocalScale = Vector2.One;
        StepSeconds(0.5);

        // Kills again after each step until the room counts as cleared, as one round need not be
        // enough.
        for (; !room.Cleared; Step())
            Enemies.KillAll(silent: true);
        StepSeconds(0.2);
        Assert.Single(Shown);
        StepSeconds(1);
        Assert.Empty(Shown);
    }

    /// <summary>Before all figures is also before the top of a south wall, behind which the hero stands.</summary>
    [Fact]
    public void NoneOfItLiesOnASouthWall()
    {
        var room = RoomOf(RoomType.Combat);
        Visit(room);
        StepSeconds(0.1);
        var front = Floor.Root.FindChild("HeroCombatRing")!.FindChild("HeroMark")!.FindChild("Front")!.Get<SpriteRenderer>()!;
        Assert.True(front.Enabled);

        // Puts the hero 0.3 above the room's lower edge, close enough to the south wall for the
        // front part to be hidden.
        Hero.Teleport(new(Hero.Position.X, room.Plan.Rect.YMin + 0.3f));
        Step();
        Assert.False(front.Enabled);
    }

    [Fact]
    public void OnlyAPartnerInAFightGetsOne()
    {
        var friend = FakeHero.SpawnFriend(Floor.Rooms[0].Center);
        Visit(RoomOf(RoomType.Combat));
        StepSeconds(0.5);
        Assert.Equal(2, Shown.Count);

        friend.Health.Kill();
        // One step after the friend's death only the host's mark is left.
        Step();
        Assert.Single(Shown);
    }
}
