using Veyldrift.Contracts;
using Veyldrift.FX;
using Veyldrift.Save;

namespace Veyldrift.Tests;

/// <summary>The effects service and a camera at the origin, whose view is 30 units wide and about 17 high.</summary>
public abstract class FxTest : GameTest
{
    protected FxTest()
    {
        new SceneObject("Camera").Add<Camera>();
        Service = new SceneObject("Effects").Add<FxService>();
        GameServices.Register<IFxService>(Service);
    }

    protected IFxService Fx => Service;

    protected FxService Service { get; }

    /// <summary>The numbers and words over the fight, oldest first.</summary>
    protected IEnumerable<string> Texts => Shown("FxText").Select(text => text.Get<WorldText>()!.Text);

    /// <summary>The effects of a name that are being shown, oldest first.</summary>
    protected List<SceneObject> Shown(string name) =>
        [.. Service.SceneObject.FindChild("[FX World]")!.Children.ToArray().Where(effect => effect.Name == name && effect.Active)];

    protected static SpriteRenderer AddSprite(SceneObject owner, string key = "enemy.zombie.idle")
    {
        var renderer = owner.Add<SpriteRenderer>();
        renderer.Sprite = Gfx.Art.Sprite(key);
        renderer.SortingLayer = Gfx.DrawLayers.Entities;
        return renderer;
    }

    protected static void SetQuality(int quality)
    {
        Profile.Data.Settings.Quality = quality;
        EventBus.Publish(new SettingsChangedEvent());
    }

    /// <summary>In hundredths: many an effect lasts only so many.</summary>
    protected new void StepSeconds(double seconds) => Step((int)Math.Round(seconds * 100), 0.01);
}
