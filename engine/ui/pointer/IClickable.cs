namespace Veyldrift.Engine;

/// <summary>A component that hears when a pointer went down and up on its rect or below it.</summary>
public interface IClickable
{
    void OnClick(PointerEvent pointer);
}
