namespace Veyldrift.Engine;

/// <summary>A component that takes over a press on its rect or below it once the pointer moves.</summary>
public interface IDraggable
{
    /// <summary>The pointer went down and may start a drag; it comes also when something below takes the press or the drag.</summary>
    void OnGrab(PointerEvent pointer) { }

    /// <summary>False leaves a finger that moves this way to whatever lies around it, as a slider does in a list.</summary>
    bool Takes(PointerEvent pointer) => true;

    void OnDragStart(PointerEvent pointer) { }

    void OnDrag(PointerEvent pointer);

    void OnDragEnd(PointerEvent pointer) { }
}
