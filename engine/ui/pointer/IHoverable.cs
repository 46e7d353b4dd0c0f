namespace Veyldrift.Engine;

/// <summary>A component that hears when a pointer comes over its rect or anything below it, and when it leaves.</summary>
public interface IHoverable
{
    void OnPointerEnter(PointerEvent pointer);

    void OnPointerExit(PointerEvent pointer);
}
