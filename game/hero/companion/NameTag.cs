/*
 * Draws a name as two texts, the shadow being a child of the main one, so that moving or switching
 * off the main text takes both along. ShowOver picks the text and fade from the hero's state,
 * hands them to Show and then places the tag. Whoever calls Show directly sets Position as well.
 */
using Veyldrift.Gfx;
using Veyldrift.UI;

namespace Veyldrift.Player;

/// <summary>A player's name in the world, with a dark copy behind it so that it can be read on any floor.</summary>
internal sealed class NameTag
{
    private const int MaxLetters = 14;
    private const float AboveBody = 1f;
    private const float StandingAlpha = 0.85f;
    private const float FallenAlpha = 0.45f;
    private const int Order = 9;

    private static readonly Vector2 s_BoxSize = new(6f, 0.8f);
    private static readonly Vector2 s_ShadowOffset = new(0.046875f, -0.046875f);
    private static readonly Color s_ShadowColor = new(0.04f, 0.03f, 0.05f);

    private readonly WorldText m_Text;
    private readonly WorldText m_Shadow;
    private string? m_Name;

    public NameTag(string name, SceneObject parent, float size)
    {
        m_Text = NewText(name, parent, size, Order);
        // One step lower in the order, so the shadow is drawn behind the letters.
        m_Shadow = NewText("Shadow", m_Text.SceneObject, size, Order - 1);
        m_Shadow.Transform.LocalPosition = s_ShadowOffset;
    }

    public Vector2 Position { set => m_Text.Transform.Position = value; }

    /// <summary>
    /// Both objects are set, the child as well as its parent.
    /// </summary>
    public void SetLayer(int layer) => m_Text.SceneObject.Layer = m_Shadow.SceneObject.Layer = layer;

    public void ShowOver(PlayerController hero, string? name, Color color)
    {
        // A falling hero gets an empty name, which makes Show switch the tag off.
        Show(hero.LooksFalling ? "" : name, color.WithAlpha(hero.IsDown ? FallenAlpha : StandingAlpha));
        Position = hero.Center + AboveBody * Vector2.Up;
    }

    public void Show(string? name, Color color)
    {
        // The full name is compared, not the shortened one, so a long name does not set the texts
        // anew at each call.
        if (name != m_Name)
            m_Text.Text = m_Shadow.Text = Short(name);
        m_Name = name;
        m_Text.SceneObject.Active = !string.IsNullOrEmpty(name);
        m_Text.Color = color;
        // The shadow fades with the name: at an alpha of 0.45 it gets 0.85 × 0.45, about 0.38.
        m_Shadow.Color = s_ShadowColor.WithAlpha(StandingAlpha * color.A);
    }

    /// <summary>
    /// The name is kept, so the next Show with the same one only has to switch the text on again.
    /// </summary>
    public void Hide() => m_Text.SceneObject.Active = false;

    /// <summary>
    /// Fourteen letters stay whole; fifteen become thirteen and the ellipsis, again fourteen. Null
    /// gives an empty text.
    /// </summary>
    private static string Short(string? name) => name?.Length > MaxLetters ? name[..(MaxLetters - 1)] + "…" : name ?? "";

    private static WorldText NewText(string name, SceneObject parent, float size, int order)
    {
        var text = new SceneObject(name, parent).Add<WorldText>();
        text.Font = UIKit.MainFont;
        text.Size = size;
        text.Alignment = TextAlignment.Center;
        text.Wraps = false;
        text.IsRich = false;
        text.BoxSize = s_BoxSize;
        text.Renderer.SortingLayer = DrawLayers.WorldUI;
        text.Renderer.SortingOrder = order;
        return text;
    }
}
