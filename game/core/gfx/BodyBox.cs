namespace Veyldrift.Gfx;

/// <summary>Where a figure's body is. Its picture may be wider and higher, since a strike makes room for the weapon.</summary>
public static class BodyBox
{
    private const int Steps = 16;

    public static Bounds Of(SpriteRenderer picture)
    {
        var animator = picture.SceneObject.Get<SpriteAnimator>();
        var standing = animator.Exists() && animator.Standing.Exists() ? animator.Standing : picture.Sprite;
        if (!standing.Exists())
            return picture.Bounds;

        // It stands on its pivot. What reaches farther on one side only is a weapon.
        var box = standing.Bounds;
        float half = MathF.Min(-box.Min.X, box.Max.X);
        return half <= 0f ? picture.Bounds : picture.Transform.WorldMatrix.Enclose(Bounds.FromCorners(new(-half, box.Min.Y), new(half, box.Max.Y)));
    }

    /// <summary>The picture of a figure's body: the one that moves, else the largest.</summary>
    public static SpriteRenderer? FindPicture(SceneObject figure)
    {
        if (figure.GetInChildren<SpriteAnimator>().OrNone()?.SceneObject.Get<SpriteRenderer>().OrNone() is { } body)
            return body;

        using var pictures = Borrowed<SpriteRenderer>.Empty();
        figure.GetAllInChildren(pictures.Items);
        return pictures.Items.MaxBy(static picture => picture.Bounds.Size.X * picture.Bounds.Size.Y);
    }

    /// <summary>The point so far from the body's middle, or as far on the way there as the figure reaches at the moment.</summary>
    public static Vector2 PointOn(SpriteRenderer picture, Vector2 middle, Vector2 fromMiddle)
    {
        for (int step = Steps; step > 0; step--)
        {
            var point = middle + fromMiddle * step / Steps;
            if (IsDrawnAt(picture, point))
                return point;
        }

        return middle;
    }

    private static bool IsDrawnAt(SpriteRenderer picture, Vector2 point)
    {
        var place = picture.Transform.ToLocal(point);
        if (picture.FlipX)
            place.X = -place.X;
        if (picture.Sprite.OrNone() is not { } sprite || sprite.Texture.OrNone() is not { } texture)
            return false;

        var pixel = sprite.Rect.Min + (place - sprite.Bounds.Min) * sprite.PixelsPerUnit;
        return sprite.Rect.Contains(pixel) && texture.GetPixel((int)pixel.X, (int)pixel.Y).A > 0;
    }
}
