/*
 * Builds and poses what is seen of a gate. BuildArch makes a frame with a leaf and a floor shadow,
 * while BuildBars makes one set of bars per door cell. Apply chooses sprites and visibility from
 * Closed, then calls Pose, which shapes the parts by m_Moved, the progress of the movement from 0
 * to 1. Both cope with a gate that has only bars or only a leaf.
 */
using Veyldrift.Gfx;

namespace Veyldrift.Dungeon;

public sealed partial class DoorGate
{
    private const float LeafTintShare = 0.5f;
    private const float BarTintShare = 0.4f;
    private const float LeafSquash = 0.12f;
    private const float ThinnestBars = 0.001f;

    // An open leaf hangs on the wall, behind everybody; a shut one stands in the doorway.
    private const int OpenLeafOrder = DungeonPainter.WallDecorOrder + 1;

    private readonly List<SpriteRenderer> m_Bars = new(3);
    private SpriteRenderer? m_Leaf;
    /// <summary>
    /// Set together with m_Leaf, which is why Apply uses it after checking the leaf alone.
    /// </summary>
    private SortingGroup? m_LeafGroup;
    private Sprite? m_LeafOpen;
    private Sprite? m_LeafClosed;

    /// <summary>
    /// Tries the theme's own kit, then the shared props, then the base set. If all fail the result
    /// is null and AddFrame leaves the piece out.
    /// </summary>
    private static Sprite? FrameSprite(BiomeTheme theme, string name) =>
        theme.KitSprite(name).OrNone() ?? Art.TrySprite("prop." + name).OrNone() ?? Art.TrySprite(BiomeTheme.Base + name);

    /// <summary>
    /// A share of 0 gives white and 1 the full tint: a channel of 0.6 at share 0.5 becomes 0.8.
    /// </summary>
    private static Color TowardsWhite(Color tint, float share) => Color.Lerp(Color.White, tint, share);

    private void BuildArch(BiomeTheme theme)
    {
        m_LeafClosed = Art.Sprite("prop.doors_leaf_closed");
        m_LeafOpen = Art.TrySprite("prop.doors_leaf_open");
        SceneObject.Add<SortingGroup>().SortingLayer = DrawLayers.Entities;

        float half = Door.Cells.Width / 2f;
        AddFrame("FrameL", FrameSprite(theme, "doors_frame_left"), Vector2.Left * half, theme.WallTint);
        AddFrame("FrameR", FrameSprite(theme, "doors_frame_right"), Vector2.Right * half, theme.WallTint);

        // The open sprite may be missing. The closed one then stands in here, since the leaf's
        // position and the height of the top frame are both taken from this sprite.
        var leaf = m_LeafOpen.Exists() ? m_LeafOpen : m_LeafClosed;
        m_Leaf = AddPiece("Leaf", leaf, Vector2.Zero, TowardsWhite(theme.WallTint, LeafTintShare), order: 0);
        m_LeafGroup = m_Leaf.SceneObject.Add<SortingGroup>();
        m_LeafGroup.SortingLayer = DrawLayers.Entities;
        m_LeafGroup.SortingOrder = OpenLeafOrder;
        m_LeafGroup.SortsAtRoot = true;

        AddFrame("FrameTop", FrameSprite(theme, "doors_frame_top"), Vector2.Up * leaf.Bounds.Size.Y, theme.WallTint);
        LayShadow();
    }

    /// <summary>The wall's shadow on the floor goes on before the gate.</summary>
    private void LayShadow()
    {
        var strip = new SceneObject("Shadow", SceneObject);
        var group = strip.Add<SortingGroup>();
        group.SortingLayer = DrawLayers.Shadows;
        group.SortsAtRoot = true;
        // XMax is exclusive; the shadow lies on the row of cells just below the doorway.
        for (int x = Door.Cells.XMin; x < Door.Cells.XMax; x++)
        {
            var place = CellGrid.CellCenter(x, Door.Cells.YMin - 1);
            PropFactory.Flat(strip, "Cell", ProceduralSprites.ShadowTop, place, Color.White, DrawLayers.Shadows, order: 0);
        }
    }

    private void AddFrame(string name, Sprite? sprite, Vector2 foot, Color tint)
    {
        if (sprite.Exists())
            AddPiece(name, sprite, foot, tint, order: 1);
    }

    /// <summary>The foot is where the middle of the sprite's lower edge goes.</summary>
    private SpriteRenderer AddPiece(string name, Sprite sprite, Vector2 foot, Color tint, int order)
    {
        var piece = PropFactory.Flat(SceneObject, name, sprite, default, tint, DrawLayers.Entities, order);
        // Offsets by the sprite's bounds, so its pivot does not matter: with a centre X of 0.1 and
        // a lower edge at -0.5, foot (1, 0) gives position (0.9, 0.5).
        piece.Transform.LocalPosition = foot - new Vector2(sprite.Bounds.Center.X, sprite.Bounds.Min.Y);
        return piece;
    }

    private void BuildBars(BiomeTheme theme)
    {
        // A door narrower than it is high gets the side view; a square one gets the front view.
        var sprite = Door.Cells.Width < Door.Cells.Height ? ProceduralArt.GateBarsSide : ProceduralArt.GateBars;
        foreach (var (x, y) in Door.Cells)
        {
            var tint = TowardsWhite(theme.WallTint, BarTintShare);
            m_Bars.Add(PropFactory.Standing(SceneObject, "Bars", sprite, new Vector2(x + 0.5f, y), tint));
        }
    }

    /// <summary>Shows what belongs to the gate's state; while it moves, the bars are seen either way.</summary>
    private void Apply()
    {
        if (m_Leaf.Exists())
        {
            // Only the sprite is swapped, not the position, so both leaf sprites must sit alike on
            // their pivots. Without an open sprite the leaf is hidden while the gate is open.
            m_Leaf.Sprite = Closed ? m_LeafClosed : m_LeafOpen;
            m_Leaf.Enabled = m_Leaf.Sprite.Exists();
            // With its own group on, the leaf sorts at the root by OpenLeafOrder; with it off, it
            // sorts inside the gate's group, behind the frame.
            m_LeafGroup!.Enabled = !Closed;
        }

        // Bars of an opening gate stay visible until the movement is complete, so that they can be
        // seen sinking.
        foreach (var bar in m_Bars)
            bar.Enabled = Closed || m_Moved < 1f;
        Pose();
    }

    /// <summary>Bars grow out of the floor; a leaf falls shut and settles.</summary>
    private void Pose()
    {
        float eased = Maths.SmoothStep(m_Moved);
        // The height of the bars, from 0 to 1: it grows with the progress when shutting and
        // shrinks with it when opening.
        float raised = Closed ? eased : 1f - eased;
        foreach (var bar in m_Bars)
        {
            bar.Transform.LocalScale = new Vector2(1f, MathF.Max(raised, ThinnestBars));
            PropFactory.AlignBottom(bar);
            // Multiplies in place, so it relies on AlignBottom having just set the position;
            // otherwise the shrinking would add up over calls.
            bar.Transform.LocalPosition *= new Vector2(1f, raised);
        }

        if (!m_Leaf.Exists())
            return;

        // A shutting leaf starts 1.12 wide and 0.88 high and settles at 1 by 1; width and height
        // add up to 2 throughout. An open leaf keeps its plain size.
        float width = Closed ? 1f + LeafSquash * (1f - eased) : 1f;
        m_Leaf.Transform.LocalScale = new Vector2(width, 2f - width);
    }
}
