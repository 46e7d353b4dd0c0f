using Veyldrift.Gfx;
using Veyldrift.UI;

namespace Veyldrift.Player;

/// <summary>A player's name in the world, over a shadow that keeps it readable on any floor.</summary>
public sealed class HeroName
{
    private const int LongestName = 14;
    private const float ShadowAlpha = 0.85f;
    private const float ShadowStep = 0.75f / Sprite.ArtPixelsPerUnit;

    private static readonly Color s_Shadow = new(0.04f, 0.03f, 0.05f);

    private readonly WorldText m_Text;
    private readonly WorldText m_Shadow;

    public HeroName(string name, SceneObject parent, float size, int order)
    {
        m_Text = Make(name, parent, size, order);
        m_Shadow = Make("Shadow", m_Text.SceneObject, size, order - 1);
        m_Shadow.Transform.LocalPosition = new Vector2(ShadowStep, -ShadowStep);
    }

    public SceneObject SceneObject => m_Text.SceneObject;

    public bool Enabled
    {
        get => m_Text.Enabled;
        set => m_Text.Enabled = m_Shadow.Enabled = value;
    }

    /// <summary>Every frame is fine: what is shown already costs nothing.</summary>
    public void Show(string? name, Color color)
    {
        if (name != m_Text.Text)
            m_Text.Text = m_Shadow.Text = name ?? "";
        if (color == m_Text.Color)
            return;

        m_Text.Color = color;
        m_Shadow.Color = s_Shadow.WithAlpha(ShadowAlpha * color.A);
    }

    /// <summary>As much of a player's name as fits over a hero.</summary>
    public static string Shortened(string? name) =>
        name is { Length: > LongestName } ? $"{name.AsSpan(0, LongestName - 1)}…" : name ?? "";

    private static WorldText Make(string name, SceneObject parent, float size, int order)
    {
        var text = new SceneObject(name, parent).Add<WorldText>();
        text.Font = UIKit.MainFont;
        text.Size = size;
        text.Alignment = TextAlignment.Center;
        text.BoxSize = new Vector2(6f, 0.8f);
        text.Wraps = false;
        text.IsRich = false;
        text.Renderer.SortingLayer = DrawLayers.WorldUI;
        text.Renderer.SortingOrder = order;
        return text;
    }
}
