/*
 * Takes one weapon from the floor through its whole exchange: it cannot be taken at once, names
 * itself in its prompt after a short wait, refuses the offline friend, and leaves the hero's
 * former weapon in its place.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Meta;

namespace Veyldrift.Tests;

public sealed class WeaponPickupTests : LootTest
{
    [Fact]
    public void AHeroSwapsTheWeaponInHandForTheOneOnTheFloor()
    {
        // The fake hands answer with the weapon they give up, and that is the one expected on the
        // floor afterwards.
        var hands = ((Fake)(object)Hero.Weapons).Answers("PickUp", ContentDB.Weapons["w_katana"]);
        Loot.DropWeaponInstance(Spot, WeaponRolls.Plain(ContentDB.Weapons["w_warclub"], 3), burst: false);
        var found = Assert.Single(OnFloor<WeaponPickup>());
        Assert.False(found.CanInteract);

        StepSeconds(0.4);
        Assert.Contains(MetaText.Name(ContentDB.Weapons["w_warclub"]), found.Prompt);
        using (Party.Act(JoinFriend(online: false, new RunState())))
            Assert.False(found.CanInteract);
        using (Party.Act(Hero))
            found.Interact(Hero);

        Assert.Equal("w_warclub", ((WeaponDef)hands.CallsOf("PickUp").Single()[0]!).Id);
        Assert.Equal("w_katana", Assert.Single(OnFloor<WeaponPickup>()).Weapon!.Id);
    }
}
