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
        var parent = new SceneObject("parent", null, new Vector2(3, 4));
        parent.Transform.LocalScale = new Vector2(scaleX, scaleY);
        var child = new SceneObject("child", parent).Transform;
        child.LocalPosition = new Vector2(1, 2);
        child.LocalRotation = angle;

        var copy = new SceneObject("copy", null, child.Position).Transform;
        copy.LocalRotation = child.Rotation;
        copy.LocalScale = child.Scale;

        var point = new Vector2(0.7f, -1.3f);
        Assert.InRange(Vector2.Distance(child.ToWorld(point), copy.ToWorld(point)), 0, 1e-4f);
    }
}
