namespace Veyldrift.Engine;

/// <summary>Keeps the shape of its rect, centred on the parent. Switched off, it leaves the rect to code.</summary>
[TemplateSettings]
public sealed class RatioFitter : UIComponent
{
    /// <summary>Width over height.</summary>
    public float Ratio { get => Read(field); set => ChangeLayout(ref field, value); } = 1f;

    public RatioFit Mode { get => Read(field); set => ChangeLayout(ref field, value); }

    internal void Fit()
    {
        if (Rect.Parent is not { } parent || !(Ratio > 0f))
            return;

        var room = parent.Size;
        bool keepsWidth = room.X < room.Y * Ratio == (Mode == RatioFit.Inside);
        var size = keepsWidth ? new Vector2(room.X, room.X / Ratio) : new Vector2(room.Y * Ratio, room.Y);

        // Stretched anchors hand every change of the parent on, which brings the fitter back.
        Rect.SetAnchors(Vector2.Zero, Vector2.One);
        Rect.SetOffsets((room - size) / 2f, (size - room) / 2f);
    }
}
