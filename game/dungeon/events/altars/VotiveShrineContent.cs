/*
 * Sells three gifts for gold, at a price that rises with each. Build places the statue, whose
 * prompt shows Price and whose use calls Offer. Offer takes the gold, draws a gift, remembers it
 * and gives it. m_Offerings drives both the price and the end: the third gift sets m_Used and
 * dulls the statue.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Localization;

namespace Veyldrift.Dungeon;

/// <summary>A statue that thanks for gold, three times and each time in another way. Its price rises.</summary>
[Event(RoomVariant.EventGambling, FromFloor = 2, Weight = 0.9f)]
internal sealed class VotiveShrineContent : EventContent
{
    private const float FirstPrice = 20f;
    private const float PriceGrowth = 1.5f;
    private const int MostOfferings = 3;
    private const int MostDraws = 8;
    private const float RareChance = 0.25f;

    private static readonly Color s_SigilColor = new(1f, 0.85f, 0.55f, 0.4f);
    private static readonly Color s_StatueTint = new(1f, 0.95f, 0.85f);
    private static readonly Color s_StatueLight = new(1f, 0.8f, 0.45f);
    private static readonly Color s_ThanksLight = new(1f, 0.85f, 0.5f);
    private static readonly Color s_ThanksSparkle = new(1f, 0.9f, 0.6f);
    private static readonly Color s_ThanksToast = new(1f, 0.9f, 0.65f);
    private static readonly Color s_SpentStatue = new(0.55f, 0.55f, 0.6f);

    private int m_Offerings;
    private Gift? m_LastGift;
    private bool m_BlessingGiven;
    private SpriteRenderer? m_Statue;
    private EventSigil m_Sigil = null!;

    private enum Gift { Potion, Key, Gear, Blessing }

    /// <summary>
    /// Worked out anew at each reading, so the prompt follows the count. The base handed to
    /// RunPrice is 20, then 30, then 45, for 0, 1 and 2 past offerings.
    /// </summary>
    private int Price => MetaTuning.RunPrice(FirstPrice * MathF.Pow(PriceGrowth, m_Offerings), Floor.GlobalFloor);

    public override void Build()
    {
        RoomKit.Surround(Room, StationFeet, "prop.around_votive");
        RoomKit.Place(Room, new Station("VotiveShrine", StationFeet)
        {
            Pictures = ["prop.statue", "prop.statue_1", "prop.shrine"],
            Tint = s_StatueTint,
            Light = s_StatueLight,
            Prompt = () => Loc.T("ui.dungeon.event.prompt.votive", Loc.Num(Price)),
            OnUse = _ => Offer(),
            CanUse = () => Ready,
            IsForGood = true,
        }, out m_Statue);
        m_Sigil = DrawSigil(s_SigilColor, width: 1.6f)
            .Float(Icon("icon.496.i_gold_coin"), RoomKit.TopOf(m_Statue, fallback: 1.4f) + 0.35f, size: 0.75f, spin: true);
    }

    private void Offer()
    {
        // The count goes up only after the gold is paid, so a refused payment changes neither the
        // price nor the number of gifts left.
        if (!RoomKit.PayGold(Price))
            return;

        m_Offerings++;
        m_Sigil.Flare();
        Cue.LightFlash(StationFeet, s_ThanksLight, intensity: 1.1f, radius: 3f, seconds: 0.35f);
        Cue.Fx("fx.sparkle", StationFeet + Vector2.Up, scale: 1.1f, tint: s_ThanksSparkle);
        Cue.Tell(Loc.T("ui.dungeon.event.votive.accept"), color: s_ThanksToast);

        var gift = DrawGift();
        // Set after the draw, because DrawGift compares with the gift before this one.
        m_LastGift = gift;
        Give(gift, StationFeet + new Vector2(0f, -1.5f));
        Cue.Sfx("sfx.ui_reward");
        if (m_Offerings < MostOfferings)
            return;

        m_Used = true;
        Cue.Tell(Loc.T("ui.dungeon.event.votive.done"));
        Tint(m_Statue, s_SpentStatue);
    }

    /// <summary>
    /// Each draw has 30 percent for a potion, 20 for a key, 30 for gear and 20 for a blessing. The
    /// first draw is always fresh, since m_LastGift is still null and no blessing was given.
    /// </summary>
    private Gift DrawGift()
    {
        for (int draw = 0; draw < MostDraws; draw++)
        {
            var gift = Rng.Value() switch
            {
                < 0.3f => Gift.Potion,
                < 0.5f => Gift.Key,
                < 0.8f => Gift.Gear,
                _      => Gift.Blessing,
            };
            // A blessing is stale once one was drawn at any time, the other gifts only if they
            // were the last one.
            bool isStale = gift == Gift.Blessing ? m_BlessingGiven : gift == m_LastGift;
            if (!isStale)
                return gift;
        }

        // Reached only after eight stale draws, so that bad luck cannot hold the loop forever. The
        // answer still differs from the last gift: gear after a potion, else a potion.
        return m_LastGift == Gift.Potion ? Gift.Gear : Gift.Potion;
    }

    private void Give(Gift gift, Vector2 at)
    {
        switch (gift)
        {
            case Gift.Key:
                RoomKit.Drop(at, PickupKind.Key, 1);
                return;
            case Gift.Gear:
                RoomKit.DropGear(at, Rng.Value() < RareChance ? Rarity.Rare : Rarity.Uncommon, Rng);
                return;
            case Gift.Blessing:
                // Set before the boon is tried, so a blessing that could not be granted is not
                // drawn again either.
                m_BlessingGiven = true;
                if (RoomKit.GrantRandomBoon(Rng, cursed: false))
                    return;
                break;
        }

        // Two ways lead here: a potion, which has no case of its own, and a blessing that ended
        // without a boon.
        RoomKit.Drop(at, PickupKind.Potion, 1);
    }
}
