/*
 * Places torches, candles, columns, breakables and fountains under m_Props, and records in m_Grid
 * the cells that several of them take up. Torches and burning props pass through Kindle or
 * AddCandlelight, which attach a light and add the position to m_Flames. IsDark measures against
 * that list when walls are dressed, so a flame placed later has no say in where pilaster torches
 * and vigils go. Where art is lacking, a method draws a plainer substitute or places nothing.
 */
using Veyldrift.Gfx;

namespace Veyldrift.Dungeon;

// The single things that a floor, and the hub, is furnished with.
public sealed partial class FloorDecorator
{
    private const string CandleKey = "prop.candle";
    private const string ColdCandleKey = "prop.candle_cold";
    private const int TorchOrder = DungeonPainter.WallDecorOrder + 2;
    private const int FountainOrder = DungeonPainter.WallDecorOrder + 1;
    private const int CircleOrder = 10;
    /// <summary>
    /// Above the Hazards and Glow layers, which share FloorDecal at orders 2 and 3.
    /// </summary>
    private const int BasinOrder = 15;
    private const float PropPaleness = 0.7f;
    private const float HaloAlpha = 0.5f;
    private const float CandleRadius = 2.1f;
    private const float TorchIntensity = 0.95f;
    private const float TorchRadius = 4.6f;

    // Units from the lower edge of its cell to a thing's feet.
    private const float StoneLift = 0.02f;
    private const float PropLift = 0.04f;
    private const float ClutterLift = 0.08f;
    private const float CandleLift = 0.15f;

    /// <summary>
    /// Matched anywhere within an art key: "prop.ombrel.candles_a" contains "candle" and so gets a
    /// light in PlaceProp.
    /// </summary>
    private static readonly string[] s_BurningWords = ["candle", "torch"];
    private static readonly Vector2 s_TorchOffset = new(0.5f, 0.55f);
    private static readonly Vector2 s_TorchLightOffset = new(0f, -0.4f);
    private static readonly Vector2 s_FlameOffset = new(0f, 0.2f);
    private static readonly Color s_CandleFlame = new(1f, 0.85f, 0.6f);
    private static readonly Color s_BloodGlow = new(1f, 0.3f, 0.3f);
    private static readonly Color s_WaterGlow = new(0.4f, 0.65f, 1f);
    private static readonly Color s_Splinters = new(0.55f, 0.38f, 0.24f);

    /// <summary>A flickering light at an offset from its fixture. Keep the result to dim it.</summary>
    public static SceneObject? AddLight(SceneObject? parent, Vector2 offset, Color color, float intensity, float radius)
    {
        var anchor = new SceneObject("LightAnchor", parent);
        anchor.Transform.LocalPosition = offset;
        return DungeonLights.Attach(anchor, color, intensity, radius, flicker: true);
    }

    public void Torch(Vector2Int face)
    {
        m_Grid.AddFlags(face.X, face.Y, CellFlags.WallDecor);
        var center = face + s_TorchOffset;
        if (Art.HasSprite(m_Theme.TorchKey))
        {
            Kindle(TorchFlame(m_Props, center, TorchOrder), TorchIntensity, TorchRadius);
            return;
        }

        // TorchKey already falls back from the kit's torch to the usual one, so this glow is drawn
        // only when neither has art.
        var glow = m_Theme.TorchColor.WithAlpha(0.55f);
        var sconce = PropFactory.Flat(
            m_Props, "Sconce", ProceduralSprites.Glow, center, glow, DrawLayers.Entities, TorchOrder, PropFactory.Additive);
        sconce.Transform.LocalScale = new Vector2(0.6f, 0.8f);
        Kindle(sconce.SceneObject, intensity: 0.9f, radius: 4.4f);
    }

    public void Candle(Vector2 feet, bool lit)
    {
        if (!Art.HasSprite(CandleKey))
            return;

        // Without cold art an unlit candle borrows the burning picture, but it still gets no light
        // and does not count as a flame.
        string key = lit || !Art.HasSprite(ColdCandleKey) ? CandleKey : ColdCandleKey;
        var candle = PropFactory.StandingAnim(m_Props, "Candle", key, null, feet, Color.White, shadowWidth: 0.35f);
        var (x, y) = CellGrid.WorldToCell(feet);
        m_Grid.AddFlags(x, y, CellFlags.Decal);
        if (lit)
            AddCandlelight(PropFactory.RootOf(candle)!);
    }

    /// <summary>
    /// The plinth reaches from 0.03 to 0.65 above the feet (0.34 plus or minus 0.31), so only the
    /// foot of the column stops anybody, not its full height.
    /// </summary>
    public void Column(Vector2Int cell)
    {
        if (m_Column.Exists())
            Stonework("Column", m_Column, cell, shadowWidth: 1.1f, new Bounds(new Vector2(0f, 0.34f), new Vector2(0.82f, 0.62f)));
    }

    /// <summary>A crate, a barrel or an urn; none without any such art.</summary>
    public Destructible? Breakable(Vector2Int cell, float lootScale)
    {
        var sprite = m_Rng.Pick(m_Breakables);
        if (!sprite.Exists())
            return null;

        // The order of the draws from m_Rng matters: sprite, flip, then health. Moving or adding
        // one changes what later draws give for the same seed.
        var (feet, flipX) = (Feet(cell.X, cell.Y, PropLift), m_Rng.Chance(0.5f));
        float health = 10f + m_Rng.Range(0f, 6f);
        var crate = PropFactory.Standing(m_Props, "Crate", sprite, feet, PaleFloorTint(PropPaleness), shadowWidth: 0.85f, flipX);
        // Four fifths of the picture's width, held within 0.5 to 0.9: a sprite 1 unit wide gives
        // 0.8, one of 1.5 gives 0.9 instead of 1.2.
        var size = new Vector2(Maths.Clamp(0.8f * sprite.Bounds.Size.X, 0.5f, 0.9f), 0.6f);
        return Destructible.Make(PropFactory.RootOf(crate)!, crate, m_Grid, cell, health, lootScale, size, s_Splinters);
    }

    /// <summary>A spout on a wall face with its basin below, which is returned; none without the art.</summary>
    public SceneObject? WallFountain(Vector2Int face, bool blood, SceneObject? parent)
    {
        var basin = DrawFountain(parent.Exists() ? parent : m_Props, m_Theme, face, blood);
        if (!basin.Exists())
            return null;

        // Flags are set only once the basin exists, so missing art leaves the cells free. For a
        // face at (5, 10) the basin blocks (5, 9), and the wall decor takes (5, 10) and (5, 11),
        // where the top piece goes.
        m_Grid.AddFlags(face.X, face.Y - 1, CellFlags.Blocked | CellFlags.Decal);
        m_Grid.FlagRect(new RectInt(face.X, face.Y, 1, 2), CellFlags.WallDecor);
        PropFactory.Blocker(basin, size: new Vector2(0.9f, 0.6f), offset: new Vector2(0f, 0.1f));
        AddLight(basin, new Vector2(0f, 0.2f), blood ? s_BloodGlow : s_WaterGlow, intensity: 0.55f, radius: 2.2f);
        return basin;
    }

    /// <summary>Only the picture of a <see cref="WallFountain"/>: nobody runs into it, and its cells stay as they are.</summary>
    internal static SceneObject? DrawFountain(SceneObject parent, BiomeTheme theme, Vector2Int face, bool blood)
    {
        string liquid = blood ? "red" : "blue";
        string spoutKey = "prop.wall_fountain_mid_" + liquid, basinKey = "prop.wall_fountain_basin_" + liquid;
        // Both keys are checked before anything is drawn, so that a spout never appears without
        // its basin. The top is optional.
        if (!Art.HasSprite(spoutKey) || !Art.HasSprite(basinKey))
            return null;

        Vector2 center = CellGrid.CellCenter(face), below = center + Vector2.Down;
        if (theme.FountainTops is [var top, ..])
            PropFactory.OnWall(parent, "FountainTop", top, face + Side.North.Step(), theme.WallTint, orderOffset: 1);
        PropFactory.FlatAnim(parent, "FountainMid", spoutKey, null, center, theme.WallTint, DrawLayers.Entities, FountainOrder);
        var basinTint = Color.Lerp(theme.FloorTint, Color.White, 0.6f);
        return PropFactory.FlatAnim(parent, "FountainBasin", basinKey, null, below, basinTint, DrawLayers.FloorDecal, BasinOrder).SceneObject;
    }

    private static Vector2 Feet(int x, int y, float lift) => new(x + 0.5f, y + lift);

    private void Statue(Vector2Int cell) =>
        Stonework("Statue", m_Rng.Pick(m_Statues), cell, shadowWidth: 1f, new Bounds(new Vector2(0f, 0.3f), new Vector2(0.8f, 0.6f)));

    /// <summary>
    /// The plinth is measured from the feet, not from the cell's corner. The Blocked flag also
    /// keeps PilasterFeet from setting a column where this cell is in its way.
    /// </summary>
    private void Stonework(string name, Sprite? sprite, Vector2Int cell, float shadowWidth, Bounds plinth)
    {
        var stone = PropFactory.Standing(m_Props, name, sprite, Feet(cell.X, cell.Y, StoneLift), m_Theme.WallTint, shadowWidth);
        PropFactory.Blocker(PropFactory.RootOf(stone)!, plinth.Size, plinth.Center);
        m_Grid.AddFlags(cell.X, cell.Y, CellFlags.Blocked);
    }

    /// <summary>
    /// Sets no cell flags: the caller must do so, as Vigils does with Decal.
    /// </summary>
    private SceneObject PlaceProp(string key, Vector2 feet, float shadowWidth, float lightRadius = CandleRadius)
    {
        var (tint, flipX) = (PaleFloorTint(PropPaleness), m_Rng.Chance(0.5f));
        Component prop = Art.HasAnim(key)
            ? PropFactory.StandingAnim(m_Props, "BiomeProp", key, null, feet, tint, shadowWidth, flipX)
            : PropFactory.Standing(m_Props, "BiomeProp", Art.Sprite(key), feet, tint, shadowWidth, flipX);
        var root = PropFactory.RootOf(prop)!;
        if (s_BurningWords.Any(key.Contains))
            AddCandlelight(root, lightRadius);
        return root;
    }

    /// <summary>
    /// Only the picture: the caller passes the result to Kindle, or it sheds no light and IsDark
    /// ignores it. The halo's position is worked out from center, although the torch is its parent.
    /// </summary>
    private SceneObject TorchFlame(SceneObject parent, Vector2 center, int order)
    {
        var torch = PropFactory
            .FlatAnim(parent, "Torch", m_Theme.TorchKey, null, center, Color.White, DrawLayers.Entities, order, PropFactory.Unlit)
            .SceneObject;
        var glow = m_Theme.TorchColor.WithAlpha(HaloAlpha);
        PropFactory.Flat(
            torch, "Halo", ProceduralSprites.Halo, center + s_FlameOffset, glow, DrawLayers.Entities, order + 1, PropFactory.Additive);
        return torch;
    }

    private void Kindle(SceneObject torch, float intensity, float radius)
    {
        AddLight(torch, s_TorchLightOffset, m_Theme.TorchColor, intensity, radius);
        // The torch's own position is kept, not that of its light, which hangs 0.4 lower.
        m_Flames.Add(torch.Transform.Position);
    }

    private void AddCandlelight(SceneObject prop, float radius = CandleRadius)
    {
        // Two fifths of the way from the theme's torch colour to the candle's: the hub's green of
        // 0.66 becomes 0.736.
        AddLight(prop, new Vector2(0f, 0.4f), Color.Lerp(m_Theme.TorchColor, s_CandleFlame, 0.4f), intensity: 0.6f, radius);
        // Vigils tests its spots lazily, one after another, so a candle recorded here already
        // rules out the next spot within DarkDistance of it.
        m_Flames.Add(prop.Transform.Position);
    }
}
