using Veyldrift.Gfx;

namespace Veyldrift.Enemies;

/// <summary>The name of its affix over an elite's head.</summary>
internal sealed class EliteTag(SceneObject parent)
{
    private const float FontSize = 3.2f;
    private const float Pixel = 1f / Sprite.ArtPixelsPerUnit;

    private readonly WorldText m_Shadow = Make("TagShadow", parent, order: 9);
    private readonly WorldText m_Text = Make("Tag", parent, order: 10);

    public void Show(string name, Color color, float height)
    {
        m_Text.Text = m_Shadow.Text = name;
        m_Text.Color = color;
        m_Shadow.Color = Color.Black.WithAlpha(0.85f);
        m_Text.Transform.LocalPosition = new Vector2(0f, height);
        m_Shadow.Transform.LocalPosition = new Vector2(Pixel, height - Pixel);
    }

    private static WorldText Make(string name, SceneObject parent, int order)
    {
        var text = new SceneObject(name, parent).Add<WorldText>();
        text.Size = FontSize;
        text.Alignment = TextAlignment.Bottom;
        text.Pivot = new Vector2(0.5f, 0f);
        text.BoxSize = new Vector2(5f, 0.8f);
        text.Wraps = false;
        text.IsRich = false;
        text.Renderer.SortingLayer = DrawLayers.WorldUI;
        text.Renderer.SortingOrder = order;
        return text;
    }
}
