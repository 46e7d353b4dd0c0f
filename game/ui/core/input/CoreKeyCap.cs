using Veyldrift.Localization;

namespace Veyldrift.UI;

/// <summary>A small dark badge with the name of a key, or of a pad button while a pad is in use. Its owner refreshes it.</summary>
public sealed class CoreKeyCap
{
    private const string TextKeyPrefix = "ui.";
    private const float FontSize = 6.5f;
    private const float SidePadding = 2f;
    private const float Opacity = 0.95f;

    private static readonly Vector2 s_Size = new(10f, 9f);

    private readonly string? m_Kb;
    private readonly string? m_Pad;
    private readonly CanvasText m_Text;
    private (bool IsPad, Language Language, int Layout)? m_Shown;

    private CoreKeyCap(UIRect parent, string? kb, string? pad)
    {
        m_Kb = kb;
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

    /// <summary>A label that begins with "ui." is a text key. Without a label for the pad, that of the keyboard stays.</summary>
    /// <param name="inLayout">The parent's layout places the cap, and anchor and offset do not count.</param>
    public static CoreKeyCap Create(UIRect parent, string? kb, string? pad, Vector2 anchor, Vector2 offset, bool inLayout = false)
    {
        var cap = new CoreKeyCap(parent, kb, pad);
        if (!inLayout)
            cap.Root.Place(anchor, s_Size, offset, pivot: Vector2.Half).Add<ContentFitter>().FitsWidth = true;

        cap.Refresh();
        return cap;
    }

    /// <summary>Costs nothing while it would show the same.</summary>
    public void Refresh()
    {
        bool isPad = CoreKeys.PadActive;
        if (m_Shown == (isPad, Loc.Current, Keyboard.Layout))
            return;

        m_Shown = (isPad, Loc.Current, Keyboard.Layout);
        string label = isPad && !string.IsNullOrEmpty(m_Pad) ? m_Pad : Printed(m_Kb ?? "");
        m_Text.Text = label.StartsWith(TextKeyPrefix, StringComparison.Ordinal) ? Loc.T(label) : label;
    }

    /// <summary>A letter names the key at its place on a US board; the player's may print another there.</summary>
    internal static string Printed(string key) => key is [>= 'A' and <= 'Z' and var letter] ? Keyboard.PrintedAt(Key.A + (letter - 'A')).ToString() : key;
}
