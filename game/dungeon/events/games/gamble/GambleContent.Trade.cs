/*
 * Trades one piece of loot for another, a single time. OfferTrade opens the choice through
 * AskForLoot and passes Trade along to receive the chosen item. Trade takes it from the bag, drops
 * the new piece and dulls the altar. m_HasTraded is shared with Build, where the station refuses
 * use and the sigil is spent once it is set.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.Save;

namespace Veyldrift.Dungeon;

// The altar gives a piece as rare as the one it took, and sometimes a rarer one.
internal sealed partial class GambleContent
{
    private const float RarerChance = 0.3f;

    private static readonly Color s_AltarTint = new(0.85f, 0.75f, 1f);
    private static readonly Color s_AltarLight = new(0.65f, 0.45f, 1f);
    private static readonly Color s_TradeLight = new(0.7f, 0.5f, 1f);
    private static readonly Color s_TradeSparkle = new(0.8f, 0.65f, 1f);
    private static readonly Color s_SpentAltar = new(0.5f, 0.48f, 0.55f);

    private SpriteRenderer? m_Altar;
    private bool m_HasTraded;

    private void OfferTrade() => AskForLoot(
        Loc.T("ui.dungeon.event.name.trade"), Loc.T("ui.dungeon.event.trade.sub"), Rarity.Legendary,
        static _ => Loc.T("ui.dungeon.event.trade.option"), Trade);

    private void Trade(ItemInstance item)
    {
        if (m_HasTraded)
            return;

        m_HasTraded = true;
        RoomKit.RemoveFromBag(item);
        // A legendary piece skips the roll, because there must be no step beyond Legendary. Any
        // lower one has a 30 percent chance to rise by one step, and else keeps its rarity.
        bool isRarer = item.Rarity < Rarity.Legendary && Rng.Chance(RarerChance);
        RoomKit.DropPromisedGear(StationFeet + new Vector2(0f, -1.4f), isRarer ? item.Rarity + 1 : item.Rarity, Rng, item);

        Cue.Sfx(isRarer ? "sfx.rare_drop" : "sfx.shrine", StationFeet);
        Cue.LightFlash(StationFeet + Vector2.Up, s_TradeLight, intensity: isRarer ? 2.2f : 1.4f, radius: 5f, seconds: 0.6f);
        Cue.Fx("fx.sparkle", StationFeet + new Vector2(0f, 1.1f), scale: isRarer ? 1.5f : 1f, tint: s_TradeSparkle);
        Cue.Tell(Loc.T(isRarer ? "ui.dungeon.event.trade.up" : "ui.dungeon.event.trade.done"), color: s_TradeSparkle);
        Tint(m_Altar, s_SpentAltar);
    }
}
