namespace Veyldrift.Engine;

/// <summary>While on, sizes the camera beside it so that every art pixel covers a whole number of screen pixels.</summary>
[TemplateSettings]
public sealed class PixelPerfect : Component
{
    public int PixelsPerUnit { get => Read(field); set => field = CanWrite ? Math.Max(1, value) : field; } = (int)Sprite.ArtPixelsPerUnit;

    /// <summary>The art pixels that must at least be in view.</summary>
    public Vector2Int Reference
    {
        get => Read(field);
        set => field = CanWrite ? new Vector2Int(Math.Max(1, value.X), Math.Max(1, value.Y)) : field;
    } = new(480, 270);

    /// <summary>Screen pixels along one art pixel.</summary>
    public int Scale => Math.Max(1, Math.Min(Screen.Width / Reference.X, Screen.Height / Reference.Y));

    internal float Size => Math.Max(1, Screen.Height) / (2f * Scale * PixelsPerUnit);

    internal override void OnLiveChanged(bool live)
    {
        if (Owner.Get<Camera>() is not { } camera)
            return;

        // A zoom that follows starts from the size that was last shown.
        camera.Size = Size;
        camera.Fit = live ? this : null;
    }
}
