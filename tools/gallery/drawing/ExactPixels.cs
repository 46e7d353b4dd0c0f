/*
 * Checks that a sprite sheet reaches the screen byte for byte, each art pixel as a block of 4 x 4.
 * Build makes the sheet and runs CreepsWhole twice, first without a light and then with an ambient
 * one, which must not change an unlit sheet. CreepsWhole moves the camera in tiny steps and lets
 * Shows compare every pixel.
 */
using Veyldrift.Gfx;

namespace Veyldrift.Gallery;

internal static class ExactPixels
{
    private const int Scale = 4;
    private const int Levels = 256;

    [Scene("exact-pixels", "a sheet and all 256 levels, unlit; checks their bytes while the camera creeps", Size = "1920x1080")]
    private static void Build()
    {
        var camera = Stage.Camera(Vector2.Zero);
        var source = Art.Sprite("prop.portal").Texture!;
        var sheet = new Texture(Levels, Levels, source.GetPixels(new RectInt(0, source.Height - Levels, Levels, Levels)));
        // Replaces row 0 with a ramp in which each channel passes through all 256 levels: x = 100
        // gives 100, 155 and 700 - 512 = 188.
        for (int x = 0; x < Levels; x++)
            sheet.SetPixel(x, 0, new Color32((byte)x, (byte)~x, (byte)(7 * x)));
        Stage.Put(new Sprite(sheet), Vector2.Zero, DrawLayers.Floor).Material = Stage.Unlit;

        Stage.Check(CreepsWhole(camera, sheet), "drawn directly, every art pixel is a block of 4 x 4 with the sheet's bytes");
        Stage.Ambient(Color.White, 0.4f);
        Stage.Check(CreepsWhole(camera, sheet), "the same holds on the way through light values");
    }

    private static bool CreepsWhole(Camera camera, Texture sheet) => Enumerable.Range(0, 5).All(step =>
    {
        camera.Transform.Position = new Vector2(0.01f, -0.01f) * step;
        // The sheet is centred on the origin, so this is its lower left corner on the screen,
        // rounded to the whole pixel where it must begin.
        var corner = camera.WorldToScreen((Vector2)sheet.Size / -2f / Sprite.ArtPixelsPerUnit);
        return Shows(Graphics.ReadPicture(), sheet, Maths.RoundToInt(corner.X), Maths.RoundToInt(corner.Y));
    });

    private static bool Shows(Texture picture, Texture sheet, int left, int bottom) =>
        Enumerable.Range(0, sheet.Width * sheet.Height * Scale * Scale).All(i =>
        {
            // Counts screen pixels row by row, 1024 to a row: i = 5000 is row 4, column 904, which
            // shows texel (226, 1).
            var (y, x) = Math.DivRem(i, sheet.Width * Scale);
            var (texel, pixel) = (sheet.GetPixel(x / Scale, y / Scale), picture.GetPixel(left + x, bottom + y));
            // Opaque texels must match exactly and empty ones must show the black background; for
            // those in between any colour passes.
            return texel.A switch { byte.MaxValue => pixel == texel, 0 => pixel == (Color32)Color.Black, _ => true };
        });
}
