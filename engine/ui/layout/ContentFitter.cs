namespace Veyldrift.Engine;

/// <summary>Gives its rect the size that its content prefers; the pivot point stays in place.</summary>
[TemplateSettings]
public sealed class ContentFitter : UIComponent
{
    public bool FitsWidth { get => Read(field); set => ChangeLayout(ref field, value); }
    public bool FitsHeight { get => Read(field); set => ChangeLayout(ref field, value); }

    internal bool Fits(Axis axis) => axis == Axis.Horizontal ? FitsWidth : FitsHeight;
}
