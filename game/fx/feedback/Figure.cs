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

    /// <summary>How much of the picture's height a lord's name and bar take, and a number on its way up.</summary>
    private const float BarShare = 0.2f;

    // For a body without a picture, on its feet.
    private static readonly Vector2 s_UsualSize = new(0.6f, 1.1f);

    public static Figure Of(Health health, SpriteRenderer? body) => body.Exists()
        ? new(health, body, BodyBox.Of(body))
        : new(health, null, new Bounds(health.Transform.Position + new Vector2(0f, s_UsualSize.Y / 2f), s_UsualSize));

    /// <summary>Where blows show.</summary>
    public Vector2 Center => Box.Center;

    /// <summary>Over the head, for numbers; but of a tall lord below his bar, which lies across the upper edge of the picture.</summary>
    public Vector2 Top
    {
        get
        {
            float top = Box.Max.Y + (Health.IsElite ? NamedHeadGap : HeadGap);
            if (Health.IsBoss && FxView.TryGetViewRect(out var view, margin: 0f))
                top = MathF.Max(Box.Center.Y, MathF.Min(top, view.YMax - BarShare * view.Height));
            return new(Box.Center.X, top);
        }
    }

    /// <summary>The floor under it.</summary>
    public Vector2 Foot => new(Box.Center.X, Box.Min.Y);

    public bool IsHero => Health.Team == Team.Player;

    public bool IsVisible => FxView.IsVisible(Center, ViewMargin);
}
