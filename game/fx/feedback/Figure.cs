using Veyldrift.Combat;

namespace Veyldrift.FX;

/// <summary>A body as feedback sees it: the sprite that flashes, the middle where blows show, and the point over the head for numbers.</summary>
internal readonly record struct Figure(Health Health, SpriteRenderer? Body, Vector2 Center, Vector2 Top)
{
    private const float ViewMargin = 2f;
    private const float HeadGap = 0.15f;

    // For a body without a picture, above its feet.
    private static readonly Vector2 s_UsualCenter = new(0f, 0.5f);
    private static readonly Vector2 s_UsualTop = new(0f, 1.25f);

    public static Figure Of(Health health, SpriteRenderer? body)
    {
        var feet = health.Transform.Position;
        if (!body.Exists())
            return new(health, null, feet + s_UsualCenter, feet + s_UsualTop);

        var bounds = body.Bounds;
        return new(health, body, bounds.Center, new Vector2(bounds.Center.X, bounds.Max.Y + HeadGap));
    }

    public bool IsHero => Health.Team == Team.Player;

    public bool IsVisible => FxView.IsVisible(Center, ViewMargin);

    /// <summary>The lowest point of the picture, or as far below the middle as told.</summary>
    public float Bottom(float withoutBody) => Body.Exists() ? Body.Bounds.Min.Y : Center.Y - withoutBody;
}
