using System.Text.Json;

namespace Veyldrift.Engine;

/// <summary>
/// The one set of rules for profiles, saved runs and peers: public instance fields under their own names, and nothing else.
/// Text that is broken or does not fit the type throws a <see cref="JsonException"/>.
/// </summary>
public static class Json
{
    private const int MaxNesting = 32;

    private static readonly JsonSerializerOptions s_Rules = new()
    {
        MaxDepth = MaxNesting,
        Encoder = new SparingEscapes(),
        TypeInfoResolver = new RecordFields(),
        Converters = { new FloatConverter<float>(), new FloatConverter<double>(), new MapConverters() },
    };

    public static string Write<T>(T value) => JsonSerializer.Serialize(value, s_Rules);

    /// <summary>The same text as UTF-8, without the detour through a string.</summary>
    public static byte[] WriteBytes<T>(T value) => JsonSerializer.SerializeToUtf8Bytes(value, s_Rules);

    /// <summary>Gives none for the text "null". Text from a peer is read with a limit on its length in characters.</summary>
    public static T? Read<T>(string text, int maxLength = int.MaxValue)
    {
        if (text.Length > maxLength)
            throw new JsonException($"The text has {text.Length} characters, and {maxLength} are allowed.");
        return JsonSerializer.Deserialize<T>(text, s_Rules);
    }

    /// <summary>Reads any text into a tree of objects, arrays and values, in which 64-bit integers stay exact.</summary>
    public static JsonElement ReadTree(string text) => JsonElement.Parse(text, new JsonDocumentOptions { MaxDepth = MaxNesting });
}
