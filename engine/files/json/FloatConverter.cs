/*
 * Turns floating-point values into raw JSON number text and back, with NaN and the infinities, for
 * which JSON has no number, as strings that Read matches by exact spelling.
 */
using System.Globalization;
using System.Numerics;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Veyldrift.Engine;

/// <summary>Floats in their shortest exact form, whole ones with ".0", and those that are not finite as texts.</summary>
internal sealed class FloatConverter<T> : JsonConverter<T> where T : struct, IFloatingPointIeee754<T>
{
    /// <summary>
    /// A double needs at most 24 bytes, as in -1.7976931348623157E+308, so the added ".0" fits too.
    /// </summary>
    private const int MaxLength = 32;

    /// <summary>
    /// A number too large for the type, such as 1e999, is refused instead of becoming infinity.
    /// </summary>
    public override T Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) => reader.TokenType switch
    {
        JsonTokenType.Number when T.TryParse(reader.ValueSpan, CultureInfo.InvariantCulture, out var value) && T.IsFinite(value) => value,
        JsonTokenType.String when reader.ValueTextEquals("NaN"u8) => T.NaN,
        JsonTokenType.String when reader.ValueTextEquals("Infinity"u8) => T.PositiveInfinity,
        JsonTokenType.String when reader.ValueTextEquals("-Infinity"u8) => T.NegativeInfinity,
        _ => throw new JsonException(),
    };

    public override void Write(Utf8JsonWriter writer, T value, JsonSerializerOptions options)
    {
        Span<byte> text = stackalloc byte[MaxLength];
        value.TryFormat(text, out int length, default, CultureInfo.InvariantCulture);
        if (!T.IsFinite(value))
        {
            writer.WriteStringValue(text[..length]);
            return;
        }

        // 3 becomes 3.0 and -0 becomes -0.0, while 0.5 and 1E+20 stay as they are.
        if (!text[..length].ContainsAny(".E"u8))
        {
            ".0"u8.CopyTo(text[length..]);
            length += 2;
        }

        writer.WriteRawValue(text[..length], skipInputValidation: true);
    }
}
