namespace Veyldrift.UI;

/// <summary>One number of a weapon, with an arrow that tells how it differs from the weapon in hand: green is better, red worse.</summary>
internal sealed class WeaponStat
{
    private const float WidestValue = 36f;

    private readonly CanvasText m_Value;
    private readonly Image m_Arrow;
    private readonly float m_Left;

    public WeaponStat(UIRect card, string labelKey, float left)
    {
        m_Left = left;
        var label = UIKit.LocText(card, labelKey, 6f, UITheme.TextDim, TextAlignment.BottomLeft, "Label");
        UIKit.FitLine(label, min: 6f).Rect.Place(Anchor.BottomLeft, new(44f, 8f), new(left, 19f));
        m_Value = CoreWidgets.Label(card, "", 10f, UITheme.Text, TextAlignment.BottomLeft, "Value", numbers: true);
        m_Value.Rect.Place(Anchor.BottomLeft, new(WidestValue, 12f), new(left, 6f));
        m_Arrow = CoreWidgets.SpriteImage(card, CoreSprites.Triangle, UITheme.Good, "Arrow");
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

        float right = m_Left + MathF.Min(WidestValue, MathF.Ceiling(m_Value.NaturalWidth));
        m_Arrow.Rect.Place(Anchor.BottomLeft, new(5f, 5f), new(right + 4f, 9f), Anchor.Middle);
        m_Arrow.Rect.Rotation = isMore ? 0f : 180f;
    }
}
