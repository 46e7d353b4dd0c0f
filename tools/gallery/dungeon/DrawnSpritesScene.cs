/*
 * Pins sprites drawn in code to a table of eight columns, in the order of one array, and points a
 * camera at the whole of it.
 */
using Veyldrift.Dungeon;

namespace Veyldrift.Gallery;

internal static class DrawnSpritesScene
{
    private const int Columns = 8;

    private static readonly Vector2 s_CellSize = new(2.5f, 2.5f);

    [Scene("drawn-sprites", "the dungeon's fixtures, shadows, glows and last-resort tiles, all drawn in code", Size = "1280x640")]
    private static void Build()
    {
        // The order here is the order in the table. OfType drops the wall pieces for which
        // FallbackLine gives null, so they leave no empty cells and do not count in the length.
        Sprite[] sprites =
        [
            ProceduralArt.GateBars, ProceduralArt.GateBarsSide, ProceduralArt.Thorns(0), ProceduralArt.Thorns(1),
            ProceduralArt.BloodSplat(0), ProceduralArt.BloodSplat(1), ProceduralArt.BloodSplat(2), ProceduralArt.Vent,
            ProceduralArt.RitualCircle, ProceduralSprites.White, ProceduralSprites.SoftBlob, ProceduralSprites.Glow,
            ProceduralSprites.ShadowTop, ProceduralSprites.ShadowLeft, ProceduralSprites.ShadowRight,
            ProceduralSprites.FallbackFloor, ProceduralSprites.FallbackFace,
            .. Enum.GetValues<WallPiece>().Select(ProceduralSprites.FallbackLine).OfType<Sprite>(),
        ];
        foreach (var (number, sprite) in sprites.Index())
            FloorStage.Pin(sprite, number, Columns, s_CellSize);
        // Columns and cell size must be those used for pinning, or the camera would frame another
        // table. The clear colour is set on the camera that comes back.
        FloorStage.LookAtTable(sprites.Length, Columns, s_CellSize).ClearColor = Color.FromRgb(0x6A6478);
    }
}
