namespace Veyldrift.Dungeon;

/// <summary>Darkens and tints the whole view while the weather rages.</summary>
public sealed class WeatherVeil : Component
{
    public static WeatherVeil Create(SceneObject? parent) => new SceneObject(nameof(WeatherVeil), parent).Add<WeatherVeil>();

    /// <param name="strength01">How strongly it shows; it eases there.</param>
    /// <param name="now">It shows so at once.</param>
    public void Set(Color edge, Color haze, float strength01, bool now) { }
}
