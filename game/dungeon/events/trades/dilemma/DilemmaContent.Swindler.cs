/*
 * Offers a box bought unseen, or a threat that may backfire. MeetSwindler settles the price and
 * the sum at risk before the cards open, while the outcome is rolled only when a card is taken.
 * After a roll both ways end in Vanish, so there is no second try.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Localization;

namespace Veyldrift.Dungeon;

// Sells a box unseen, and is quick with his fingers.
internal sealed partial class DilemmaContent
{
    private void MeetSwindler()
    {
        int price = MetaTuning.RunPrice(40f, Floor.GlobalFloor);
        // He takes no more than the hero has. On floor 10 the limit is 3 * 10 + 20 = 50, but with
        // 12 gold it is 12; with none it is 0, and Threaten picks another text.
        int pocket = Math.Min(RoomKit.Gold, 3 * Floor.GlobalFloor + 20);
        Ask(
            "ui.dungeon.event.dilemma.swindler.sub",
            Deal("ui.dungeon.event.dilemma.swindler.buy", "icon.496.i_chest01", s_Golden, footer: Loc.T("ui.dungeon.event.cost_gold", Loc.Num(price)), disabled: RoomKit.Gold < price),
            () => BuyBox(price),
            Deal("ui.dungeon.event.dilemma.swindler.threat", "icon.496.s_sword01", s_Bad),
            () => Threaten(pocket));
    }

    private void BuyBox(int price)
    {
        if (!RoomKit.PayGold(price))
            return;

        // A chance of 65 in 100 for Rare gear, otherwise 5 gold.
        if (Rng.Chance(0.65f))
        {
            RoomKit.DropGear(RewardSpot, Rarity.Rare, Rng);
        }
        else
        {
            RoomKit.DropGold(RewardSpot, 5);
            Cue.Tell(Loc.T("ui.dungeon.event.dilemma.swindler.rocks"), color: s_Bad);
        }

        Vanish();
    }

    private void Threaten(int pocket)
    {
        if (Rng.Chance(0.5f))
        {
            RoomKit.Drop(RewardSpot, PickupKind.Key, 1);
            RoomKit.Drop(RewardSpot, PickupKind.Potion, 1);
        }
        else
        {
            RoomKit.LoseGold(pocket);
            string news = pocket > 0 ? "ui.dungeon.event.dilemma.swindler.robbed" : "ui.dungeon.event.dilemma.swindler.empty";
            Cue.Tell(Loc.T(news, Loc.Num(pocket)), color: s_Bad);
            Cue.UiSound("sfx.ui_error");
        }

        Vanish();
    }
}
