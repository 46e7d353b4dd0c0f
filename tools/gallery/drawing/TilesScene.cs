/*
 * Builds a large tile map and checks that no gaps show between its tiles. Roof tiles cover the
 * floor except for one room, which has floor tiles with animated lava over them. Mover empties the
 * lava cell by cell, while the check reads the picture and looks for the camera's clear colour.
 * The floor under the lava matters, since a crumbled cell would otherwise show that colour.
 */
using Veyldrift.Gfx;

namespace Veyldrift.Gallery;

internal static class TilesScene
{
    private const float CrumbleSeconds = 0.05f;
    private const int LavaFrames = 8;
    private const int TilePixels = 16;

    private static readonly RectInt s_Floor = new(0, 0, 300, 200);
    private static readonly RectInt s_Room = new(240, 150, 18, 10);

    [Scene("tiles", "300 x 200 cells of roof around a room of playing lava that crumbles away; --zoom 1.2", Time = 2f)]
    private static void Build(SceneOptions options)
    {
        // The odd offset keeps tile edges off whole pixels, where seams would be most likely to
        // show.
        var camera = new SceneObject("Camera", null, s_Room.Center + new Vector2(0.37f, 0.21f)).Add<Camera>();
        camera.Size /= options.Number("zoom", 1f);
        // Magenta stands for a gap: the tiles do not use it, so a single pixel of it in the
        // picture fails the check.
        camera.ClearColor = new Color(1f, 0f, 1f);

        var mood = RoomMood.Of("cinder");
        Vector2Int[] room = [.. s_Room.Cells()];
        var roof = new Tile(Art.Sprite(mood.KeyOf("floor_1")), Color.White.Scaled(0.4f));
        Fill(Stage.Tiles("Roof", DrawLayers.Entities), [.. s_Floor.Cells().Except(room)], roof);
        Fill(Stage.Tiles("Floor", DrawLayers.Floor), room, new Tile(Art.Sprite(mood.KeyOf("floor_2"))));

        var lava = Stage.Tiles("Lava", DrawLayers.FloorDecal);
        Fill(lava, room, new AnimatedTile([.. Enumerable.Range(0, LavaFrames).Select(DrawLava)], Color.White, 6f));
        // The room has 18 * 10 = 180 cells. Since 7 and 180 share no factor, steps of 7 reach each
        // cell once in 180 steps, or 9 seconds, in a scattered order: step 25 clears cell 175,
        // step 26 cell 2.
        Mover.Play(time => lava.SetTile(room[(int)(time / CrumbleSeconds) * 7 % room.Length], null));

        var picture = Graphics.ReadPicture();
        Stage.Check(!picture.Pixels.Contains(camera.ClearColor), "no seam lets the ground behind the tiles through");
    }

    private static void Fill(TileLayer layer, Vector2Int[] cells, Tile tile) => layer.SetTiles(cells, [.. cells.Select(_ => tile)]);

    /// <summary>A bubble that swells and bursts.</summary>
    private static Sprite DrawLava(int frame)
    {
        var texture = new Texture(TilePixels, TilePixels, "Lava");
        for (int i = 0; i < TilePixels * TilePixels; i++)
        {
            var (y, x) = Math.DivRem(i, TilePixels);
            // The distance from a ring of radius 0.8 * frame. In frame 0 the nearest pixels are
            // 0.71 from the middle, over the limit of 0.6, so no bubble shows; by frame 7 the
            // radius is 5.6. The noise does not depend on the frame, so the ground stays still.
            float fromRing = MathF.Abs(new Vector2(x - 7.5f, y - 7.5f).Length - 0.8f * frame);
            texture.SetPixel(x, y, Color.FromRgb(fromRing < 0.6f ? 0xffd050u : Noise.At(x / 4.0, y / 4.0) > 0.5f ? 0xe85818u : 0xc03814u));
        }

        return new Sprite(texture);
    }
}
