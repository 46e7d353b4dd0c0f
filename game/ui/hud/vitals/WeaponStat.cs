namespace Veyldrift.UI;

/// <summary>One number of a weapon, with an arrow that tells how it differs from the weapon in hand: green is better, red worse.</summary>
internal sealed class WeaponStat
{
    private readonly CanvasText m_Value;
    private readonly Image m_Arrow;

    public WeaponStat(UIRect card, string labelKey, float left)
    {
        var label = UIKit.LocText(card, labelKey, 6f, UITheme.TextDim, TextAlignment.BottomLeft, "Label");
        UIKit.FitLine(label, min: 6f).Rect.Place(Anchor.BottomLeft, new(44f, 8f), new(left, 19f));

        var row = card.AddChild("Value").Place(Anchor.BottomLeft, new(44f, 12f), new(left, 6f));
        UIKit.HLayout(row, spacing: 2f, padding: 0f, TextAnchor.MiddleLeft, controlWidth: true).ExpandsHeight = false;
        m_Value = CoreWidgets.Label(row, "", 10f, UITheme.Text, TextAlignment.Left, "Number", numbers: true);
        m_Arrow = CoreWidgets.SpriteImage(row, CoreSprites.Triangle, UITheme.Good, "Arrow");
        UIKit.Layout(m_Arrow, prefW: 5f, prefH: 5f);
    }

    /// <param name="gain">How much more it is than that of the weapon in hand; none when the hand is empty.</param>
    /// <param name="least">A smaller difference does not count.</param>
    public void Show(string value, float? gain, float least, bool lessIsBetter = false)
    {
        m_Value.Text = value;
        m_Arrow.Enabled = MathF.Abs(gain ?? 0f) >= least;
        m_Value.Color = UITheme.Text;
        if (!m_Arrow.Enabled)
            return;

        bool isMore = gain > 0f;
        m_Arrow.Color = isMore == lessIsBetter ? UITheme.Bad : UITheme.Good;
        m_Value.Color = Color.Lerp(UITheme.Text, m_Arrow.Color, 0.55f);
        m_Arrow.Rect.Rotation = isMore ? 0f : 180f;
    }
}
