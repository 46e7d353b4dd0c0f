/*
 * Draws the game's icon in two sizes, each with its own flame on a framed tile, so that the small
 * one is not a scaled copy.
 */
namespace Forge.Art;

/// <summary>What stands for the game on a desktop: the last fire, in a frame of ember.</summary>
sealed class GameIcon : IArtwork
{
    public IEnumerable<Picture> Pictures =>
    [
        Flat("ui.game_icon", () => Tile(32, rim: 2).Draw(Flames.Flame(17, 25, 1, 6, Fire), 9, 3)),
        Flat("ui.game_icon_small", () => Tile(16, rim: 1).Draw(Flames.Flame(9, 13, 1, 6, Fire), 4, 1)),
    ];

    static Canvas Tile(int size, int rim)
    {
        var tile = new Canvas(size, size).Rect(0, 0, size, size, Violet[1]);
        for (int i = 0; i < size; i++)
            for (int j = 0; j < rim; j++)
            {
                // Light steps on top and left, dark ones on bottom and right, make the frame look
                // raised. Both lines paint the corners, which are cleared afterwards.
                tile[i, j] = tile[j, i] = Fire[j == 0 ? 5 : 4];
                tile[i, size - 1 - j] = tile[size - 1 - j, i] = Fire[j == 0 ? 2 : 3];
            }
        foreach (var (x, y) in new[] { (0, 0), (size - 1, 0), (0, size - 1), (size - 1, size - 1) }) tile[x, y] = Rgba.Clear;
        return tile;
    }
}
