/*
 * Fills a hidden room from left-over needs, in a fixed order: sigil, mask, a captive of the act, a
 * captive of the biome, then a page of lore. Each thing placed takes the next position from
 * NextSlot, so the order of the checks also decides who gets the middle. If none of the first four
 * is due, a hoard makes up for it. Build sets m_HasSigil through PlaceSigil, and OnEnter uses it
 * later.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Gfx;
using Veyldrift.Localization;
using Veyldrift.Run;
using Veyldrift.Save;

namespace Veyldrift.Dungeon;

/// <summary>The hidden room. What lies on its three pedestals depends on what the run and the profile still lack.</summary>
internal sealed partial class SecretContent : RoomContent
{
    /// <summary>
    /// Limits the captives only. Sigil and mask are placed without asking, but together they just
    /// reach it.
    /// </summary>
    private const int MostFinds = 2;

    private static readonly Color s_LightColor = new(0.75f, 0.55f, 1f);

    private int m_Slot;
    private bool m_HasSigil;

    public override void Reserve() => ReserveRect(new RectInt(CenterCell.X - 3, CenterCell.Y - 1, 7, 3));

    public override void Build()
    {
        FloorDecorator.AddLight(Room.SceneObject, Vector2.Up, s_LightColor, intensity: 0.9f, radius: 5f);
        int finds = 0;
        if (IsSigilDue())
        {
            PlaceSigil(NextSlot());
            finds++;
        }

        if (IsMaskDue())
        {
            PlaceMask(NextSlot());
            finds++;
        }

        if (finds < MostFinds && RescueCage.ForSecret(Party.Run?.Act ?? 1) is { } captive)
        {
            RescueCage.Spawn(Room.SceneObject, Floor.Theme, NextSlot(), captive);
            finds++;
        }

        if (finds < MostFinds && BiomeCaptive() is { } neighbour && !RescueCage.IsRescued(neighbour))
        {
            RescueCage.Spawn(Room.SceneObject, Floor.Theme, NextSlot(), neighbour);
            finds++;
        }

        // A page does not count as a find, so it can lie beside two finds, or beside the hoard
        // when there are none.
        if (NextPage() is { } page)
            PlaceLectern(NextSlot(), page);
        if (finds == 0)
            PlaceHoard(NextSlot());
    }

    public override void OnEnter(bool firstVisit)
    {
        base.OnEnter(firstVisit);
        if (firstVisit && m_HasSigil)
            Cue.Toast(Loc.T("msg.dungeon.sigil"), Art.TrySprite("pickup.sigil"), s_SigilToast);
    }

    /// <summary>The first find lies in the middle, the next ones left and right of it. A fourth shares the place of the third.</summary>
    private Vector2 NextSlot()
    {
        // With the centre cell at X = 10 the places are 10.5, 7.5 and 13.5, all within the seven
        // reserved columns.
        int aside = m_Slot++ switch { 0 => 0, 1 => -3, _ => 3 };
        return new Vector2(CenterCell.X + aside + 0.5f, CenterCell.Y + 0.3f);
    }

    /// <summary>
    /// Without a run there is no count to compare, so no sigil is due.
    /// </summary>
    private bool IsSigilDue() =>
        Floor.Mode != RunMode.Tutorial && Party.Run is { } run && run.Sigils < RunMath.SigilsDue(run.Act);

    /// <summary>
    /// The neutral answer is false: if progression cannot tell, the class counts as locked and the
    /// mask is offered.
    /// </summary>
    private bool IsMaskDue() => Floor.BiomeId == "sewers" && !Profile.Data.HasFlag(MaskFlag)
        && !DRefs.Guard.Ask(DRefs.Progression, static heroes => heroes.IsClassUnlocked(MaskClass), "progression.plague", neutral: false);

    /// <summary>
    /// Biomes not listed have no captive, and Build then skips that step.
    /// </summary>
    private string? BiomeCaptive() => Floor.BiomeId switch
    {
        "crypts"              => "pilgrim",
        "wood" or "frost"     => "gravedigger",
        "cinder" or "citadel" => "caged_imp",
        _                     => null,
    };

    /// <summary>The biome's first page of lore that the player has not read.</summary>
    private LoreDef? NextPage() => ContentDB.Lore.All
        .Where(page => page.BiomeId == Floor.BiomeId && !Profile.Data.HasFlag(page.FoundFlag))
        .MinBy(page => page.Order);
}
