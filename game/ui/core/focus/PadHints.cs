namespace Veyldrift.UI;

/// <summary>What a gamepad's south and east buttons do now, in the lower right corner of the screen.</summary>
internal sealed class PadHints
{
    private static readonly Color s_Color = new(0.92f, 0.86f, 0.76f, 0.95f);

    private readonly UIRect m_Row;
    private readonly (UIRect Root, CanvasText Words) m_Press;
    private readonly (UIRect Root, CanvasText Words) m_Back;

    public PadHints(UIRect screen)
    {
        m_Row = screen.AddChild("Hints").Place(Vector2.Right, new(260f, 9f), new(-6f, 0f));
        UIKit.HLayout(m_Row, spacing: 7f, padding: 0f, TextAnchor.MiddleRight, controlWidth: true);
        m_Press = Add("A");
        m_Back = Add("B");
        Show(null, null);
    }

    /// <summary>A button that does nothing is not named.</summary>
    public void Show(string? press, string? back)
    {
        m_Row.Active = press is not null || back is not null;
        Write(m_Press, press);
        Write(m_Back, back);
    }

    private static void Write((UIRect Root, CanvasText Words) hint, string? words)
    {
        hint.Root.Active = words is not null;
        hint.Words.Text = words ?? "";
    }

    private (UIRect Root, CanvasText Words) Add(string button)
    {
        var hint = m_Row.AddChild("Hint " + button);
        UIKit.HLayout(hint, spacing: 2f, padding: 0f, TextAnchor.MiddleLeft, controlWidth: true);
        CoreKeyCap.Create(hint, button, button, Vector2.Zero, Vector2.Zero, inLayout: true);
        var words = UIKit.Text(hint, "", 8f, s_Color, TextAlignment.Left, "Label");
        words.Wraps = false;
        CoreTextFx.DropShadow(words, Color.Black.WithAlpha(0.9f));
        UIKit.Layout(words, prefH: 9f);
        return (hint, words);
    }
}
