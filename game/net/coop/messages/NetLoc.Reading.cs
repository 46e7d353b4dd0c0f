using System.Globalization;
using System.Text.Json;
using Veyldrift.Localization;
using Veyldrift.Meta;

namespace Veyldrift.Net;

// The guest's side.
public static partial class NetLoc
{
    // The weapon in the prompt or on the screen is asked for again and again.
    private static string? s_WeaponJson;
    private static string? s_WeaponName;
    private static Language s_WeaponLang;

    public static string Read(NetReader reader) =>
        AsText(Read(reader, depth: 0)) is { Length: <= NetReader.LongestText } text ? text : throw new NetReadException();

    /// <summary>Makes no string of a plain text. What does not fit is cut off; returns the number of characters.</summary>
    public static int Read(NetReader reader, Span<char> into)
    {
        if (reader.Rest is [(byte)TextKind.Plain, ..])
        {
            reader.Skip(1);
            return reader.Characters(into);
        }

        var text = Read(reader).AsSpan();
        text = text[..Math.Min(text.Length, into.Length)];
        text.CopyTo(into);
        return text.Length;
    }

    /// <summary>A text, or the number that an argument can be.</summary>
    public static object Read(NetReader reader, int depth)
    {
        var kind = (TextKind)reader.Byte();
        if (depth > DeepestKey && kind is TextKind.Keyed or TextKind.Wrapped or TextKind.Lines)
            throw new NetReadException();

        return kind switch
        {
            TextKind.Plain => reader.String(),
            TextKind.Keyed => ReadKeyed(reader, depth),
            TextKind.Integer => reader.VarInt(),
            TextKind.Real => reader.Float(),
            TextKind.Wrapped => reader.String() + AsText(Read(reader, depth + 1)) + reader.String(),
            TextKind.Lines => string.Join('\n', ReadAll(reader, MostLines, depth).Select(AsText)),
            _ => throw new NetReadException(),
        };
    }

    /// <summary>The name of the weapon whose roll is the first argument, in this player's language.</summary>
    public static string WeaponName(object[] args, string fallback)
    {
        if (args is not [string json, ..])
            return fallback;
        if (json == s_WeaponJson && Loc.Current == s_WeaponLang)
            return s_WeaponName!;

        try
        {
            s_WeaponName = NetWeapon.Read(json) is { } weapon ? WeaponText.Name(weapon) : fallback;
        }
        catch (JsonException)
        {
            return fallback;
        }

        s_WeaponJson = json;
        s_WeaponLang = Loc.Current;
        return s_WeaponName;
    }

    internal static void ResetStatics() => s_WeaponJson = s_WeaponName = null;

    private static string ReadKeyed(NetReader reader, int depth)
    {
        string key = reader.String();
        object[] args = ReadAll(reader, MostArguments, depth);
        string fallback = reader.String();
        if (key == WeaponText.NameOriginKey)
            return WeaponName(args, fallback);
        if (key == NumberKey)
            return args is [int number] ? Loc.Num(number) : fallback;

        // An empty translation would also make the reader of a prompt lose its place.
        return Loc.Has(key) && Loc.T(key, args) is { Length: > 0 } text ? text : fallback;
    }

    private static object[] ReadAll(NetReader reader, int most, int depth)
    {
        object[] items = new object[reader.Count(most)];
        for (int i = 0; i < items.Length; i++)
            items[i] = Read(reader, depth + 1);
        return items;
    }

    private static string AsText(object value) => Convert.ToString(value, CultureInfo.InvariantCulture) ?? "";
}
