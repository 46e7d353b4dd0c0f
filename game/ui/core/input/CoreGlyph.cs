using Veyldrift.Contracts;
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

    private readonly Deed m_Deed;
    private readonly Func<Gamepad?> m_Pad;
    private readonly Image m_Image;
    private CoreKeyCap? m_Fallback;
    private bool m_Lit;
    private (PadSigns? Signs, bool IsLit, Language Language, int Layout)? m_Shown;

    private CoreGlyph(UIRect parent, Deed deed, bool lit, Func<Gamepad?> pad)
    {
        m_Deed = deed;
        m_Pad = pad;
        m_Lit = lit;
        m_Image = UIKit.Picture(parent, null, Color.White, "Glyph");
    }

    public UIRect Root => m_Image.Rect;

    /// <param name="pad">The gamepad of whoever reads it, while one is in use. Unless given, the host's.</param>
    public static CoreGlyph Create(
        UIRect parent, Deed deed, Vector2 anchor, Vector2 pivot, Vector2 position, bool lit = true, Func<Gamepad?>? pad = null)
    {
        var glyph = new CoreGlyph(parent, deed, lit, pad ?? (static () => CoreKeys.HostsPad));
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
        var signs = m_Pad()?.Signs;
        var wanted = (signs, m_Lit, Loc.Current, Keyboard.Layout);
        if (m_Shown == wanted)
            return;

        m_Shown = wanted;
        Show(Deeds.Of(m_Deed), signs);
    }

    private static string PictureOf(Deeds.Row deed) => deed.Keys switch
    {
        []                                      => "mouse_left",
        [>= Key.A and <= Key.Z and var key, ..] => "key_" + char.ToLowerInvariant(Keyboard.PrintedAt(key)),
        [var key, ..]                           => "key_" + key.ToString().ToLowerInvariant(),
    };

    /// <summary>The four under the thumb have the colours of the pad that made their letters known; on others they are plain.</summary>
    private static string PictureOf(PadButton button, PadSigns signs)
    {
        bool isPlain = button <= PadButton.North && signs[PadButton.East] != "B";
        return signs[button] switch
        {
            "✕"      => "pad_cross",
            "○"      => "pad_circle",
            "□"      => "pad_square",
            "△"      => "pad_triangle",
            var sign => (isPlain ? "pad_plain_" : "pad_") + sign.ToLowerInvariant(),
        };
    }

    private void Show(Deeds.Row deed, PadSigns? signs)
    {
        var button = signs is null ? default : deed.On(signs);
        string key = Prefix + (signs is null ? PictureOf(deed) : PictureOf(button, signs));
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

        // The four buttons under the thumb have colours of their own.
        bool isTinted = m_Lit && !(signs is not null && button <= PadButton.North);
        m_Image.Sprite = sprite;
        m_Image.Color = (isTinted ? Parchment : Color.White).WithAlpha(alpha);
        Root.SizeDelta = sprite.Rect.Size;
    }

    private void ShowFallback(bool shown)
    {
        if (shown)
            m_Fallback ??= CoreKeyCap.Create(Root, m_Deed, Vector2.Half, pad: m_Pad);
        if (m_Fallback is null)
            return;

        m_Fallback.Root.Active = shown;
        m_Fallback.Refresh();
    }
}
