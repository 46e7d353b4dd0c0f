namespace Veyldrift.Engine;

/// <summary>A component that takes over a press on its rect or below it once the pointer moves.</summary>
public interface IDraggable
{
    /// <summary>The pointer went down and may start a drag; it comes also when something below takes the press.</summary>
    void OnGrab(PointerEvent pointer) { }

    void OnDragStart(PointerEvent pointer) { }

    void OnDrag(PointerEvent pointer);

    void OnDragEnd(PointerEvent pointer) { }
}
