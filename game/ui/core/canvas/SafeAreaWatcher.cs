namespace Veyldrift.UI;

/// <summary>Follows the safe area through every turn of the device, resized window and system bar that comes or goes.</summary>
public abstract class SafeAreaWatcher : UIComponent
{
    private (Rect SafeArea, Vector2Int ScreenSize) m_Applied;

    protected sealed override void OnEnabled() => Follow();

    protected sealed override void OnTick(float deltaTime) => Follow();

    /// <summary>The safe area's corners are given as fractions of the screen.</summary>
    protected abstract void Fit(Vector2 min, Vector2 max);

    private void Follow()
    {
        var (area, screen) = (UIKit.ScreenSafeArea, Screen.Size);
        if (m_Applied == (area, screen))
            return;

        m_Applied = (area, screen);
        if (screen is { X: > 0, Y: > 0 })
            Fit(area.Min / screen, area.Max / screen);
    }
}
