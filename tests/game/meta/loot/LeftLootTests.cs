/*
 * Checks what the loot service answers when asked whether a room still holds loot for one member
 * of the party. Each test puts a chest or pickup at the shared spot, moves time on in steps, and
 * asks through one helper with a fixed room around that spot. The answer depends on who asks, on
 * their wounds and hands, and on how long they stood near the thing.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Meta;

namespace Veyldrift.Tests;

/// <summary>Before the way out of an act, both are asked about what still lies there for either of them.</summary>
public sealed class LeftLootTests : LootTest
{
    /// <summary>
    /// Spot is (5, 5), so the room spans 1 to 9 on both axes. A hero moved 3 below the spot, to y =
    /// 2, is still inside.
    /// </summary>
    private static readonly Rect s_Room = new(Spot.X - 4f, Spot.Y - 4f, 8f, 8f);

    [Fact]
    public void AChestHoldsItsLootForBothUntilItHasSpilledIt()
    {
        JoinFriend(online: false, new RunState());
        var chest = Loot.SpawnChest(Spot, "boss")!.Get<LootChest>()!;
        StepSeconds(1);
        Assert.False(IsLeftFor(Party.Own), "a shut one is asked about by itself");

        chest.Interact(Hero);
        // The steps add up, so the checks fall 0, 0.3 and 1.3 s after opening: before, during and
        // after the spill there may be no gap in the answer.
        foreach (double seconds in (double[])[0, 0.3, 1])
        {
            StepSeconds(seconds);
            Assert.True(IsLeftFor(Party.Own) && IsLeftFor(Party.Friend), $"after {seconds} s");
        }

        Assert.False(Loot.HasLootFor(Party.Own, new Rect(50f, 50f, 8f, 8f)));
    }

    [Fact]
    public void AChestHoldsNothingForAFriendWhoIsNotThere()
    {
        var chest = Loot.SpawnChest(Spot, "boss")!.Get<LootChest>()!;
        StepSeconds(1);
        chest.Interact(Hero);
        StepSeconds(0.3);
        Assert.True(IsLeftFor(Party.Own));
        Assert.False(IsLeftFor(Party.Friend));
    }

    [Fact]
    public void WhatIsTheFriendsLiesThereForTheFriendAlone()
    {
        JoinFriend(online: true, new RunState());
        using (Party.Act(Party.Friend))
            Loot.Drop(Spot, new DropSpec(PickupKind.Gear));
        Assert.False(IsLeftFor(Party.Own));
        Assert.True(IsLeftFor(Party.Friend));
    }

    [Fact]
    public void NobodyMissesAHeartWithoutAWound()
    {
        Loot.Drop(Spot, new DropSpec(PickupKind.Health));
        Assert.False(IsLeftFor(Party.Own));

        Hero.Health.SetShare(0.5f);
        Assert.True(IsLeftFor(Party.Own));
    }

    /// <summary>
    /// Half a second beside the weapon does not count as having seen it, 1.5 s does. An empty slot,
    /// played by Get answering null, keeps it missed all the same.
    /// </summary>
    [Theory]
    [InlineData(0.5, false, true)]
    [InlineData(1.5, false, false)]
    [InlineData(1.5, true,  true)]
    public void AWeaponThatAHeroHasSeenAndLeftIsNotMissedUnlessAHandIsFree(double secondsBefore, bool hasFreeHand, bool isMissed)
    {
        ((Fake)(object)Hero.Weapons).Answers("SlotCount", 1).Answers("Get", hasFreeHand ? null : new WeaponDef { Id = "held" });
        Loot.Drop(Spot, new DropSpec(PickupKind.Weapon, 1));
        Assert.True(IsLeftFor(Party.Own));

        Hero.Teleport(Spot + new Vector2(0f, -1f));
        StepSeconds(secondsBefore);
        Hero.Teleport(Spot + new Vector2(0f, -3f));
        Assert.Equal(isMissed, IsLeftFor(Party.Own));
    }

    [Fact]
    public void NobodyMissesTheWeaponThatTheyHaveJustPutDown()
    {
        // PickUp answers the old weapon, so the swap lays that one on the floor. It is not missed
        // although the hero never stood beside it for long.
        var old = new WeaponDef { Id = "old" };
        ((Fake)(object)Hero.Weapons).Answers("SlotCount", 1).Answers("Get", old).Answers("PickUp", old);
        Loot.Drop(Spot, new DropSpec(PickupKind.Weapon, 1));
        StepSeconds(1);
        Scene.Find<WeaponPickup>()!.Interact(Hero);
        StepSeconds(0.5);
        Hero.Teleport(Spot + new Vector2(0f, -3f));
        Assert.Same(old, Scene.Find<WeaponPickup>()!.Weapon);
        Assert.False(IsLeftFor(Party.Own));
    }

    private bool IsLeftFor(Member member) => Loot.HasLootFor(member, s_Room);
}
