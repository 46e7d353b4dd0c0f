using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.UI;

namespace Veyldrift.Tests;

/// <summary>A test of the HUD that a hero of full health sees in a run.</summary>
public abstract class HudTest : GameTest
{
    protected const float Near = 0.001f;

    protected HudTest(bool isPhone = false)
        : base(new HostOptions { Size = new(1280, 720), IsDevelopment = true, IsPhoneForm = isPhone, MouseIsTouch = isPhone })
    {
        ContentDB.EnsureInitialized();
        Flow = Fake.Register<IGameFlow>().Answers("State", GameState.Run);
        Runs = Fake.Register<IRunService>().Answers("InRun", true).Answers("HostRun", Run);
        Hero = FakeHero.SpawnHost();
        Ui = new SceneObject("UI").Add<UIService>();
        Ui.ShowHud(true);
        Step(2);
    }

    protected Fake Flow { get; }

    protected Fake Runs { get; }

    protected RunState Run { get; } = new();

    protected FakeHero Hero { get; }

    protected UIService Ui { get; }

    /// <summary>Whether the player can see it.</summary>
    protected bool Shows(string name) => Find(name).SceneObject.IsActiveInScene;

    protected T Get<T>(string name) where T : class => Find(name).Get<T>()!;

    protected string TextOf(string name) => Get<CanvasText>(name).Text;

    /// <summary>The first of that name. A path like "Flask/Glyph" begins at the first thing with its first name.</summary>
    protected UIRect Find(string path)
    {
        var place = Ui.Hud.SceneObject;
        foreach (string name in path.Split('/'))
        {
            var below = new List<UIRect>();
            place.GetAllInChildren(below, includeInactive: true);
            place = below.First(rect => rect.SceneObject.Name == name).SceneObject;
        }

        return place.Get<UIRect>()!;
    }
}
