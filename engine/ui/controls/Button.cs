namespace Veyldrift.Engine;

/// <summary>A control that is clicked.</summary>
public sealed class Button : Selectable, IClickable
{
    public event Action? Clicked;

    /// <summary>Raises <see cref="Clicked"/>, interactable or not.</summary>
    public void Click() => Notice.Raise(Clicked);

    void IClickable.OnClick(PointerEvent pointer)
    {
        if (pointer.IsPrimary && Interactable)
            Click();
    }
}
