using Veyldrift.Gfx;
using Veyldrift.UI;

namespace Veyldrift.Player;

/// <summary>A player's name in the world, with a dark rim that keeps it readable on any floor.</summary>
public sealed class HeroName
{
    private const int LongestName = 14;
    private const float RimWidth = 0.75f / Sprite.ArtPixelsPerUnit;

    private static readonly Color s_Rim = new(0.04f, 0.03f, 0.05f);
    private static readonly Vector2[] s_Corners = [new(1f, -1f), new(-1f, -1f), new(1f, 1f), new(-1f, 1f)];

    private readonly WorldText m_Text;
    private readonly WorldText[] m_Rim;

    public HeroName(string name, SceneObject parent, float size, int order)
    {
        m_Text = Make(name, parent, size, order);
        m_Rim = [.. s_Corners.Select(_ => Make("Rim", m_Text.SceneObject, size, order - 1))];
        foreach (var (i, side) in m_Rim.Index())
            side.Transform.LocalPosition = RimWidth * s_Corners[i];
    }

    public SceneObject SceneObject => m_Text.SceneObject;

    public bool Enabled
    {
        get => m_Text.Enabled;
        set
        {
            m_Text.Enabled = value;
            foreach (var side in m_Rim)
                side.Enabled = value;
        }
    }

    /// <summary>In units.</summary>
    public float Width => m_Text.DrawnArea.Width;

    /// <summary>Every frame is fine: what is shown already costs nothing.</summary>
    public void Show(string? name, Color color)
    {
        if (name != m_Text.Text)
            Write(name ?? "");
        if (color == m_Text.Color)
            return;

        m_Text.Color = color;
        foreach (var side in m_Rim)
            side.Color = s_Rim.WithAlpha(color.A);
    }

    /// <summary>As much of a player's name as fits over a hero.</summary>
    public static string Shortened(string? name) =>
        name is { Length: > LongestName } ? $"{name.AsSpan(0, LongestName - 1)}…" : name ?? "";

    private void Write(string name)
    {
        m_Text.Text = name;
        foreach (var side in m_Rim)
            side.Text = name;
    }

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
