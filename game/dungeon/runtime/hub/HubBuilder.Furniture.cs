/*
 * Sets out solid furniture, graves, clutter and braziers, and holds the small helpers for it that
 * the rest of the builder uses too. Cells are mostly tested with IsSpawnable first; then the prop
 * is made, and Block gives it a collider and marks its cell in the grid. Whatever is placed first
 * therefore keeps its cell, and later furniture for the same cell is left out.
 */
using Veyldrift.Gfx;

namespace Veyldrift.Dungeon;

// What makes the town look lived in.
public sealed partial class HubBuilder
{
    private const string BrazierKey = "prop.town_brazier";

    private static readonly Vector2 s_BrazierFlame = new(0f, 1.2f);

    private static readonly string[] s_GraveKeys =
        ["prop.ombrel.stele", "prop.ombrel.coffin_upright_a", "prop.ombrel.coffin_upright_b", "prop.gravestone", "prop.cross"];

    private static readonly string[] s_ClutterKeys =
    [
        "prop.ombrel.crate_stack_a", "prop.ombrel.crate_stack_b", "prop.ombrel.crate_a", "prop.ombrel.crate_broken_a",
        "prop.ombrel.urn_purple_a", "prop.ombrel.urn_green_b", "prop.ombrel.urn_purple_broken_b",
    ];

    private static readonly Vector2Int[] s_ClutterCells =
    [
        new(-16, 9), new(-15, 9), new(16, 9), new(16, 8), new(-16, -9), new(16, -9), new(15, -9), new(23, -4), new(-23, -3), new(-17, 4),
        new(-17, -6), new(17, 4), new(17, -6), new(-10, -9), new(-6, -9), new(6, -9), new(10, -9), new(-9, 9), new(9, 9), new(23, 3), new(-23, 3),
    ];

    private static readonly Vector2Int[] s_Posts = [new(-14, 7), new(14, 7), new(-15, -8), new(14, -8)];
    private static readonly Vector2Int[] s_Braziers = [new(-6, 4), new(6, 4)];
    private static readonly Vector2[] s_CornerCandles = [new(-16.5f, 10.2f), new(17.5f, 10.2f), new(-2.6f, 15.2f), new(3.6f, 15.2f)];

    /// <summary>The first of the pictures that there is; none on a cell that is taken.</summary>
    private void Furniture(Vector2Int cell, params ReadOnlySpan<string?> keys)
    {
        var sprite = Art.FirstSprite(keys);
        // Without a picture, or on a cell that is not free, nothing is made and nothing is marked.
        if (!sprite.Exists() || !m_Grid.IsSpawnable(cell.X, cell.Y))
            return;

        var thing = PropFactory.Standing(Props, "Furniture", sprite, FeetIn(cell), Tinted(m_Theme.FloorTint, 0.25f), shadowWidth: 0.9f);
        // The collider follows the picture's width within limits: 1 unit wide gives 0.8, 3 units
        // are held at 1.6. Only the one cell is marked, however wide the collider is.
        Block(PropFactory.RootOf(thing)!, cell, new(Maths.Clamp(0.8f * sprite.Bounds.Size.X, 0.5f, 1.6f), 0.5f), height: 0.25f);
    }

    private void DigGraves()
    {
        var graves = BiomeTheme.AllOf(s_GraveKeys).ToList();
        // Every second column, leaving out the outermost on both sides: an area from 0 to 9 gets
        // graves at 1, 3, 5 and 7.
        for (int x = s_Graveyard.XMin + 1; x < s_Graveyard.XMax - 1; x += 2)
        {
            var cell = new Vector2Int(x, s_Graveyard.YMin + 1);
            if (!m_Grid.IsSpawnable(cell.X, cell.Y))
                continue;

            // Skulls lie here only when none of the grave pictures exists, and they use no draw of
            // m_Rng.
            if (graves.Count > 0)
                DigGrave(cell, m_Rng.Pick(graves)!, m_Rng.Chance(0.5f));
            else if (m_Theme.Skull.Exists())
                LaySkull(cell);
        }

        m_Decorator.Candle(new(s_Graveyard.XMin + 0.6f, s_Graveyard.YMin + 2.3f), lit: true);
        m_Decorator.Candle(new(s_Graveyard.XMax - 0.6f, s_Graveyard.YMin + 2.3f), lit: false);
    }

    private void DigGrave(Vector2Int cell, Sprite sprite, bool flipX)
    {
        var grave = PropFactory.Standing(Props, "Grave", sprite, FeetIn(cell), Tinted(m_Theme.WallTint, 0.5f), shadowWidth: 0.8f, flipX);
        Block(PropFactory.RootOf(grave)!, cell, new(0.7f, 0.4f), height: 0.2f);
    }

    /// <summary>
    /// A decal on the floor, so it gets no collider. The flag keeps Pave from laying flagstones
    /// over it.
    /// </summary>
    private void LaySkull(Vector2Int cell)
    {
        m_Painter.SetDecal(cell, m_Theme.Skull, new Color(0.8f, 0.8f, 0.8f));
        m_Grid.AddFlags(cell.X, cell.Y, CellFlags.Decal);
    }

    private void Clutter()
    {
        // The pick is drawn before Furniture tests the cell, so a taken cell uses up a draw as
        // well. The crate stands in when the picked picture is missing.
        foreach (var cell in s_ClutterCells)
            Furniture(cell, m_Rng.Pick(s_ClutterKeys)!, "prop.crate");
        foreach (var cell in s_Posts)
            Furniture(cell, "prop.town_signpost", "prop.ombrel.post_chains", "prop.ombrel.post_tall");
        foreach (var cell in s_Braziers)
            LightBrazier(cell);
        foreach (var feet in s_CornerCandles)
            m_Decorator.Candle(feet, lit: true);
    }

    private void LightBrazier(Vector2Int cell)
    {
        // Without the animation a cauldron takes the brazier's place, and it gives no light.
        if (!Art.HasAnim(BrazierKey))
        {
            Furniture(cell, "prop.ombrel.post_cauldron", "prop.ombrel.cauldron_a");
            return;
        }

        // This way does not go through Furniture, so the cell has to be tested here.
        if (!m_Grid.IsSpawnable(cell.X, cell.Y))
            return;

        var fire = PropFactory.StandingAnim(Props, "Brazier", BrazierKey, null, FeetIn(cell), Color.White, shadowWidth: 0.9f);
        fire.SceneObject.Get<SpriteRenderer>()!.Material = PropFactory.Unlit.OrNone() ?? PropFactory.Lit;
        Block(PropFactory.RootOf(fire)!, cell, new(0.8f, 0.5f), height: 0.25f);
        FloorDecorator.AddLight(Props, FeetIn(cell) + s_BrazierFlame, s_FireLight, intensity: 0.75f, radius: 3.8f);
    }

    /// <summary>
    /// The middle of the cell's width, just above its lower edge: cell (-6, 4) gives (-5.5, 4.05).
    /// </summary>
    private static Vector2 FeetIn(Vector2Int cell) => new(cell.X + 0.5f, cell.Y + 0.05f);

    /// <summary>
    /// The share says how far white moves towards the tint: a channel of 0.6 at a share of 0.25
    /// becomes 0.9.
    /// </summary>
    private static Color Tinted(Color tint, float share) => Color.Lerp(Color.White, tint, share);

    /// <summary>
    /// The collider and the grid flag belong together: one stops bodies, the other tells whoever
    /// asks the grid. The height lifts the collider above the feet.
    /// </summary>
    private void Block(SceneObject thing, Vector2Int cell, Vector2 size, float height)
    {
        PropFactory.Blocker(thing, size, new(0f, height));
        m_Grid.AddFlags(cell.X, cell.Y, CellFlags.Blocked);
    }
}
