/*
 * Trades one piece of loot for a reward that depends on its rarity. Using the altar runs
 * AskForGear, which lets AskForLoot show the cards and pass the chosen item to GiveUp. GiveUp
 * removes the item and spends the altar before Thank pays out. Thank tries the best reward first
 * and falls back to a random boon when a choice cannot be shown.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.Save;

namespace Veyldrift.Dungeon;

/// <summary>An altar that takes one piece of the run's loot. The rarer it was, the better the thanks.</summary>
[Event(RoomVariant.EventOffering, FromFloor = 4, Weight = 0.9f)]
internal sealed class OfferingContent : EventContent
{
    private const int BoonsOffered = 3;
    /// <summary>
    /// A fraction, passed to Heal as it stands.
    /// </summary>
    private const float CommonHealing = 0.2f;

    private static readonly Color s_SigilColor = new(0.45f, 0.75f, 1f, 0.45f);
    private static readonly Color s_AltarTint = new(0.7f, 0.85f, 1f);
    private static readonly Color s_AltarLight = new(0.45f, 0.7f, 1f);
    private static readonly Color s_ThanksLight = new(0.5f, 0.75f, 1f);
    private static readonly Color s_ThanksToast = new(0.6f, 0.8f, 1f);
    private static readonly Color s_SpentAltar = new(0.5f, 0.5f, 0.55f);

    private SpriteRenderer? m_Altar;

    public override void Build()
    {
        RoomKit.Surround(Room, StationFeet, "prop.around_offering");
        RoomKit.Place(Room, new Station("OfferingAltar", StationFeet)
        {
            Pictures = ["prop.shrine", "prop.ombrel.stele", "prop.column"],
            Tint = s_AltarTint,
            Light = s_AltarLight,
            Prompt = () => Loc.T("ui.dungeon.event.prompt.offer_gear"),
            OnUse = _ => AskForGear(),
            CanUse = () => Ready,
            IsForGood = false,
        }, out m_Altar);
        DrawSigil(s_SigilColor, width: 1.6f).Float(null, RoomKit.TopOf(m_Altar, fallback: 1.4f) + 0.3f, size: 0.875f, spin: false);
    }

    /// <summary>
    /// The promise on each card; its limits must match the branches in Thank, or a hero is told of
    /// one reward and given another.
    /// </summary>
    private static string ThanksFor(Rarity rarity) => rarity switch
    {
        >= Rarity.Rare  => Loc.T("ui.dungeon.event.offering.rare"),
        Rarity.Uncommon => Loc.T("ui.dungeon.event.offering.uncommon"),
        _               => Loc.T("ui.dungeon.event.offering.common"),
    };

    /// <summary>
    /// With no fitting loot, AskForLoot just tells the hero so and the altar stays unspent.
    /// </summary>
    private void AskForGear() => AskForLoot(
        Loc.T("ui.dungeon.event.name.offering"), Loc.T("ui.dungeon.event.offering.sub"), Rarity.Mythic,
        static item => ThanksFor(item.Rarity), GiveUp);

    private void GiveUp(ItemInstance item)
    {
        // Keeps a late answer from costing a second item once the altar is spent.
        if (m_Used)
            return;

        RoomKit.RemoveFromBag(item);
        m_Used = true;
        Cue.Sfx("sfx.shrine", Room.Center);
        Cue.LightFlash(StationFeet, s_ThanksLight, intensity: 1.5f, radius: 5f, seconds: 0.6f);
        Cue.Tell(Loc.T("ui.dungeon.event.offering.done"), color: s_ThanksToast);
        Tint(m_Altar, s_SpentAltar);
        // Last, since it may open another choice; by then the item is gone and m_Used bars the
        // station, whatever the hero answers.
        Thank(item.Rarity);
    }

    private void Thank(Rarity rarity)
    {
        // A false from OfferBoons falls through to the next branch, so a rare item still earns a
        // random boon.
        if (rarity >= Rarity.Rare && OfferBoons())
            return;

        if (rarity >= Rarity.Uncommon)
        {
            RoomKit.GrantRandomBoon(Rng, cursed: false);
            return;
        }

        // The gold grows with depth: a GlobalFloor of 4 gives 4 * 4 + 20 = 36. Common loot earns
        // this and the healing together.
        RoomKit.DropGold(StationFeet + new Vector2(0f, -1.5f), 4 * Floor.GlobalFloor + 20);
        RoomKit.Heal(Party.Acting.Hero, CommonHealing);
    }

    /// <summary>False when there is no choice to be had, and the altar must choose by itself.</summary>
    private bool OfferBoons()
    {
        var offer = DRefs.Guard.Ask(
            DRefs.Blessings, service => service.Offer(BoonsOffered, Rng, includeCursed: false), "event.offering.offer", neutral: []);
        // An empty offer, which is also the neutral answer above, has no first boon and ends here.
        // That first boon is applied as well if the choice comes back with null.
        if (offer.OfType<BlessingDef>().FirstOrDefault() is not { } first || DRefs.UI is not { } ui)
            return false;

        // The item is gone already, also for a friend who drops out before the choice.
        var take = Party.Wrap<BlessingDef?>(boon =>
            DRefs.Try(boon ?? first, static boon => DRefs.Blessings?.Apply(boon), "event.offering.apply"));
        // A false here sends Thank on to the random boon. This choice bypasses Choose and leaves
        // m_Busy alone, as the altar is already spent.
        return DRefs.Try(() => ui.ShowBoonChoice(offer, take), "event.offering.ui");
    }
}
