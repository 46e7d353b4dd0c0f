/*
 * Joins a bar and its label, so that one call to Show sets both; the caller rounds the numbers,
 * and Tick only moves the bar.
 */
namespace Veyldrift.UI;

/// <summary>A bar with its value and maximum written on it in whole numbers.</summary>
internal sealed class VitalBar
{
    private const float TallBar = 10f;
    /// <summary>
    /// Enough for any two integers: 11 characters each at the longest, with the sign, and the slash
    /// make 23.
    /// </summary>
    private const int LongestLabel = 24;

    private readonly UIKit.Bar m_Bar;
    private readonly CanvasText m_Label;

    public VitalBar(UIRect parent, string name, Color color, Vector2 place, Vector2 size, bool withTrail)
    {
        m_Bar = UIKit.CreateBar(parent, color, withTrail, withLabel: true, name);
        m_Bar.Root.Place(Anchor.TopLeft, size, place);
        UIKit.FitSlice(m_Bar.Background, size);

        m_Label = m_Bar.Label!;
        TextScaler.SetSize(m_Label, size.Y >= TallBar ? 8f : 7f);
        m_Label.Rect.AnchoredPosition = new Vector2(0f, 0.5f);
    }

    public UIRect Root => m_Bar.Root;

    public void Show(float value, float max, int shownValue, int shownMax, bool instant)
    {
        // A maximum of 0, as with a hero who has no shield, gives an empty bar instead of a
        // division by 0.
        m_Bar.Set(max > 0f ? value / max : 0f, instant);

        var label = new TextBuilder(stackalloc char[LongestLabel]);
        label.AddInteger(shownValue);
        label.Add("/");
        label.AddInteger(shownMax);
        m_Label.SetText(label.Written);
    }

    public void Tick(float deltaTime) => m_Bar.Tick(deltaTime);
}
