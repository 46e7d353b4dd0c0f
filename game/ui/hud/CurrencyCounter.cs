/*
 * Reads an amount through a delegate on each Tick and writes it beside an icon. A gain makes Aim
 * punch the counter while m_Counted climbs towards the amount over several ticks; a loss, or the
 * first amount after Forget, is taken over at once. Write touches the text only when the rounded
 * number or the language has changed.
 */
using Veyldrift.Localization;

namespace Veyldrift.UI;

/// <summary>An amount beside its icon. It counts up to what was gained, and jumps down to what is left.</summary>
internal sealed class CurrencyCounter
{
    public const float Width = 52f;

    private const long FirstShortened = 100_000;
    private const long FirstShortenedWhenLarge = 10_000;
    private const int LongestNumber = 16;
    private const double CatchUpPerSecond = 9;

    private static readonly Vector2 s_Size = new(Width, 14f);

    private readonly UIRect m_Root;
    private readonly CanvasText m_Text;
    private readonly CorePunch m_Punch;
    private readonly Func<long?> m_Amount;
    private readonly bool m_HidesAtZero;
    private long? m_Target;
    private double m_Counted;
    private long? m_Written;
    private Language m_Language;

    /// <param name="amount">None while there is no purse to look into.</param>
    public CurrencyCounter(UIRect row, string iconKey, Color color, Func<long?> amount, bool hidesAtZero = false, string name = "Counter")
    {
        m_Amount = amount;
        m_HidesAtZero = hidesAtZero;
        m_Root = row.AddChild(name);
        m_Root.SizeDelta = s_Size;
        UIKit.FitSlice(UIKit.Image(m_Root, "ui.panel_dark", Color.White.WithAlpha(0.82f), sliced: true, "Plate"), s_Size);
        UIKit.Image(m_Root, iconKey, color, name: "Icon").Rect.Place(Anchor.Left, new(11f, 11f), new(2f, 0f));

        m_Text = CoreWidgets.Label(m_Root, "0", 10f, color, TextAlignment.Right, "Value", numbers: true);
        UIKit.FitLine(m_Text, min: 7f).Rect.Place(Anchor.Right, new(38f, 14f), new(-3f, 0f));
        m_Punch = CorePunch.On(m_Root);
    }

    public bool IsShown { get => m_Root.Active; set => m_Root.Active = value; }

    public void Forget() => m_Target = null;

    public void Tick(float deltaTime)
    {
        // Without an amount the last text and target stay.
        if (m_Amount() is not { } amount)
            return;

        if (amount != m_Target)
            Aim(amount);
        // Covers a share of what is missing, but at least 1, so it arrives instead of creeping.
        // From 0 to 100 with ticks of 1/60 s the share is 0.15: first 15, then 15 + 12.75 = 27.75.
        if (m_Counted < amount)
            m_Counted = Math.Min(amount, m_Counted + Math.Max(1, (amount - m_Counted) * Math.Min(1, CatchUpPerSecond * deltaTime)));
        Write((long)Math.Round(m_Counted));
    }

    private void Aim(long amount)
    {
        // Comparing with a null target is false, so after Forget the amount jumps without a punch.
        if (amount > m_Target)
            m_Punch.Punch(0.18f, 0.25f);
        else
            m_Counted = amount;
        m_Target = amount;
        // Set only when the amount changes, so a value given to IsShown holds until then.
        m_Root.Active = amount > 0 || !m_HidesAtZero;
    }

    private void Write(long amount)
    {
        if (amount == m_Written && m_Language == Loc.Current)
            return;

        m_Written = amount;
        m_Language = Loc.Current;
        Span<char> digits = stackalloc char[LongestNumber];
        // At normal text size 99,999 is written out and 100,000 shortened; at a larger one
        // shortening begins at 10,000. A number that does not fit the buffer is shortened, too.
        if (amount < (TextScaler.Scale > 1f ? FirstShortenedWhenLarge : FirstShortened) && amount.TryFormat(digits, out int length, "N0", Loc.Culture))
            m_Text.SetText(digits[..length]);
        else
            m_Text.Text = Loc.Short(amount);
    }
}
