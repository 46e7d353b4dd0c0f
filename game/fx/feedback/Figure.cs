using Veyldrift.Combat;
using Veyldrift.Gfx;

namespace Veyldrift.FX;

/// <summary>A body as feedback sees it: the sprite that flashes, and the room that the body fills.</summary>
internal readonly record struct Figure(Health Health, SpriteRenderer? Body, Bounds Box)
{
    private const float ViewMargin = 2f;
    private const float HeadGap = 0.15f;

    /// <summary>An elite's name stands in between.</summary>
    private const float NamedHeadGap = 1.35f;

    // For a body without a picture, on its feet.
    private static readonly Vector2 s_UsualSize = new(0.6f, 1.1f);

    public static Figure Of(Health health, SpriteRenderer? body) => body.Exists()
        ? new(health, body, BodyBox.Of(body))
        : new(health, null, new Bounds(health.Transform.Position + new Vector2(0f, s_UsualSize.Y / 2f), s_UsualSize));

    /// <summary>Where blows show.</summary>
    public Vector2 Center => Box.Center;

    /// <summary>Over the head, for numbers.</summary>
    public Vector2 Top => new(Box.Center.X, Box.Max.Y + (Health.IsElite ? NamedHeadGap : HeadGap));

    /// <summary>The floor under it.</summary>
    public Vector2 Foot => new(Box.Center.X, Box.Min.Y);

    public bool IsHero => Health.Team == Team.Player;

    public bool IsVisible => FxView.IsVisible(Center, ViewMargin);
}
