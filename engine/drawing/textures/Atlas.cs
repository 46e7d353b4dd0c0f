namespace Veyldrift.Engine;

/// <summary>One growing sheet into which textures are packed when they are first drawn, so that one draw can mix them all.</summary>
internal sealed class Atlas(GraphicsDevice? device)
{
    // Room for the widest sheet, but no power of two: a sprite's rows would all compete for the same lines of a processor's cache.
    private const int Width = 2064;
    private const int MaxHeight = 16384;
    private const int GrowthRows = 512;
    private const int MaxPackedSide = 2048;

    private readonly ShelfPacker m_Packer = new(Width, Math.Min(MaxHeight, device?.MaxTextureSide ?? MaxHeight));
    private readonly HashSet<Texture> m_Packed = [];
    private readonly List<Texture> m_Unsent = [];
    private RenderTarget? m_Sheet;

    /// <summary>Finds the sheet's pixel at which the texture begins. False for one that has to be drawn on its own.</summary>
    public bool TryPlace(Texture texture, out Vector2Int origin)
    {
        if (texture.AtlasRevision != texture.Revision)
            Pack(texture);
        origin = texture.AtlasArea is { } area ? new Vector2Int(area.X, area.Y) : default;
        return texture.AtlasArea.HasValue;
    }

    /// <summary>The sheet, holding all that was placed so far; only with a device. It is replaced when it grows, but places stay.</summary>
    public Texture Upload()
    {
        if (m_Sheet is null || m_Sheet.Height < m_Packer.UsedHeight)
        {
            m_Sheet?.Destroy();
            m_Sheet = new RenderTarget(Width, Math.Max(1, (m_Packer.UsedHeight + GrowthRows - 1) / GrowthRows) * GrowthRows, name: "Atlas");
            m_Unsent.Clear();
            m_Unsent.AddRange(m_Packed);
        }

        foreach (var texture in m_Unsent)
        {
            if (texture.AtlasArea is { } area && Fits(texture, area))
                device!.Write(m_Sheet, new Vector2Int(area.X, area.Y), texture);
        }

        m_Unsent.Clear();
        return m_Sheet;
    }

    public void Remove(Texture texture)
    {
        if (m_Packed.Remove(texture))
            m_Packer.GiveBack(texture.AtlasArea!.Value);
        (texture.AtlasArea, texture.AtlasRevision) = (null, -1);
    }

    /// <summary>Textures can outlive their host, and must then not believe that they are packed.</summary>
    public void Clear()
    {
        foreach (var texture in m_Packed.ToArray())
            Remove(texture);
    }

    private static bool Fits(Texture texture, RectInt area) => area.Width == texture.Width && area.Height == texture.Height;

    private void Pack(Texture texture)
    {
        if (texture.AtlasArea is { } former && !Fits(texture, former))
            Remove(texture);

        texture.AtlasRevision = texture.Revision;
        if (texture.AtlasArea is null)
        {
            bool standsAlone = texture is RenderTarget || Math.Max(texture.Width, texture.Height) > MaxPackedSide;
            if (standsAlone || m_Packer.Take(texture.Size) is not { } origin)
                return;

            texture.AtlasArea = new RectInt(origin.X, origin.Y, texture.Width, texture.Height);
            m_Packed.Add(texture);
        }

        if (device is not null)
            m_Unsent.Add(texture);
    }
}
