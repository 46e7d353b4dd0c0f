namespace Veyldrift.Engine;

/// <summary>A texture that is drawn into. Its pixels live on the graphics device; without one, drawing into it does nothing.</summary>
public sealed class RenderTarget : Texture
{
    private static readonly PropertyId s_ScaleAndOffset = "_ScaleAndOffset";
    private static readonly Material s_Copy = new(new ShaderProgram("Copy", "copy"));

    public RenderTarget(int width, int height, TargetFormat format = TargetFormat.Bytes, string name = "")
        : base(new Vector2Int(width, height), [])
    {
        Format = format;
        Name = name;
    }

    public static bool SupportsHalfFloat => Graphics.Device is not null;

    public TargetFormat Format { get; }

    /// <summary>Whether it has room on the device. It gets that, clear, from <see cref="Create"/> or at its first use.</summary>
    public bool IsCreated => Device?.Holds(this) ?? false;

    private GraphicsDevice? Device => IsDestroyed ? null : Graphics.Device;

    public void Create() => Device?.Create(this);

    /// <summary>Gives back its room and with that its content; it can be used again.</summary>
    public void Release() => Device?.Release(this);

    public void Clear(Color color)
    {
        Device?.DrawInto(this);
        Device?.Clear(color);
    }

    /// <summary>Replaces every pixel by what a pass of the material gives, with the source as its "_MainTex".</summary>
    public void Draw(Texture? source, Material material, int pass = 0) => Draw(source, material, pass, Blend.Replace);

    /// <summary>Fills it from the source, which is read at the own coordinates (0..1) times the scale plus the offset.</summary>
    public void CopyFrom(Texture source, Vector2 scale, Vector2 offset)
    {
        Device?.DrawInto(this);
        if (Device is { } device)
            Copy(device, source, scale, offset);
    }

    /// <summary>Waits for the device and fetches all pixels, bottom row first; all clear without a device.</summary>
    public Color[] ReadBack() => Device?.Read(this) ?? new Color[Width * Height];

    public override ReadOnlyMemory<byte> ToPng() => Png.Encode(Size, Array.ConvertAll(ReadBack(), color => (Color32)color));

    /// <summary>Keeps the slot's target if it has this size, and else replaces it.</summary>
    internal static RenderTarget Fit(ref RenderTarget? slot, Vector2Int size, TargetFormat format, TextureFilter filter)
    {
        if (slot?.Size != size)
        {
            slot?.Destroy();
            slot = new RenderTarget(size.X, size.Y, format);
        }

        slot.Filter = filter;
        return slot;
    }

    /// <summary>Fills the device's viewport from the source.</summary>
    internal static void Copy(GraphicsDevice device, Texture source, Vector2 scale, Vector2 offset)
    {
        s_Copy.Set(s_ScaleAndOffset, new Vector4(scale.X, scale.Y, offset.X, offset.Y));
        if (device.Use(s_Copy, Blend.Replace, source))
            device.DrawEverywhere();
    }

    internal void Draw(Texture? source, Material material, int pass, Blend blend)
    {
        if (Device is not { } device)
            return;

        device.DrawInto(this);
        if (device.Use(material, blend, source, pass: pass))
            device.DrawEverywhere();
    }
}
