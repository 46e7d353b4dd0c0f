/*
 * Runs the trial rooms against the clock: a hero is teleported to a doorway, a goal or a hazard,
 * time is stepped, and then the pits, health, doors and drops are checked. Reach builds a floor
 * with the wanted trial, parks the hero far away and empties the loot log, so a test starts with a
 * room nobody has entered. Payouts are read from that log, where gold stands for getting through
 * and gear for a better result, such as not being hit.
 */
using Veyldrift.Bosses;
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Dungeon;
using Veyldrift.Save;

namespace Veyldrift.Tests;

public sealed class TrialTests : EventTest
{
    /// <summary>
    /// Read from the log on each access, so the result grows as the test goes on. The second
    /// argument of a Drop call is its spec.
    /// </summary>
    private IEnumerable<DropSpec> Drops => Loot.CallsOf("Drop").Select(call => (DropSpec)call[1]!);

    private int[] GoldDrops => [.. Drops.Where(drop => drop.Kind == PickupKind.Gold).Select(drop => drop.Amount)];

    private int GearDrops => Drops.Count(drop => drop.Kind == PickupKind.Gear);

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhoeverGetsAcrossAFallingFloorIsPaidOnce(bool isHit)
    {
        var room = Reach(RoomVariant.EventCollapse);
        var (entry, exit) = (room.Plan.Doorways[0], room.Plan.Doorways[1]);
        // Counts afresh at each call, because a fallen cell is one that has gained the pit flag
        // since.
        int Holes() => room.Bounds.Cells().Count(cell => Floor.Grid.Has(cell.X, cell.Y, CellFlags.Pit));
        Assert.Equal(0, Holes());

        Hero.Teleport(entry.WorldCenter);
        StepSeconds(1);
        int early = Holes();
        StepSeconds(9);
        // The floor must fall bit by bit: after one second no more than half of the holes that are
        // there after ten.
        Assert.InRange(early, 0, Holes() / 2);
        // A quarter of the room or more has to stay. A room of 20 by 12 cells, for example, may
        // have 180 holes at most.
        Assert.InRange(Holes(), 40, room.Bounds.Width * room.Bounds.Height * 3 / 4);
        Assert.Empty(GoldDrops);

        // The hit comes before the exit is reached, so it costs the gear but not the gold.
        if (isHit)
            Hurt(Hero);
        // Reaches the exit twice. The second arrival must add nothing, so the gold list below has
        // one entry, for example 23 on global floor 2.
        for (int visit = 0; visit < 2; visit++)
        {
            Hero.Teleport(exit.WorldCenter);
            StepSeconds(0.5);
            Hero.Teleport(entry.WorldCenter);
            StepSeconds(0.5);
        }

        Assert.Equal([15 + 4 * Floor.GlobalFloor], GoldDrops);
        Assert.Equal(isHit ? 0 : 1, GearDrops);
        Assert.Equal(isHit, Hero.Health.Current < 100f);
    }

    [Fact]
    public void TheHeartPaysEachHeroOnceAndGivesGearToWhoWasNotHit()
    {
        Party.OpenSeat(new RunState());
        var friend = FakeHero.SpawnFriend(new(-900f, 0f));
        List<bool> isFriendPaid = [];
        // Notes for each drop whether the friend was the one acting, which tells whose reward it
        // is. The hero's gold and gear give two false entries.
        Loot.Does("Drop", _ =>
        {
            isFriendPaid.Add(Party.Friend.IsActing);
            return null;
        });
        var room = Reach(RoomVariant.EventParkour);
        var heart = CellGrid.CellCenter(room.Plan.CenterCell);

        Hero.Teleport(heart);
        StepSeconds(0.5);
        Assert.Equal([false, false], isFriendPaid);

        // Two units beside the heart the friend is in the trial but not yet at its goal, so the
        // hit counts against him before he is paid.
        friend.Teleport(heart + 2f * Vector2.Right);
        Step();
        Hurt(friend);
        Step();
        friend.Teleport(heart);
        StepSeconds(0.5);
        // Only one more entry: the friend gets his own gold, but no gear after the hit.
        Assert.Equal([false, false, true], isFriendPaid);
    }

    [Fact]
    public void TheTideComesAndGoesButNotBehindTheHeroesBacks()
    {
        var room = Reach(RoomVariant.EventTide);
        // One cell of the room's tidal patch stands for the whole tide. It is flooded while it has
        // the pit flag.
        var cell = Floor.HazardPatches.First(patch => patch.Tidal && patch.RoomIndex == room.Index).Cells[0];
        bool IsFlooded() => Floor.Grid.Has(cell.X, cell.Y, CellFlags.Pit);

        // Twice the six seconds that the tide needs below, but with nobody in the room, so it must
        // not have begun.
        StepSeconds(12);
        Assert.False(IsFlooded());

        Hero.Teleport(CellGrid.CellCenter(room.Plan.CenterCell));
        // Pins the moment of the flood: still dry 5.7 seconds after the hero came, under water at
        // 6.
        StepSeconds(5.7);
        Assert.False(IsFlooded());
        StepSeconds(0.3);
        Assert.True(IsFlooded());

        // With the hero gone the water drains within three seconds, and the twelve after that must
        // not bring it back.
        Hero.Teleport(new(-1000f, 0f));
        StepSeconds(3);
        Assert.False(IsFlooded());
        StepSeconds(12);
        Assert.False(IsFlooded());
    }

    [Fact]
    public void EveryLightPaysAndTheLastOneGivesGear()
    {
        var room = Reach(RoomVariant.EventOrbRush);
        // Lists the children anew at each call, because a caught light drops out and the first
        // entry is then another one.
        SceneObject[] Lights() => [.. room.SceneObject.Children.ToArray().Where(child => child.Name == nameof(StrayLight))];
        var light = Lights()[0];
        Vector2 start = light.Transform.Position;
        Assert.Equal(7, Lights().Length);

        // Starts 1.2 units away from the light. A distance above 1.7 half a second later means
        // that it has moved off by itself.
        Hero.Teleport(start + 1.2f * Vector2.Left);
        StepSeconds(0.5);
        Assert.True(Vector2.Distance(light.Transform.Position, Hero.Position) > 1.7f, "it does not flee");

        for (int left = 7; left > 0; left--)
        {
            // Checked before each catch, so with one light left the six caught ones must not have
            // given gear yet.
            Assert.Equal(0, GearDrops);
            Hero.Teleport(Lights()[0].Transform.Position + new Vector2(0f, -0.45f));
            StepSeconds(0.1);
        }

        Assert.Equal(7, GoldDrops.Length);
        Assert.Equal(1, GearDrops);
    }

    [Fact]
    public void ABladeCutsWhoStandsOnItsRailButNotWhoDashes()
    {
        var room = Reach(RoomVariant.EventSawRails);
        var blade = room.SceneObject.Children.ToArray().First(child => child.Name == "Saw");
        var (entry, exit) = (room.Plan.Doorways[0], room.Plan.Doorways[1]);
        // A doorway's side points out of the room, so one step against it is the first cell
        // inside. Arriving there pays nothing.
        Hero.Teleport(entry.WorldCenter - (Vector2)entry.Side.Step());
        Step();
        Assert.Empty(GoldDrops);

        Hero.IsDashing = true;
        Hero.Teleport(blade.Transform.Position);
        Step();
        Assert.Equal(100f, Hero.Health.Current);

        Hero.IsDashing = false;
        // The blade's position is read again, since a step has passed since the hero was last put
        // on it.
        Hero.Teleport(blade.Transform.Position);
        Step();
        float afterCut = Hero.Health.Current;
        // The second step on the same spot must not cut again, so the health stays as the first
        // cut left it.
        Step();
        Assert.InRange(afterCut, 50f, 99f);
        Assert.Equal(afterCut, Hero.Health.Current);

        Hero.Teleport(exit.WorldCenter - (Vector2)exit.Side.Step());
        Step(2);
        Assert.Single(GoldDrops);
        // The crossing is paid in gold, but the cut has cost the gear.
        Assert.Equal(0, GearDrops);
    }

    [Fact]
    public void APodBurstsBesideTheHeroAndGrowsAgain()
    {
        var room = Reach(RoomVariant.EventSpores);
        var pod = room.SceneObject.Children.ToArray().First(child => child.Name == nameof(SporePod));
        Hero.Teleport(pod.Transform.Position + 0.5f * Vector2.Down);
        // Brackets the fuse: standing half a unit away does no harm for 0.5 seconds, but does by
        // 0.7.
        StepSeconds(0.5);
        Assert.Equal(100f, Hero.Health.Current);
        StepSeconds(0.2);
        Assert.NotEqual(100f, Hero.Health.Current);

        Hero.Teleport(new(-1000f, 0f));
        // Long enough for the pod to grow again out of the hero's reach. His health is read only
        // now, so that the next loss belongs to the second burst.
        StepSeconds(9.2);
        float healthBefore = Hero.Health.Current;
        var body = pod.Get<Health>()!;
        Assert.True(body.IsAlive);
        // A blow sets the pod off as well. The 0.4 seconds below are shorter than the fuse
        // measured above, so nearness alone cannot explain the damage.
        body.TakeDamage(DamageInfo.Simple(5f, Team.Player, null));
        Hero.Teleport(pod.Transform.Position + 1.3f * Vector2.Down);
        StepSeconds(0.4);
        Assert.True(Hero.Health.Current < healthBefore, "a struck pod does not burst");
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void TheMirrorsDoorsOpenAgainWhetherTheShadeComesOrNot(bool comes)
    {
        // Registered in one case only. Without a boss service no shade can come, and the closed
        // doors must still not trap the hero.
        var bosses = new BossService();
        if (comes)
            GameServices.Register<IBossService>(bosses);
        var room = Reach(RoomVariant.EventMirror);

        Visit(room);
        Assert.True(room.DoorsClosed);
        StepSeconds(3);
        Assert.Equal(comes ? "mirror_shade" : null, bosses.Active.OrNone()?.Def.Id);
        bosses.Active.OrNone()?.Health.Kill();
        FightOut(room);
        Assert.False(room.DoorsClosed);
    }

    /// <summary>
    /// Five damage out of 100 is enough to count as a hit without bringing the hero near death.
    /// </summary>
    private static void Hurt(FakeHero hero) => hero.Health.TakeDamage(DamageInfo.Simple(5f, Team.Enemy, null));

    /// <summary>A floor with that trial in it, and the hero still far away.</summary>
    private RoomController Reach(RoomVariant kind)
    {
        // The variant has to be forced before the floor is built, and the log cleared after it, so
        // that only the trial's own drops are counted. More than one doorway is demanded because
        // the crossings use the first as entry and the second as exit.
        Loot.Does("RollGear", _ => new ItemInstance());
        EventRooms.DebugForce = kind;
        Build();
        Hero.Teleport(new(-1000f, 0f));
        Loot.Calls.Clear();
        return Floor.Rooms.First(room => room.Plan.Variant == kind && room.Plan.Doorways.Count > 1);
    }
}
