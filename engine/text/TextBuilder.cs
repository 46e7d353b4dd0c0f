using System.Globalization;

namespace Veyldrift.Engine;

/// <summary>Writes words and numbers into a span for <see cref="TextElement.SetText"/>. What does not fit is left out.</summary>
/// <param name="culture">Gives the decimal sign; none means a point.</param>
public ref struct TextBuilder(Span<char> buffer, IFormatProvider? culture = null)
{
    private readonly Span<char> m_Buffer = buffer;
    private int m_Length;

    public readonly ReadOnlySpan<char> Written => m_Buffer[..m_Length];

    public void Add(scoped ReadOnlySpan<char> text)
    {
        if (text.TryCopyTo(m_Buffer[m_Length..]))
            m_Length += text.Length;
    }

    /// <summary>A whole number, filled up with leading zeros.</summary>
    public void AddInteger(long number, int digits = 1) => AddFormatted(number, 'D', digits);

    /// <summary>A number with exactly so many decimals; one that rounds to zero has no sign.</summary>
    public void AddNumber(double number, int decimals) => AddFormatted(Math.Round(number, decimals) == 0 ? 0 : number, 'F', decimals);

    private void AddFormatted<T>(T number, char style, int precision) where T : ISpanFormattable
    {
        ReadOnlySpan<char> format = [style, (char)('0' + precision / 10), (char)('0' + precision % 10)];
        if (number.TryFormat(m_Buffer[m_Length..], out int length, format, culture ?? CultureInfo.InvariantCulture))
            m_Length += length;
    }
}
