namespace Veyldrift.Engine;

/// <summary>A component that hears presses on its rect or below it, and their end wherever the pointer is by then.</summary>
public interface IPressable
{
    void OnPointerDown(PointerEvent pointer);

    void OnPointerUp(PointerEvent pointer);
}
