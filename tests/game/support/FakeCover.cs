using Veyldrift.Contracts;

namespace Veyldrift.Tests;

/// <summary>Lies over the world, and below all that is really drawn, as whatever a test makes it.</summary>
public sealed class FakeCover : Component, ICover
{
    public Cover Cover { get; set; }

    public Asked Asks { get; set; }

    public bool IsPersonal { get; set; }

    public UIRect? Area { get; private set; }

    public static FakeCover Lay(Cover cover = Cover.None)
    {
        var fake = new SceneObject("Cover").Add<FakeCover>();
        fake.Cover = cover;
        return fake;
    }

    protected override void OnCreated()
    {
        Area = SceneObject.Add<Canvas>().Rect;
        InputFocus.Add(this);
    }
}
