/*
 * Sells loot and gear, by rarity or all at once. ChooseRarity shows one card per band and goes
 * straight to Sell, unless pieces from home are among them; then Confirm asks first. No selection
 * is stored: SmithSale collects anew for the cards, the question and the sale, so Sell works with
 * what is there at that moment.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.Meta;

namespace Veyldrift.Dungeon;

// Loot of the run brings gold, gear from the bag shards. He never touches what is worn, locked or special.
internal sealed partial class SmithContent
{
    private static readonly Color s_KeepColor = new(0.7f, 0.7f, 0.75f);
    private static readonly Color s_Junk = new(0.78f, 0.78f, 0.78f);

    /// <summary>
    /// Together the bands have to cover Common to Mythic without gap or overlap, or selling band by
    /// band would differ from CollectAll. Their order is that of the cards, and ChooseRarity uses
    /// the card's number as an index into this array.
    /// </summary>
    private static readonly Band[] s_Bands =
    [
        new(Rarity.Common,    Rarity.Uncommon, s_Junk),
        new(Rarity.Rare,      Rarity.Rare,     new(0.3f, 0.63f, 1f)),
        new(Rarity.Epic,      Rarity.Epic,     new(0.75f, 0.36f, 1f)),
        new(Rarity.Legendary, Rarity.Mythic,   new(1f, 0.69f, 0.23f)),
    ];

    private static SmithSale CollectAll() => SmithSale.Collect(Rarity.Common, Rarity.Mythic);

    private static ChoiceOption[] SaleCards()
    {
        var all = CollectAll();
        return
        [
            Opt(Loc.T("ui.dungeon.event.smith.by_rarity"), Loc.T("ui.dungeon.event.smith.by_rarity_desc"),
                Icon("icon.496.i_bronze_coin"), s_Coin, disabled: all.Count == 0),
            Opt(Loc.T("ui.dungeon.event.smith.all"), Loc.T("ui.dungeon.event.smith.all_desc", all.Count),
                Icon("icon.496.i_gold_coin"), s_Coin, all.Gain, disabled: all.Count == 0),
        ];
    }

    private static ChoiceOption CardOf(Band band)
    {
        var sale = SmithSale.Collect(band.Min, band.Max);
        // The band that starts at Common spans two rarities, so it gets a text of its own; NameOf
        // makes the same distinction.
        bool isJunk = band.Min == Rarity.Common;
        return Opt(
            NameOf(band),
            Loc.T(isJunk ? "ui.dungeon.event.smith.junk_desc" : "ui.dungeon.event.smith.rarity_desc", sale.Count),
            Icon("icon.496.i_bronze_coin"), band.Color, sale.Gain, disabled: sale.Count == 0);
    }

    private void ChooseRarity() => Choose(
        Loc.T("ui.dungeon.event.smith.by_rarity"), Loc.T("ui.dungeon.event.smith.sub"), [.. s_Bands.Select(CardOf)], card =>
        {
            // A negative answer means that no band was chosen, and would be out of range below.
            if (card < 0)
                return;

            var band = s_Bands[card];
            // Passed on as a function, not as a finished sale, so that Confirm can collect once
            // for the question and again for the sale.
            SmithSale Collect() => SmithSale.Collect(band.Min, band.Max);
            if (Collect().CountFromHome > 0)
                Confirm(NameOf(band), Collect);
            else
                Sell(Collect());
        });

    /// <summary>
    /// Bands other than the lowest go by their lower end, so Legendary to Mythic bears the name of
    /// Legendary.
    /// </summary>
    private static string NameOf(Band band) =>
        band.Min == Rarity.Common ? Loc.T("ui.dungeon.event.smith.junk") : MetaText.RarityName(band.Min);

    private void Confirm(string title, Func<SmithSale> collect)
    {
        var all = collect();
        if (all.Count == 0)
        {
            Cue.Tell(Loc.T("ui.dungeon.event.smith.nothing"));
            return;
        }

        var sell = Opt("", "", Icon("icon.496.i_gold_coin"), s_Coin, all.Gain);
        SmithSale.Describe(sell, [.. all.Pieces]);
        var keep = Opt(Loc.T("ui.dungeon.event.smith.keep"), Loc.T("ui.dungeon.event.smith.keep_desc"), Icon("icon.496.a_shoes01"), s_KeepColor);
        keep.Leaves = true;
        // Pieces from home get a warning with their number in place of the usual subtitle.
        string subtitle = all.CountFromHome > 0
            ? Loc.T("ui.dungeon.event.smith.from_home", all.CountFromHome)
            : Loc.T("ui.dungeon.event.smith.sub");
        Choose(title, subtitle, [sell, keep], card =>
        {
            // The sale in "all" only described the card. It may be out of date by now, so the
            // pieces are collected again.
            if (card == 0)
                Sell(collect());
        });
    }

    private static void Sell(SmithSale sale)
    {
        // The notice is built from what Close reports, not from the figures on the card. A count
        // of zero is told as nothing sold.
        var (count, gold, shards) = sale.Close();
        if (count == 0)
        {
            Cue.Tell(Loc.T("ui.dungeon.event.smith.nothing"));
            return;
        }

        string news = shards > 0 ? "ui.dungeon.event.smith.sold" : "ui.dungeon.event.smith.sold_loot";
        Cue.Tell(Loc.T(news, count, Loc.Num(gold), Loc.Num(shards)), Icon("icon.496.i_gold_coin"), s_Coin);
        Cue.Sfx("sfx.ui_salvage");
    }

    /// <summary>
    /// Both ends belong to the band: Rare to Rare means Rare alone.
    /// </summary>
    private readonly record struct Band(Rarity Min, Rarity Max, Color Color);
}
