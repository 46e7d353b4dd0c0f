using Veyldrift.Gfx;

namespace Veyldrift.Player;

/// <summary>The ring at a hero's feet, in the colour of its player.</summary>
public sealed class FeetRing
{
    private const int Order = 30;
    private const float AboveFeet = 0.05f;
    private const float StandingAlpha = 0.9f;
    private const float FallenAlpha = 0.2f;

    private static readonly Drawn<Sprite> s_Sprite = new(static () => Draw("feet_ring", new Vector2(8f, 4f)));

    private readonly SpriteRenderer m_Ring;

    public FeetRing(string name, SceneObject parent)
    {
        m_Ring = new SceneObject(name, parent).Add<SpriteRenderer>();
        m_Ring.Sprite = s_Sprite.Value;
        m_Ring.SortingLayer = DrawLayers.FloorDecal;
        m_Ring.SortingOrder = Order;
    }

    /// <summary>A hero who falls into a pit takes it along.</summary>
    public void Show(PlayerController hero, Color color)
    {
        m_Ring.Enabled = !hero.LooksFalling;
        m_Ring.Transform.Position = hero.Position + AboveFeet * Vector2.Up;
        m_Ring.Color = color.WithAlpha(hero.Health.IsAlive ? StandingAlpha : FallenAlpha);
    }

    public void Hide() => m_Ring.Enabled = false;

    /// <summary>A white line of one pixel between dark ones, to be seen on any floor.</summary>
    /// <param name="axes">In art pixels, from the middle.</param>
    internal static Sprite Draw(string name, Vector2 axes) => new PixelCanvas(2 * (int)axes.X + 4, 2 * (int)axes.Y + 4).Fill((x, y) =>
    {
        var round = PixelCanvas.Offset(x, y, axes + new Vector2(2f, 2f)) / axes;
        float depth = (round.Length - 1f) * round.Length / MathF.Max(0.0001f, (round / axes).Length);
        return MathF.Abs(depth) switch
        {
            < 0.55f => Color.White,
            < 1.5f  => new Color(0.03f, 0.04f, 0.06f, 0.7f),
            _       => Color.Clear,
        };
    }).ToSprite(name);
}
