/*
 * Puts the caption's text part directly on the widget's own rect.
 */
namespace Veyldrift.Engine;

internal sealed class DebugLabel : DebugCaption
{
    protected override CanvasText BuildText() => Rect.Add<CanvasText>();
}
