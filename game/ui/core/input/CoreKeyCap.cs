using Veyldrift.Contracts;
using Veyldrift.Localization;

namespace Veyldrift.UI;

/// <summary>A small dark badge with the name of the key, or of the pad's button, that does something. Its owner refreshes it.</summary>
public sealed class CoreKeyCap
{
    private const float FontSize = 6.5f;
    private const float SidePadding = 2f;
    private const float Opacity = 0.95f;

    private static readonly Vector2 s_Size = new(10f, 9f);

    private readonly Deed m_Deed;
    private readonly Func<Gamepad?> m_Pad;
    private readonly CanvasText m_Text;
    private (PadSigns? Signs, Language Language, int Layout)? m_Shown;

    private CoreKeyCap(UIRect parent, Deed deed, Func<Gamepad?> pad)
    {
        m_Deed = deed;
        m_Pad = pad;
        Root = UIKit.FitSlice(UIKit.Image(parent, "ui.panel_dark", Color.White.WithAlpha(Opacity), sliced: true, "Key"), s_Size).Rect;
        var row = UIKit.HLayout(Root, spacing: 0f, controlWidth: true);
        row.Padding = Padding.Symmetric(SidePadding, 0f);
        row.ExpandsHeight = false;
        UIKit.Layout(Root).MinWidth = s_Size.X;

        m_Text = CoreWidgets.Label(Root, "", FontSize, UITheme.Gold, name: "Text");
        UIKit.Layout(m_Text, prefH: s_Size.Y);
    }

    public UIRect Root { get; }

    /// <param name="pad">The gamepad of whoever reads it, while one is in use. Unless given, the host's.</param>
    /// <param name="inLayout">The parent's layout places the cap, and anchor and offset do not count.</param>
    public static CoreKeyCap Create(
        UIRect parent, Deed deed, Vector2 anchor = default, Vector2 offset = default, bool inLayout = false, Func<Gamepad?>? pad = null)
    {
        var cap = new CoreKeyCap(parent, deed, pad ?? (static () => CoreKeys.HostsPad));
        if (!inLayout)
            cap.Root.Place(anchor, s_Size, offset, pivot: Vector2.Half).Add<ContentFitter>().FitsWidth = true;

        cap.Refresh();
        return cap;
    }

    /// <summary>Costs nothing while it would show the same.</summary>
    public void Refresh()
    {
        var pad = m_Pad();
        if (m_Shown == (pad?.Signs, Loc.Current, Keyboard.Layout))
            return;

        m_Shown = (pad?.Signs, Loc.Current, Keyboard.Layout);
        m_Text.Text = pad is null ? KeyFor(m_Deed) : PadWords.Sign(pad.Signs, pad.ButtonFor(m_Deed));
    }

    /// <summary>What is printed on the key, or the short name of the mouse's button.</summary>
    private static string KeyFor(Deed deed) => Deeds.Of(deed).Keys switch
    {
        []                                  => Loc.T("ui.hub.keys.cap_lmb"),
        [Key.Space, ..]                     => Loc.T("ui.hub.keys.cap_space"),
        [Key.Escape, ..]                    => "Esc",
        [>= Key.A and <= Key.Z and var key, ..] => Keyboard.PrintedAt(key).ToString(),
        [var key, ..]                       => key.ToString(),
    };
}
