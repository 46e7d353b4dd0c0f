/*
 * Shows a button cap and a label for confirm and for back in one row, where a null text switches
 * its hint off. Both texts are replaced together on each call, so a caller passes the full state
 * every time.
 */
using Veyldrift.Contracts;

namespace Veyldrift.UI;

/// <summary>What the two buttons of a gamepad that answer a screen do now, in its lower right corner.</summary>
internal sealed class PadHints
{
    private static readonly Color s_Color = new(0.92f, 0.86f, 0.76f, 0.95f);

    private readonly UIRect m_Row;
    private readonly Hint m_Press;
    private readonly Hint m_Back;

    public PadHints(UIRect screen)
    {
        m_Row = screen.AddChild("Hints").Place(Vector2.Right, new(260f, 9f), new(-6f, 0f));
        UIKit.HLayout(m_Row, spacing: 7f, padding: 0f, TextAnchor.MiddleRight, controlWidth: true);
        m_Press = new Hint(m_Row, Deed.Confirm);
        m_Back = new Hint(m_Row, Deed.Back);
        // Takes the same path as later calls, so the row and both hints start inactive.
        Show(null, null);
    }

    /// <summary>A button that does nothing is not named.</summary>
    public void Show(string? press, string? back)
    {
        // One text is enough: with press null and back set, the row stays active and holds only
        // the back hint.
        m_Row.Active = press is not null || back is not null;
        m_Press.Show(press);
        m_Back.Show(back);
    }

    private sealed class Hint
    {
        private readonly UIRect m_Root;
        private readonly CoreKeyCap m_Button;
        private readonly CanvasText m_Words;

        public Hint(UIRect row, Deed deed)
        {
            m_Root = row.AddChild($"Hint {deed}");
            UIKit.HLayout(m_Root, spacing: 2f, padding: 0f, TextAnchor.MiddleLeft, controlWidth: true);
            // A delegate, not a value, so the cap can ask for the current pad after creation.
            m_Button = CoreKeyCap.Create(m_Root, deed, inLayout: true, pad: static () => CoreKeys.ScreenPad);
            m_Words = UIKit.Text(m_Root, "", 8f, s_Color, TextAlignment.Left, "Label");
            m_Words.Wraps = false;
            CoreTextFx.DropShadow(m_Words, Color.Black.WithAlpha(0.9f));
            UIKit.Layout(m_Words, prefH: 9f);
        }

        public void Show(string? words)
        {
            // Only null hides the hint; an empty string would leave the cap without words.
            m_Root.Active = words is not null;
            m_Words.Text = words ?? "";
            m_Button.Refresh();
        }
    }
}
