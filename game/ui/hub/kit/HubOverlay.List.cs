/*
 * Shows a scrollable list of options in the overlay's shared box and reports the index of the one
 * picked. ShowChoices stores the callbacks through Ask, rearranges the box, fills pooled rows,
 * fits the height to their number and then opens and scrolls. A pressed row calls Pick, which
 * closes the box before the answer runs. Rows are reused from one list to the next, so Show has to
 * set everything that can differ between options.
 */
namespace Veyldrift.UI;

// A list to choose from. It grows with its rows, and scrolls when the screen ends.
public sealed partial class HubOverlay
{
    /// <summary>
    /// Height and spacing go into the layout as well as into the arithmetic for box size and scroll
    /// offset, so they must stay the same in both.
    /// </summary>
    private const float RowHeight = 26f;
    private const float RowSpacing = 3f;
    private const float ListPadding = 8f;
    private const float ScreenMargin = 24f;

    private UIRect m_List = null!;
    private ScrollView m_Scroll = null!;
    private HubViewPool<Row> m_Rows = null!;

    /// <summary>A gamepad begins with what is chosen, so that a press in passing changes nothing.</summary>
    private UIPadDefault? m_PadDefault;

    /// <param name="read">The row that the player has read last, without choosing it. The list begins there.</param>
    public void ShowChoices(
        string? title, string? body, IReadOnlyList<HubChoice> options, Action<int>? onPick, Action? onCancel = null, int? read = null)
    {
        // Without an onConfirm, AsksToConfirm stays false while a list is open.
        Ask(title, body, onConfirm: null, onPick, onCancel);
        bool hasBody = !string.IsNullOrEmpty(body);
        float top = hasBody ? TopWithBody : ContentTop;
        m_Body.Rect.Active = hasBody;
        m_Body.Alignment = TextAlignment.Top;
        m_Body.Rect.Stretch(Vector2.Up, Vector2.One, new Padding(12f, 12f, Top: ContentTop, Bottom: -BodyBottom));
        m_List.Stretch(new Padding(4f, 4f, Top: top, Bottom: Foot));
        // A question may have used the box before and left the list hidden, so each part's
        // visibility is set here.
        m_List.Active = m_Cancel.Rect.Active = true;
        m_Confirm.Rect.Active = false;

        m_Rows.Begin();
        for (int i = 0; i < options.Count; i++)
            m_Rows.Next().Show(i, options[i]);
        m_Rows.End();

        // Six options need 6 * 29 - 3 + 16 + 2 = 189 units. Without a body, 32 above and 34 below
        // make the box 255 high; three options would need only 168 and get the minimum of 236.
        float rows = options.Count * (RowHeight + RowSpacing) - RowSpacing + 2f * ListPadding + 2f;
        // A height of 1 or less is taken as not laid out yet, and 320 stands in. The inner Max
        // keeps the upper bound from falling below the lower one on a small screen.
        float most = Rect.Size.Y <= 1f ? 320f : MathF.Max(s_BoxSize.Y, Rect.Size.Y - ScreenMargin);
        m_Box.Size = new(s_BoxSize.X, Maths.Clamp(top + Foot + rows, s_BoxSize.Y, most));
        // The row read last goes before the selected one. With neither, FindIndex gives -1: no row
        // becomes the pad's default, and the list starts at row 0.
        int first = read ?? options.ToList().FindIndex(static option => option.Selected);
        UIPadDefault.Set(ref m_PadDefault, m_Rows.Shown.ElementAtOrDefault(first)?.Button);
        Open();
        ScrollTo(Math.Max(0, first));
    }

    private void BuildList()
    {
        m_List = UIKit.Rect(m_Box, "List");
        var content = HubUI.VScroll(m_List, out m_Scroll, RowSpacing, ListPadding);
        m_Rows = new HubViewPool<Row>(() => new Row(content, Pick), static row => row.Button.SceneObject);
    }

    /// <summary>Scrolls the row to the middle of the view, as far as the ends allow.</summary>
    private void ScrollTo(int row)
    {
        // The row's centre minus half the view: row 10 in a view 150 high gives 290 + 8 + 13 - 75
        // = 236. Row 0 gives -54, which is passed on as it is.
        m_Scroll.Offset = row * (RowHeight + RowSpacing) + ListPadding + RowHeight / 2f - m_Scroll.Viewport.Size.Y / 2f;
        // Stops any glide left from earlier scrolling, which would carry the list away from the
        // row.
        m_Scroll.Velocity = 0f;
    }

    private sealed class Row
    {
        private readonly Image m_Icon;
        private readonly CanvasText m_Label;
        private readonly CanvasText m_Sub;
        private readonly Image m_Check;
        /// <summary>
        /// Read when the button is pressed, not when the row is made, so a reused row reports the
        /// option it shows now.
        /// </summary>
        private int m_Index;

        public Row(UIRect parent, Action<int> pick)
        {
            Button = UIKit.Button(parent, null, () => pick(m_Index), ButtonStyle.Normal, 10f, "Option");
            UIKit.DropEmptyLabel(Button);
            UIKit.Layout(Button, prefH: RowHeight, flexW: 1f);

            m_Icon = CoreWidgets.SpriteImage(Button.Rect, null, Color.White, "Icon");
            m_Icon.Rect.Place(new(0f, 0.5f), new(18f, 18f), new(5f, 0f), new(0f, 0.5f));
            m_Label = UIKit.FitLine(HubUI.Line(Button.Rect, "", 10f, name: "Label"), min: 7f)!;
            m_Sub = UIKit.FitLine(HubUI.Line(Button.Rect, "", 8f, UITheme.Text.WithAlpha(0.7f), name: "Sub"), min: 6f)!;
            m_Label.Material = m_Sub.Material = UIKit.ShadowedInk;
            m_Check = UIKit.Image(Button.Rect, "ui.icon_check", UITheme.Good, name: "Check");
            m_Check.Rect.Place(new(1f, 0.5f), new(12f, 12f), new(-6f, 0f), new(1f, 0.5f));
        }

        public Button Button { get; }

        public void Show(int index, in HubChoice option)
        {
            m_Index = index;
            float left = option.Icon.Exists() ? 28f : 8f;
            // With a second line, the label keeps the upper 55 percent and the sub text the lower
            // half; without one, the label has the full height.
            float split = option.Sub.Length > 0 ? 0.45f : 0f;
            m_Label.Text = option.Label;
            m_Label.Color = option.Color ?? UITheme.Text;
            m_Label.Rect.Stretch(new(0f, split), Vector2.One, new Padding(left, 22f, 1f, 0f));
            m_Sub.Text = option.Sub;
            m_Sub.Rect.Stretch(Vector2.Zero, new(1f, 0.5f), new Padding(left, 22f, 0f, 1f));
            CoreWidgets.SetIcon(m_Icon, option.Icon);
            m_Check.Rect.Active = option.Selected;
            HubUI.SetEnabled(Button, option.Enabled);
        }
    }
}
