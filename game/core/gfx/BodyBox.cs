namespace Veyldrift.Gfx;

/// <summary>Where a figure's body is. Its picture may be wider and higher, since a strike makes room for the weapon.</summary>
public static class BodyBox
{
    public static Bounds Of(SpriteRenderer picture)
    {
        var animator = picture.SceneObject.Get<SpriteAnimator>();
        var standing = animator.Exists() && animator.Standing.Exists() ? animator.Standing : picture.Sprite;
        if (!standing.Exists())
            return picture.Bounds;

        // It stands on its pivot. What reaches farther on one side only is held.
        var box = standing.Bounds;
        float half = MathF.Min(-box.Min.X, box.Max.X);
        return half <= 0f ? picture.Bounds : picture.Transform.WorldMatrix.Enclose(Bounds.FromCorners(new(-half, box.Min.Y), new(half, box.Max.Y)));
    }
}
