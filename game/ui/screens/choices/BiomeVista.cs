/*
 * Builds a small still scene from image tiles and repaints it for a given biome. The constructor
 * creates the tiles, pillars, lamps and lights once and places what does not depend on a biome.
 * Show then takes sprites and tints from the biome's theme, and may be called again for another
 * biome because it overwrites them in place.
 */
using Veyldrift.Data;
using Veyldrift.Dungeon;
using Veyldrift.Gfx;

namespace Veyldrift.UI;

/// <summary>A look into a biome: its own wall and floor by torchlight, as the player will find them.</summary>
internal sealed class BiomeVista
{
    private const int Columns = 11;
    private const int WallRows = 2;
    private const int FloorRows = 3;
    private const float TileSize = 16f;

    // Where the wall meets the floor, from the lower edge.
    private const float WallFoot = FloorRows * TileSize - 2f;

    private const float EdgeLight = 0.45f;
    private const float LampDistance = 44f;

    /// <summary>
    /// Row by row from the bottom: the first FloorRows rows are floor, the rest wall.
    /// </summary>
    private readonly Image[] m_Tiles = new Image[Columns * (WallRows + FloorRows)];
    private readonly Image[] m_Pillars = new Image[2];
    private readonly Image[] m_Lamps = new Image[2];
    private readonly Image[] m_Lights = new Image[2];

    public BiomeVista(UIRect window)
    {
        var view = UIKit.Rect(window, "Vista");
        for (int i = 0; i < m_Tiles.Length; i++)
        {
            // Tile 24 gives row 2 and column 2, so it lies at x (2 - 5) * 16 = -48 and y 2 * 16 -
            // 2 = 30.
            var (row, column) = Math.DivRem(i, Columns);
            m_Tiles[i] = CoreWidgets.SpriteImage(view, null, Color.White, "Tile");
            m_Tiles[i].Rect.Place(Anchor.Bottom, new(TileSize, TileSize), new((column - Columns / 2) * TileSize, row * TileSize - 2f));
        }

        for (int i = 0; i < 2; i++)
        {
            m_Pillars[i] = CoreWidgets.SpriteImage(view, null, Color.White, "Pillar");
            m_Lamps[i] = CoreWidgets.SpriteImage(view, null, Color.White, "Lamp");
            m_Lights[i] = CoreWidgets.Glow(view, Color.White, new(90f, 70f), "Light");
            m_Lights[i].Rect.Place(Anchor.Bottom, new(90f, 70f), new(Side(i) * LampDistance, WallFoot + 12f), Anchor.Middle);
        }
    }

    public void Show(BiomeDef biome)
    {
        var theme = BiomeTheme.For(biome);
        // Seeded with the act, so the same biome draws the same numbers, and its tiles do not
        // change between showings.
        var rng = new Rng(biome.Act);
        var light = Color.Lerp(biome.AmbientColor, Color.White, 0.35f);
        for (int i = 0; i < m_Tiles.Length; i++)
        {
            var (row, column) = Math.DivRem(i, Columns);
            bool isFloor = row < FloorRows;
            // Full light in the middle column, falling off to both sides. Column 0 is 5 / 5.5 of
            // the way to EdgeLight, which gives about 0.5.
            float brightness = Maths.Lerp(1f, EdgeLight, MathF.Abs(column - Columns / 2) / (Columns / 2f));
            m_Tiles[i].Sprite = isFloor ? theme.PickFloor(rng.Value()) : theme.FaceSprite(rng.Value());
            m_Tiles[i].Color = ((isFloor ? theme.FloorTint : theme.WallTint) * light).Scaled(brightness).WithAlpha(1f);
        }

        for (int i = 0; i < 2; i++)
        {
            Stand(m_Pillars[i], theme.Column, Side(i) * 74f, light.Scaled(0.6f));
            Stand(m_Lamps[i], CoreSprites.FirstFrame(theme.TorchKey), Side(i) * LampDistance, Color.White);
            m_Lights[i].Color = theme.TorchColor.WithAlpha(0.4f);
        }
    }

    private static float Side(int index) => index == 0 ? -1f : 1f;

    /// <summary>
    /// Pillars and lamps are placed here and not in the constructor, since their size comes from
    /// the sprite. Without a sprite there is no size to read, and the image keeps its last place.
    /// </summary>
    private static void Stand(Image image, Sprite? sprite, float x, Color color)
    {
        CoreWidgets.SetIcon(image, sprite);
        image.Color = color.WithAlpha(1f);
        if (sprite.Exists())
            image.Rect.Place(Anchor.Bottom, sprite.Rect.Size, new(x, WallFoot - 4f));
    }
}
