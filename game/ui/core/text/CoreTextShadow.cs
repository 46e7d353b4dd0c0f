/*
 * Draws a shadow, outline or glow for a text out of tinted copies that lie behind it. Attach puts
 * one component on the text's object, and Build makes a holder beside the text with one copy for
 * each offset. Every late tick then settles the layout, matches the holder's visibility to the
 * text and lets Follow carry over placement, setting, words and alpha. The holder is a sibling,
 * not a child, so showing, hiding and destroying it must be done here by hand.
 */
using System.Diagnostics.CodeAnalysis;

namespace Veyldrift.UI;

/// <summary>Shifted copies behind the text on its object, as a shadow or an outline. They follow whatever happens to the text.</summary>
[TickOrder(LateTick = AfterOtherLateTicks)]
public sealed class CoreTextShadow : Component
{
    private const int AfterOtherLateTicks = 1000;
    private const float GlowAlphaShare = 0.55f;

    /// <summary>
    /// One unit to each side, and a second one below that makes the lower edge heavier.
    /// </summary>
    private static readonly Vector2[] s_Outline = [new(1f, 0f), new(-1f, 0f), new(0f, 1f), new(0f, -1f), new(0f, -2f)];
    private static readonly Vector2[] s_Drop = [new(0f, -1f), new(1f, -1f)];
    private static readonly Vector2 s_GlowScale = new(1.04f, 1.08f);

    /// <summary>
    /// The colour is the copy's own, before the text's alpha is applied; Follow needs it unchanged
    /// in every frame.
    /// </summary>
    private readonly List<(CanvasText Text, Color Color)> m_Copies = [];
    private CanvasText m_Source = null!;

    // A child would be drawn over the text, so the copies hang under the sibling before it.
    private UIRect? m_Holder;
    /// <summary>
    /// Null until the first Follow, so that one finds a difference and writes everything.
    /// </summary>
    private Placement? m_LastPlacement;
    private Setting? m_LastSetting;

    /// <summary>A text that has copies already keeps them as they are.</summary>
    [return: NotNullIfNotNull(nameof(source))]
    public static CoreTextShadow? Attach(CanvasText? source, Color outline, Color glow, bool dropOnly = false)
    {
        if (!source.Exists())
            return null;

        var shadow = source.SceneObject.GetOrAdd<CoreTextShadow>();
        // Copies are built only once, so the colours and dropOnly of a later call have no effect.
        if (shadow.m_Copies.Count == 0)
            shadow.Build(source, dropOnly ? s_Drop : s_Outline, outline, dropOnly ? Color.Clear : glow);
        return shadow;
    }

    protected override void OnEnabled() => ShowCopies(true);

    protected override void OnDisabled() => ShowCopies(false);

    protected override void OnDestroyed()
    {
        // The holder hangs under the text's parent and would outlive the text if it weren't
        // destroyed here.
        if (m_Holder.Exists())
            m_Holder.SceneObject.Destroy();
    }

    protected override void OnLateTick(float deltaTime)
    {
        // The engine's own layout comes after this tick, and would leave the copies a frame behind.
        UILayout.Update();
        // Switching off only the text component leaves this one ticking, so its flag is checked
        // here. Hidden copies aren't updated; once shown again they catch up in the same tick.
        ShowCopies(m_Source.Exists() && m_Source.Enabled);
        if (m_Holder.Exists() && m_Holder.Active)
            Follow(m_Holder);
    }

    private void Build(CanvasText source, Vector2[] offsets, Color outline, Color glow)
    {
        m_Source = source;
        var owner = source.SceneObject;
        // Taking the text's own sibling index puts the holder just before it, and so behind it.
        m_Holder = new SceneObject(owner.Name + " Shadow", owner.Parent) { SiblingIndex = owner.SiblingIndex }.Add<UIRect>();
        // Otherwise a layout group on the parent would give the holder a place of its own and push
        // the text aside.
        UIKit.Layout(m_Holder).IgnoresLayout = true;

        // Added first, so that the outline copies are drawn over it. A glow with alpha 0.8 ends up
        // at 0.44, and one with alpha 0 gets no copy.
        if (glow.A > 0f)
            AddCopy(m_Holder, glow.WithAlpha(glow.A * GlowAlphaShare), Vector2.Down).Scale = s_GlowScale;
        foreach (var offset in offsets)
            AddCopy(m_Holder, outline, offset);

        ShowCopies(source.IsActiveAndEnabled);
        Follow(m_Holder);
    }

    private UIRect AddCopy(UIRect holder, Color color, Vector2 offset)
    {
        var copy = UIKit.Rect(holder, "Copy" + m_Copies.Count).Add<CanvasText>();
        copy.Rect.AnchoredPosition = offset;
        // Coloured words in the text would otherwise show in their own colours in the shadow.
        copy.IgnoresColorTags = true;
        m_Copies.Add((copy, color));
        return copy.Rect;
    }

    private void ShowCopies(bool shown)
    {
        if (m_Holder.Exists())
            m_Holder.Active = shown;
    }

    private void Follow(UIRect holder)
    {
        // Both are compared by value, so the many properties are written only after a change. The
        // last setting must be stored after the loop, or only the first copy would get the new
        // one.
        var (placement, setting) = (Placement.Of(m_Source.Rect), Setting.Of(m_Source));
        if (placement != m_LastPlacement)
            placement.WriteTo(holder);

        foreach (var (copy, color) in m_Copies)
        {
            if (setting != m_LastSetting)
                setting.WriteTo(copy);
            copy.SetText(m_Source.Typed);
            // Multiplying the alphas lets the shadow fade with its text: an outline of 0.8 behind
            // a text at 0.5 is drawn at 0.4.
            copy.Color = color.WithAlpha(color.A * m_Source.Color.A);
        }

        m_LastPlacement = placement;
        m_LastSetting = setting;
    }

    private readonly record struct Placement(
        Vector2 AnchorMin, Vector2 AnchorMax, Vector2 Pivot, Vector2 Position, Vector2 SizeDelta, Vector2 Scale, float Rotation)
    {
        public static Placement Of(UIRect rect) =>
            new(rect.AnchorMin, rect.AnchorMax, rect.Pivot, rect.AnchoredPosition, rect.SizeDelta, rect.Scale, rect.Rotation);

        /// <summary>
        /// Takes the record apart by position, so the order here must be that of the parameters.
        /// Two swapped entries of the same type would still compile and mix up their values.
        /// </summary>
        public void WriteTo(UIRect rect) =>
            (rect.AnchorMin, rect.AnchorMax, rect.Pivot, rect.AnchoredPosition, rect.SizeDelta, rect.Scale, rect.Rotation) = this;
    }

    /// <summary>How the text is set. The size is the one in use, so the copies need neither auto-sizing nor the player's scale.</summary>
    private readonly record struct Setting(
        Font Font, float Size, TextStyle Style, float CharacterSpacing, float LineSpacing, Padding Margins,
        TextAlignment Alignment, bool Wraps, TextOverflow Overflow, bool IsRich, int VisibleCharacters)
    {
        public static Setting Of(TextElement text) => new(
            text.Font, text.Size, text.Style, text.CharacterSpacing, text.LineSpacing, text.Margins,
            text.Alignment, text.Wraps, text.Overflow, text.IsRich, text.MaxVisibleCharacters);

        public void WriteTo(TextElement text)
        {
            (text.Font, text.Size, text.Style, text.CharacterSpacing, text.LineSpacing, text.Margins,
                text.Alignment, text.Wraps, text.Overflow, text.IsRich, text.MaxVisibleCharacters) = this;
            TitleCaps.Sync(text);
        }
    }
}
