using Veyldrift.Gfx;

namespace Veyldrift.Net.Mirror;

/// <summary>
/// The pictures and materials that the host has sent because the guest's own art does not have them. They come from a peer, so every size
/// is checked before anything is reserved for it.
/// </summary>
/// <param name="report">Tells of something that cannot be shown.</param>
internal sealed partial class ReceivedAssets(Action<string> report)
{
    private const int LongestName = 256;
    private const int BytesPerAsset = 512;
    private const int BytesPerPixel = 4;
    private const long MostBytes = 256L << 20;
    private const double MostPaint = 200 * MirrorNode.ScreenArea;

    /// <summary>Each one is logged.</summary>
    private const int MostDamagedPictures = 5;

    private readonly Dictionary<uint, Texture> m_Textures = [];
    private readonly Dictionary<uint, Sprite> m_Sprites = [];
    private readonly Dictionary<uint, Tile> m_Tiles = [];

    // Sprites that came before their picture.
    private readonly HashSet<SpriteNode> m_WaitingForSprite = [];

    private int m_DamagedPictures;

    /// <summary>How much memory the assets may still take.</summary>
    public MirrorBudget Budget { get; } = new(MostBytes);

    /// <summary>What has to be painted for each frame, in square units.</summary>
    public MirrorBudget Paint { get; } = new(MostPaint);

    public void ReadTexture(NetReader reader)
    {
        uint reference = reader.VarUInt();
        int width = ReadSide(reader), height = ReadSide(reader);
        var filter = (TextureFilter)reader.Choice((int)TextureFilter.ArtPixels);
        var wrap = (TextureWrap)reader.Choice((int)TextureWrap.MirrorOnce);
        string name = reader.String(LongestName);
        byte[] image = reader.Bytes();

        var size = new Vector2Int(width, height);
        if (image.Length > 0 && !(Png.IsPlain(image) && Png.TryReadSize(image, out size)))
            throw new NetReadException();

        if (m_Textures.Remove(reference, out var former))
            Destroy(former);
        Budget.Take(BytesOf(size));
        var texture = new Texture(size.X, size.Y);
        if (image.Length > 0 && m_DamagedPictures < MostDamagedPictures && !texture.LoadPng(image))
            m_DamagedPictures++;
        texture.Name = "mirror " + name;
        texture.Filter = filter;
        texture.Wrap = wrap;
        m_Textures.Add(reference, texture);
    }

    /// <summary>Nothing is made of a sprite whose texture is unknown; those who wait for it go on waiting.</summary>
    public void ReadSprite(NetReader reader)
    {
        uint reference = reader.VarUInt();
        var texture = TextureOf(reader.VarUInt());
        float x = reader.FiniteFloat(), y = reader.FiniteFloat(), width = reader.FiniteFloat(), height = reader.FiniteFloat();
        float pivotX = reader.FiniteFloat(), pivotY = reader.FiniteFloat(), pixelsPerUnit = reader.FiniteFloat();
        float left = reader.FiniteFloat(), bottom = reader.FiniteFloat(), right = reader.FiniteFloat(), top = reader.FiniteFloat();
        string name = reader.String(LongestName);
        var extras = new (string Name, Texture? Texture)[reader.Count(MirrorLimits.MaxSecondary)];
        for (int i = 0; i < extras.Length; i++)
            extras[i] = (reader.String(LongestName), TextureOf(reader.VarUInt()));
        if (!texture.Exists())
            return;

        var rect = new Rect(x, y, MathF.Min(width, texture.Width - x), MathF.Min(height, texture.Height - y));
        if (x < 0f || y < 0f || rect.Width <= 0f || rect.Height <= 0f || pixelsPerUnit <= 0f)
            throw new NetReadException();

        if (!m_Sprites.ContainsKey(reference))
            Budget.Take(BytesPerAsset);
        var border = new SpriteBorder(left, bottom, right, top);
        var sprite = new Sprite(texture, rect, new Vector2(pivotX, pivotY), pixelsPerUnit, border) { Name = name };
        foreach (var (extraName, extra) in extras)
        {
            if (extra.Exists() && extraName.Length > 0)
                sprite.SetExtraTexture(extraName, extra);
        }

        m_Sprites[reference] = sprite;
        m_Tiles.Remove(reference);
        m_WaitingForSprite.RemoveWhere(node =>
        {
            if (node.SpriteReference != reference)
                return false;

            node.Take(sprite);
            return true;
        });
    }

    /// <summary>None for 0, and for one that has not come yet.</summary>
    public Sprite? SpriteOf(uint reference) => reference < MirrorLimits.FirstRuntimeReference
        ? MirrorAssets.RegistrySprite((int)reference - 1)
        : m_Sprites.GetValueOrDefault(reference);

    /// <summary>Gives the node its sprite, at once or when it comes. Until then it keeps the last one, or a hero would vanish.</summary>
    public void ShowSprite(SpriteNode node)
    {
        var sprite = SpriteOf(node.SpriteReference);
        if (node.SpriteReference != 0 && !sprite.Exists())
        {
            m_WaitingForSprite.Add(node);
            return;
        }

        m_WaitingForSprite.Remove(node);
        node.Take(sprite);
    }

    /// <summary>A tile for the cells that show the sprite; none for 0.</summary>
    public Tile? TileOf(uint reference)
    {
        if (reference == 0)
            return null;
        if (m_Tiles.TryGetValue(reference, out var tile))
            return tile;

        Budget.Take(BytesPerAsset);
        return m_Tiles[reference] = MovingTiles.Make(SpriteOf(reference));
    }

    public void StopWaiting(DrawnNode node)
    {
        m_WaitingForMaterial.Remove(node);
        if (node is SpriteNode sprite)
            m_WaitingForSprite.Remove(sprite);
    }

    public void Destroy()
    {
        foreach (var tile in m_Tiles.Values)
            tile.Destroy();
        foreach (var sprite in m_Sprites.Values)
            sprite.Destroy();
        foreach (var material in m_Materials.Values)
            material.OrNone()?.Destroy();
        foreach (var texture in m_Textures.Values)
            texture.Destroy();
    }

    private static int ReadSide(NetReader reader) =>
        reader.VarUInt() is <= Png.MaxSide and var side ? (int)Math.Max(1, side) : throw new NetReadException();

    private static long BytesOf(Vector2Int size) => BytesPerAsset + (long)BytesPerPixel * size.X * size.Y;

    private Texture? TextureOf(uint reference) => reference < MirrorLimits.FirstRuntimeReference
        ? MirrorAssets.RegistryTexture((int)reference - 1)
        : m_Textures.GetValueOrDefault(reference);

    private void Destroy(Texture texture)
    {
        Budget.GiveBack(BytesOf(texture.Size));
        texture.Destroy();
    }
}
