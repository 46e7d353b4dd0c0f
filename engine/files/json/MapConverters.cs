/*
 * Stores dictionaries with value-type keys as JSON objects, whose property names can only be text.
 * The factory claims such a type and builds a converter for its exact key and value types, which
 * formats keys on writing and parses them back through ParseKey. Values go through the serialiser
 * with type information from the same options, so they follow the same rules.
 */
using System.Globalization;
using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;

namespace Veyldrift.Engine;

/// <summary>Maps with integers or enumerations as keys. A key that does not fit skips its entry: it may be a newer version's.</summary>
internal sealed class MapConverters : JsonConverterFactory
{
    public override bool CanConvert(Type type) =>
        type.IsGenericType && type.GetGenericTypeDefinition() == typeof(Dictionary<,>) && type.GenericTypeArguments[0].IsValueType;

    public override JsonConverter CreateConverter(Type type, JsonSerializerOptions options) =>
        (JsonConverter)Activator.CreateInstance(typeof(MapConverter<,>).MakeGenericType(type.GenericTypeArguments))!;

    private sealed class MapConverter<TKey, TValue> : JsonConverter<Dictionary<TKey, TValue?>> where TKey : struct, IFormattable
    {
        public override Dictionary<TKey, TValue?> Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
        {
            if (reader.TokenType != JsonTokenType.StartObject)
                throw new JsonException();

            var values = (JsonTypeInfo<TValue>)options.GetTypeInfo(typeof(TValue));
            var map = new Dictionary<TKey, TValue?>();
            while (reader.Read() && reader.TokenType == JsonTokenType.PropertyName)
            {
                // Deserialize and Skip both start on the property name and stop on the value's
                // last token, so the loop's next Read finds another name or the closing brace. Of
                // two names for one key, such as "1" and "01", the later wins.
                if (ParseKey(reader.GetString()!) is { } key)
                    map[key] = JsonSerializer.Deserialize(ref reader, values);
                else
                    reader.Skip();
            }

            return map;
        }

        public override void Write(Utf8JsonWriter writer, Dictionary<TKey, TValue?> map, JsonSerializerOptions options)
        {
            var values = (JsonTypeInfo<TValue?>)options.GetTypeInfo(typeof(TValue));
            writer.WriteStartObject();
            foreach (var (key, value) in map)
            {
                writer.WritePropertyName(key.ToString(null, CultureInfo.InvariantCulture));
                JsonSerializer.Serialize(writer, value, values);
            }

            writer.WriteEndObject();
        }

        private static TKey? ParseKey(string text)
        {
            // Digits are accepted even if no member has that value, so an unnamed value, which
            // Write puts out as digits, survives the round trip.
            if (typeof(TKey).IsEnum)
                return Enum.TryParse(text, out TKey member) ? member : null;

            try
            {
                // For a byte key, "300" overflows and "x" is malformed; both give null.
                return (TKey)Convert.ChangeType(text, typeof(TKey), CultureInfo.InvariantCulture);
            }
            catch (Exception exception) when (exception is FormatException or OverflowException)
            {
                return null;
            }
        }
    }
}
