namespace Veyldrift.Engine;

/// <summary>A component that lives on a canvas; it gives its object a <see cref="UIRect"/> if that has none.</summary>
public abstract class UIComponent : Component
{
    private UIRect m_Rect = null!;

    public UIRect Rect => Read(m_Rect);

    internal override void OnAttached() => m_Rect = Owner.GetOrAdd<UIRect>();

    internal override void OnLiveChanged(bool live) => m_Rect.PartsChanged();

    /// <summary>The body of a setter: true if the field took a new value.</summary>
    private protected bool Change<T>(ref T field, T value)
    {
        if (!CanWrite || EqualityComparer<T>.Default.Equals(field, value))
            return false;

        field = value;
        return true;
    }

    /// <summary>The body of a setter whose value counts for layout.</summary>
    private protected void ChangeLayout<T>(ref T field, T value)
    {
        if (Change(ref field, value))
            m_Rect.InvalidateLayout();
    }
}
