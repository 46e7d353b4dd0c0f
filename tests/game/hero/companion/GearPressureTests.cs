/*
 * Checks that the gear share follows the better equipped of the two heroes, and that it outlasts a
 * friend's leaving for a moment before it falls back.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Player;
using Veyldrift.Save;

namespace Veyldrift.Tests;

public sealed class GearPressureTests : FriendTest
{
    [Fact]
    public void TheBetterEquippedHeroMakesTheFoesBolder()
    {
        // The knight's three Epic pieces make 3/9 and the other hero's six Mythic ones 6/9, while
        // Rare pieces and empty slots add nothing.
        Fake.Register<IInventoryService>().Does("Equipped", asked => (asked[0], asked[1]) switch
        {
            ("knight", GearSlot.Helm or GearSlot.Armor or GearSlot.Boots) => new ItemInstance { Rarity = Rarity.Epic },
            ("knight", _) => new ItemInstance { Rarity = Rarity.Rare },
            (_, GearSlot.Gloves or GearSlot.Ring or GearSlot.Amulet) => null,
            _ => new ItemInstance { Rarity = Rarity.Mythic },
        });
        Assert.Equal(3f / 9f, GearPressure.Share(), 0.001f);

        Join();
        StepSeconds(0.5);
        // The higher share counts alone; a sum would give 9/9.
        Assert.Equal(6f / 9f, GearPressure.Share(), 0.001f);

        Coop.Leave();
        Assert.Equal(6f / 9f, GearPressure.Share(), 0.001f);
        StepSeconds(1.1);
        Assert.Equal(3f / 9f, GearPressure.Share(), 0.001f);
    }
}
