/*
 * Checks that the world readings of a Transform agree with its local values through parents that
 * are scaled, mirrored or turned. Two tests compare where a point lands through ToWorld, which
 * shows a wrong sign or angle even if several readings describe the same placement. The others
 * demand exact values, for a plain scale and for writes that must be refused.
 */
namespace Veyldrift.Engine.Tests;

public sealed class TransformTests : HostedTest
{
    [Theory]
    [InlineData(1, 1, 30)]
    [InlineData(-1, 1, 30)]
    [InlineData(2, -2, -140)]
    [InlineData(-3, -3, 0)]
    public void WorldReadingsRebuildThePlacement(float scaleX, float scaleY, float angle)
    {
        // The parent scales both axes by the same amount, apart from sign. Unequal amounts would
        // shear the turned child, and no position, rotation and scale could rebuild that.
        var parent = new SceneObject("parent", null, new Vector2(3, 4));
        parent.Transform.LocalScale = new Vector2(scaleX, scaleY);
        var child = new SceneObject("child", parent).Transform;
        child.LocalPosition = new Vector2(1, 2);
        child.LocalRotation = angle;

        var copy = new SceneObject("copy", null, child.Position).Transform;
        copy.LocalRotation = child.Rotation;
        copy.LocalScale = child.Scale;

        // The point lies off both axes, so a mirrored axis moves it visibly.
        var point = new Vector2(0.7f, -1.3f);
        Assert.InRange(Vector2.Distance(child.ToWorld(point), copy.ToWorld(point)), 0, 1e-4f);
    }

    [Theory]
    [InlineData(0.3f, 0.7f)]
    [InlineData(-1.1f, 2.3f)]
    [InlineData(1.7f, -0.9f)]
    [InlineData(-0.1f, -0.3f)]
    [InlineData(0f, 2f)]
    [InlineData(2f, 0f)]
    public void AnUnturnedObjectReadsAsItWasWritten(float x, float y)
    {
        var place = new SceneObject("thing").Transform;

        place.LocalScale = new Vector2(x, y);

        // Compared without tolerance: (-0.1, -0.3) must not come back as a positive scale turned
        // by 180 degrees, and a scale of zero must still give an angle of 0.
        Assert.Equal((new Vector2(x, y), 0f), (place.Scale, place.Rotation));
    }

    [Theory]
    [InlineData(2, 2)]
    [InlineData(-2, 2)]
    [InlineData(2, -2)]
    public void ReparentingCanKeepThePlaceInTheWorld(float scaleX, float scaleY)
    {
        var parent = new SceneObject("parent", null, new Vector2(3, 4));
        (parent.Transform.LocalRotation, parent.Transform.LocalScale) = (40f, new Vector2(scaleX, scaleY));
        var child = new SceneObject("child", null, new Vector2(-1, 2));
        (child.Transform.LocalRotation, child.Transform.LocalScale) = (25f, new Vector2(1, 3));
        var before = child.Transform.ToWorld(Vector2.One);

        child.SetParent(parent, keepWorldPlacement: true);
        Assert.InRange(Vector2.Distance(before, child.Transform.ToWorld(Vector2.One)), 0, 1e-4f);

        // Moving the parent proves that the child now hangs below it and did not merely stay where
        // it was.
        parent.Transform.Position += Vector2.Up;
        Assert.InRange(Vector2.Distance(before + Vector2.Up, child.Transform.ToWorld(Vector2.One)), 0, 1e-4f);
    }

    [Fact]
    public void APlacementThatIsNotFiniteIsRefusedWithOneWarning()
    {
        var place = new SceneObject("thing", new SceneObject("parent"), Vector2.One).Transform;

        place.Position = new Vector2(float.NaN, 0f);
        place.LocalPosition = new Vector2(0f, float.PositiveInfinity);
        place.Rotation = float.NaN;
        place.LocalScale = new Vector2(float.NaN, 1f);

        // The parent stands at the origin, so (1, 1) is the untouched place. Four refused writes,
        // in world and local terms, leave a single warning.
        Assert.Equal(Matrix2D.Identity with { Origin = Vector2.One }, place.WorldMatrix);
        Assert.Single(Warnings);
    }
}
