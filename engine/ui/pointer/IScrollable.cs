namespace Veyldrift.Engine;

/// <summary>A component that hears the wheel over its rect or anything below it.</summary>
public interface IScrollable
{
    void OnWheel(PointerEvent pointer);
}
