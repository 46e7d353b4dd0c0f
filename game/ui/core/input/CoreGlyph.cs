using Veyldrift.Localization;

namespace Veyldrift.UI;

/// <summary>The picture of the key or pad button that does something, dim while that cannot be done. Its owner refreshes it.</summary>
public sealed class CoreGlyph
{
    public const string Prefix = "ui.tamblin_prompts.";
    public const float UnlitAlpha = 0.45f;

    private const string UnlitSuffix = "_off";

    public static readonly Color Parchment = new(0.93f, 0.89f, 0.82f);

    private static readonly Vector2 s_Size = new(16f, 16f);

    private readonly Names m_Names;
    private readonly Image m_Image;
    private CoreKeyCap? m_Fallback;
    private bool m_Lit;
    private (bool IsPad, bool IsLit, Language Language, int Layout)? m_Shown;

    /// <summary>A friend at this device plays with a pad, whatever the host holds.</summary>
    private readonly bool m_IsFriends;

    private CoreGlyph(UIRect parent, Names names, bool lit, bool isFriends)
    {
        m_Names = names;
        m_IsFriends = isFriends;
        m_Lit = lit;
        m_Image = UIKit.Picture(parent, null, Color.White, "Glyph");
    }

    public UIRect Root => m_Image.Rect;

    public static CoreGlyph Create(UIRect parent, Names names, Vector2 anchor, Vector2 pivot, Vector2 position, bool lit = true, bool isFriends = false)
    {
        var glyph = new CoreGlyph(parent, names, lit, isFriends);
        glyph.Root.Place(anchor, s_Size, position, pivot);
        glyph.Refresh();
        return glyph;
    }

    public void SetLit(bool lit)
    {
        m_Lit = lit;
        Refresh();
    }

    /// <summary>Costs nothing while it would show the same.</summary>
    public void Refresh()
    {
        bool isPad = m_IsFriends || CoreKeys.PadActive;
        var wanted = (isPad, m_Lit, Loc.Current, Keyboard.Layout);
        if (m_Shown == wanted)
            return;

        m_Shown = wanted;
        Show(isPad);
    }

    private void Show(bool isPad)
    {
        string printed = CoreKeyCap.Printed(m_Names.KeyText);
        string key = Prefix + (isPad ? m_Names.Pad : printed == m_Names.KeyText ? m_Names.Key : "key_" + printed.ToLowerInvariant());
        var sprite = CoreSprites.Try(m_Lit ? key : key + UnlitSuffix);
        float alpha = 1f;
        if (!m_Lit && !sprite.Exists())
        {
            sprite = CoreSprites.Try(key);
            alpha = UnlitAlpha;
        }

        m_Image.Enabled = sprite.Exists();
        ShowFallback(!sprite.Exists());
        if (!sprite.Exists())
            return;

        bool isTinted = m_Lit && !(isPad && m_Names.IsPadFace);
        m_Image.Sprite = sprite;
        m_Image.Color = (isTinted ? Parchment : Color.White).WithAlpha(alpha);
        Root.SizeDelta = sprite.Rect.Size;
    }

    private void ShowFallback(bool shown)
    {
        if (shown)
            m_Fallback ??= CoreKeyCap.Create(Root, m_Names.KeyText, m_Names.PadText, Vector2.Half, Vector2.Zero);
        if (m_Fallback is null)
            return;

        m_Fallback.Root.Active = shown;
        m_Fallback.Refresh();
    }

    /// <summary>The pictures, and the labels of a <see cref="CoreKeyCap"/> that stands in for missing ones.</summary>
    /// <param name="IsPadFace">The pad's button has a colour of its own, which is left as it is.</param>
    public readonly record struct Names(string Key, string KeyText, string Pad, string PadText, bool IsPadFace = false);
}
