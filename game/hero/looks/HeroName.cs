using Veyldrift.Gfx;
using Veyldrift.UI;

namespace Veyldrift.Player;

/// <summary>A player's name in the world, with a dark rim that keeps it readable on any floor.</summary>
public sealed class HeroName
{
    private const int LongestName = 14;
    private const float Size = 3.5f;
    private const int Order = 9;

    private static readonly Color s_Rim = new Color32(10, 6, 12);

    private readonly WorldText m_Text;

    public HeroName(string name, SceneObject parent)
    {
        m_Text = new SceneObject(name, parent).Add<WorldText>();
        m_Text.Font = UIKit.MainFont;
        m_Text.Size = Size;
        m_Text.Alignment = TextAlignment.Center;
        m_Text.BoxSize = new Vector2(6f, 0.8f);
        m_Text.Wraps = false;
        m_Text.IsRich = false;
        m_Text.OutlineWidth = 0.25f;
        m_Text.OutlineColor = s_Rim;
        m_Text.Renderer.SortingLayer = DrawLayers.WorldUI;
        m_Text.Renderer.SortingOrder = Order;
    }

    public SceneObject SceneObject => m_Text.SceneObject;

    public bool Enabled { get => m_Text.Enabled; set => m_Text.Enabled = value; }

    /// <summary>In units.</summary>
    public float Width => m_Text.DrawnArea.Width;

    /// <summary>Every frame is fine: what is shown already costs nothing.</summary>
    public void Show(string? name, Color color)
    {
        if (name != m_Text.Text)
            m_Text.Text = name ?? "";
        if (color != m_Text.Color)
            m_Text.Color = color;
    }

    /// <summary>As much of a player's name as fits over a hero.</summary>
    public static string Shortened(string? name) =>
        name is { Length: > LongestName } ? $"{name.AsSpan(0, LongestName - 1)}…" : name ?? "";
}
