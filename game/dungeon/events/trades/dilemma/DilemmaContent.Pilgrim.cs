/*
 * Offers alms for a random boon, or a purse of gold that comes with a damage curse. MeetPilgrim
 * works out both sums once and hands them to the actions, so what is paid or dropped is what the
 * card said. Either deal ends in Vanish.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.Stats;

namespace Veyldrift.Dungeon;

// Prays for who gives, and curses who robs.
internal sealed partial class DilemmaContent
{
    private void MeetPilgrim()
    {
        int alms = MetaTuning.RunPrice(20f, Floor.GlobalFloor);
        // On floor 10 this is 6 * 10 + 30 = 90 gold.
        int purse = 6 * Floor.GlobalFloor + 30;
        Ask(
            "ui.dungeon.event.dilemma.pilgrim.sub",
            Deal("ui.dungeon.event.dilemma.pilgrim.give", "icon.496.s_holy01", s_Good, alms, Loc.T("ui.dungeon.event.cost_gold", Loc.Num(alms)), disabled: RoomKit.Gold < alms),
            () => GiveAlms(alms),
            Deal("ui.dungeon.event.dilemma.pilgrim.rob", "icon.496.i_gold_coin", s_Bad, footer: Loc.T("ui.dungeon.event.gain_gold", Loc.Num(purse))),
            () => Rob(purse));
    }

    private void GiveAlms(int alms)
    {
        if (!RoomKit.PayGold(alms))
            return;

        RoomKit.GrantRandomBoon(Rng, cursed: false);
        Vanish();
    }

    private void Rob(int purse)
    {
        RoomKit.DropGold(RewardSpot, purse);
        RoomKit.Curse(Party.Acting.Hero, "event.dilemma.curse", StatMod.Pct(StatType.Damage, -0.15f), "ui.dungeon.event.curse.weak");
        Vanish();
    }
}
