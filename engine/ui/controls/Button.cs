namespace Veyldrift.Engine;

/// <summary>A control that is clicked.</summary>
public sealed class Button : Selectable, IClickable
{
    public event Action? Clicked;

    /// <summary>Each press turns to the next of several values, so that one which follows at once is meant as well.</summary>
    [TemplateValue]
    public bool TurnsValues { get => Read(field); set => Change(ref field, value); }

    /// <summary>Raises <see cref="Clicked"/>, interactable or not.</summary>
    public void Click() => Notice.Raise(Clicked);

    void IClickable.OnClick(PointerEvent pointer)
    {
        if (pointer.IsPrimary && Interactable)
            Click();
    }
}
