namespace Veyldrift.Engine;

/// <summary>A texture that is drawn into. Its pixels live on the graphics device; without one it stays empty.</summary>
public sealed class RenderTarget : Texture
{
    public RenderTarget(int width, int height, TargetFormat format = TargetFormat.Bytes, string name = "")
        : base(new Vector2Int(width, height), [])
    {
        Format = format;
        Name = name;
    }

    public TargetFormat Format { get; }
}
