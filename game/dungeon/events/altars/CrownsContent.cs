/*
 * Offers up to three boons drawn from a fixed list and grants one of them. Using the vault runs
 * Open, which fills m_Offer on first need and shows it through Choose; Take reads the picked index
 * against that same array. Once a crown is taken, or when none can be offered, m_Used closes the
 * station.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Localization;

namespace Veyldrift.Dungeon;

/// <summary>A vault with three crowns that the run does not wear yet. One may be taken.</summary>
[Event(RoomVariant.EventCrowns, FromFloor = 8, Weight = 0.6f)]
internal sealed class CrownsContent : EventContent
{
    private const int CrownsOffered = 3;

    /// <summary>
    /// Ids of boons; one that RoomKit.Boon cannot resolve is silently left out of the draw.
    /// </summary>
    private static readonly string[] s_Crowns =
        ["crown_blood", "crown_haste", "crown_greed", "crown_storm", "crown_risk", "crown_hearth"];

    private static readonly Color s_SigilColor = new(1f, 0.75f, 0.3f, 0.5f);
    private static readonly Color s_VaultTint = new(1f, 0.9f, 0.6f);
    private static readonly Color s_VaultLight = new(1f, 0.75f, 0.35f);
    private static readonly Color s_CardColor = new(1f, 0.62f, 0.2f);
    private static readonly Color s_EmptyVault = new(0.5f, 0.5f, 0.55f);

    // Drawn at the first look, and kept for every later one.
    private BlessingDef[] m_Offer = [];
    private SpriteRenderer? m_Vault;

    public override void Build()
    {
        RoomKit.Surround(Room, StationFeet, "prop.around_crowns");
        RoomKit.Place(Room, new Station("CrownVault", StationFeet)
        {
            Pictures = ["prop.ombrel.sarcophagus_a", "prop.ombrel.stele", "prop.shrine"],
            Tint = s_VaultTint,
            Light = s_VaultLight,
            Prompt = () => Loc.T("ui.dungeon.event.prompt.crown"),
            OnUse = _ => Open(),
            CanUse = () => Ready,
            IsForGood = false,
        }, out m_Vault);
        // Comes after the vault is placed, because the floating crown's height is measured from
        // the top of m_Vault.
        DrawSigil(s_SigilColor, width: 1.8f)
            .Float(Icon("icon.brindle.wizard_crown_1"), RoomKit.TopOf(m_Vault, fallback: 1.4f) + 0.3f, size: 1f, spin: true);
    }

    private void Open()
    {
        // Closing the choice and opening it again shows the same crowns, so a hero cannot reroll
        // them, and Rng is not drawn from again.
        if (m_Offer.Length == 0)
            m_Offer = DrawOffer();
        // Still empty after the draw means that no crown is left to give, so the vault is spent
        // without a choice.
        if (m_Offer.Length == 0)
        {
            m_Used = true;
            Cue.Tell(Loc.T("ui.dungeon.event.used"));
            return;
        }

        Choose(Loc.T("ui.dungeon.event.name.crowns"), Loc.T("ui.dungeon.event.crowns.sub"), [.. m_Offer.Select(CardOf)], Take);
    }

    private BlessingDef[] DrawOffer()
    {
        var pool = s_Crowns.Where(id => RoomKit.BoonStacks(id) == 0).Select(RoomKit.Boon).OfType<BlessingDef>().ToList();
        // Shorter than three when the pool is: two crowns left make two cards, and an empty pool
        // makes an empty offer.
        var offer = new BlessingDef[Math.Min(CrownsOffered, pool.Count)];
        for (int i = 0; i < offer.Length; i++)
        {
            int drawn = Rng.Range(0, pool.Count);
            offer[i] = pool[drawn];
            // Taking the drawn crown out keeps it from being offered twice. From a full pool of
            // six the draws run over 6, 5 and then 4 entries.
            pool.RemoveAt(drawn);
        }

        return offer;
    }

    private static ChoiceOption CardOf(BlessingDef crown) => Opt(
        Loc.T(crown.NameKey), Loc.T(crown.DescKey), Icon(crown.IconKey), s_CardColor, tag: Loc.T("ui.dungeon.event.crowns.tag"));

    private void Take(int card)
    {
        // The cast turns the -1 of a closed choice into a number beyond the array, so one test
        // covers both ends.
        if (m_Used || (uint)card >= (uint)m_Offer.Length)
            return;

        RoomKit.GrantBoon(m_Offer[card].Id);
        m_Used = true;
        Cue.Tell(Loc.T("ui.dungeon.event.crowns.taken"));
        Tint(m_Vault, s_EmptyVault);
    }
}
