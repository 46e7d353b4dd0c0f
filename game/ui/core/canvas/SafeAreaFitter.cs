namespace Veyldrift.UI;

/// <summary>Keeps its rect on the safe area, inside a parent that covers the screen.</summary>
public sealed class SafeAreaFitter : SafeAreaWatcher
{
    protected override void Fit(Vector2 min, Vector2 max) => Rect.Stretch(min, max);
}
