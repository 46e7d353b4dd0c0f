using Veyldrift.Contracts;

namespace Veyldrift.Tests;

/// <summary>Lies over everything as whatever a test makes it.</summary>
public sealed class FakeCover : Component, ICover
{
    public Cover Cover { get; set; }

    public Asked Asks { get; set; }

    public UIRect? Area => null;

    public static FakeCover Lay(Cover cover = Cover.None) => new SceneObject("Cover").Add<FakeCover>().With(cover);

    protected override void OnCreated() => InputFocus.Add(this);

    private FakeCover With(Cover cover)
    {
        Cover = cover;
        return this;
    }
}
