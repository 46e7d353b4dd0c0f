/*
 * Sets up a shop room: Reserve claims the cells of the rug and the merchant, and Build lays the
 * rug, places the merchant and fills the stands. Rug and MerchantCell are worked out from the
 * room's plan, so reserving and building agree on the same cells. The goods come from Offer, once
 * per stand, while Talk answers whoever addresses the merchant.
 */
using Veyldrift.Contracts;
using Veyldrift.Localization;

namespace Veyldrift.Dungeon;

/// <summary>A merchant behind a carpet with four wares, which cost the run's gold.</summary>
internal sealed partial class ShopContent : RoomContent
{
    private const int RugWidth = 9;
    private const int RugHeight = 3;
    private const string MerchantName = "ui.dungeon.npc.wandering_merchant.name";
    private const int MerchantLines = 3;

    private static readonly Color s_NameColor = new(1f, 0.85f, 0.55f);
    private static readonly Color s_LightColor = new(1f, 0.78f, 0.5f);

    /// <summary>
    /// The integer half of 9 is 4, so with the centre at X = 10 the rug covers columns 6 to 14,
    /// evenly on both sides.
    /// </summary>
    private RectInt Rug => new(CenterCell.X - RugWidth / 2, CenterCell.Y - 2, RugWidth, RugHeight);

    private Vector2Int MerchantCell => new(CenterCell.X, Plan.Rect.YMax - 2);

    public override void Reserve()
    {
        ReserveRect(Rug);
        Grid.FlagRect(Rug, CellFlags.Decal);
        ReserveRect(new RectInt(MerchantCell.X - 1, MerchantCell.Y - 1, 3, 2));
        ReserveCell(new Vector2Int(MerchantCell.X + 3, MerchantCell.Y));
    }

    public override void Build()
    {
        LayRug();
        PlaceMerchant();
        // Stands are two cells apart on the rug's middle row: with the centre at X = 10 they are
        // at 7.5, 9.5, 11.5 and 13.5. A fifth ware would land at 15.5, beyond the rug.
        for (int slot = 0; slot < s_Layout.Length; slot++)
            Offer(s_Layout[slot], new Vector2(CenterCell.X - 3 + 2 * slot + 0.5f, CenterCell.Y - 1 + 0.35f));
        FloorDecorator.AddLight(Room.SceneObject, new Vector2(0f, 0.5f), s_LightColor, intensity: 0.75f, radius: 5.5f);
    }

    private void LayRug()
    {
        foreach (var cell in Rug.Cells())
        {
            int inner = 0;
            // Sets one bit for each side where the rug goes on. A cell at the border lacks the bit
            // of its outer side, which lets the carpet art tell border from middle.
            foreach (var side in SideUtil.All)
                inner |= Rug.Contains(cell + side.Step()) ? 1 << (int)side : 0;
            Floor.Painter.SetDecal(cell, ProceduralArt.Liquid(LiquidStyle.Carpet, inner, frame: 0, variant: 0), Color.White);
        }
    }

    private void PlaceMerchant()
    {
        var feet = new Vector2(MerchantCell.X + 0.5f, MerchantCell.Y + 0.1f);
        var merchant = PropFactory.StandingAnim(
            Room.SceneObject, "Merchant", "npc.merchant.idle", Gfx.Art.TrySprite("npc.merchant"), feet, Color.White, shadowWidth: 0.9f);
        var root = PropFactory.RootOf(merchant)!;
        PropFactory.Blocker(root, new Vector2(0.7f, 0.5f), new Vector2(0f, 0.25f));
        Nameplate.Create(root, MerchantName, new Vector2(0f, 2.1f), s_NameColor, size: 2.2f, showDistance: 4.5f);

        // May be null when the merchant has no renderer; the dialogue then opens without a
        // portrait.
        var portrait = merchant.Renderer.OrNone()?.Sprite;
        WorldInteractable.Add(
            root, "ui.dungeon.prompt.talk", _ => Talk(portrait), radius: 1f, new Vector2(0f, 0.4f), UsePriority.Keeper, isForGood: false);
    }

    private void Talk(Sprite? portrait)
    {
        // The upper bound is exclusive, hence the + 1: the lines are numbered 1 to 3. The wares
        // were rolled in Build, so talking does not change them.
        string line = Loc.T(DungeonText.Line("wandering_merchant", Rng.Range(1, MerchantLines + 1)));
        DRefs.Try((line, portrait), static it => DRefs.UI?.ShowDialogue(Loc.T(MerchantName), it.line, it.portrait, null, atTop: true), "ui.dialogue");
    }
}
