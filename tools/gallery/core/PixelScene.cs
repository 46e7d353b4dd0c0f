/*
 * Covers the view with 30 x 18 cells of two checkered sprites and puts a figure on top, so that
 * uneven scaling of single pixels would show.
 */
using Veyldrift.Gfx;

namespace Veyldrift.Gallery;

internal static class PixelScene
{
    private const int CellPixels = 16;

    [Scene("pixels", "30 cells of one-pixel checkers, each square 4 x 4 on the screen; 5 x 5 with --closer 1", Size = "1920x1080")]
    private static void Build(SceneOptions options)
    {
        var camera = new SceneObject("camera").Add<Camera>();
        // At 1920 x 1080 this reference fits five whole times (1915 x 1075) but not six, which
        // gives squares of 5 x 5.
        if (options.Number("closer", 0) != 0)
            camera.SceneObject.Add<PixelPerfect>().Reference = new Vector2Int(383, 215);

        Sprite[] floors = [Checkers(0x3B3552, 0x524A70), Checkers(0x27394A, 0x37536A)];
        for (int y = -9; y < 9; y++)
        {
            // The mask also works left of and below the origin: -23 & 1 is 1, where -23 % 2 would
            // be -1 and no valid index.
            for (int x = -15; x < 15; x++)
                new SceneObject("cell", null, new Vector2(x, y) + Vector2.Half).Add<SpriteRenderer>().Sprite = floors[(x + y) & 1];
        }

        var figure = new SceneObject("figure").Add<SpriteRenderer>();
        figure.Sprite = Art.Sprite("hero.knight_m.idle");
        figure.SortingOrder = 1;
    }

    private static Sprite Checkers(uint dark, uint light)
    {
        var texture = new Texture(CellPixels, CellPixels);
        for (int y = 0; y < CellPixels; y++)
        {
            for (int x = 0; x < CellPixels; x++)
                texture.SetPixel(x, y, Color.FromRgb((x + y) % 2 == 0 ? dark : light));
        }

        return new Sprite(texture);
    }
}
