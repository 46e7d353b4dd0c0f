namespace Veyldrift.Dungeon;

/// <summary>The tile of a liquid or a fountain, shared by all cells that play the same frames in the same way.</summary>
public sealed class RuntimeAnimatedTile : AnimatedTile
{
    private static readonly Dictionary<Key, RuntimeAnimatedTile> s_Cache = new(64);

    private RuntimeAnimatedTile(Sprite[] frames, Color tint, float fps) : base(frames, tint, fps) => Name = "vd_anim_" + frames[0].Name;

    /// <summary>A single frame gives a plain tile, and no frame none.</summary>
    public static Tile? Get(Sprite[]? frames, Color tint, float fps, bool synced)
    {
        if (frames is not [var first, _, ..])
            return TileCache.Get(frames?.FirstOrDefault(), tint);

        var key = new Key(first.Id, frames.Length, tint.WithAlpha(1f), Maths.RoundToInt(fps * 10f), synced);
        if (!s_Cache.TryGetValue(key, out var tile) || !tile.Exists())
            s_Cache[key] = tile = new RuntimeAnimatedTile(frames, tint, fps) { Synced = synced };
        return tile;
    }

    internal static void ResetStatics() => s_Cache.Clear();

    private readonly record struct Key(int FirstFrame, int FrameCount, Color32 Tint, int FpsTenths, bool Synced);
}
