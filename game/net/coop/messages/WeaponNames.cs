using System.Text.Json;
using Veyldrift.Localization;
using Veyldrift.Meta;

namespace Veyldrift.Net;

/// <summary>A weapon's name travels as its roll, so that each player reads it in their own language.</summary>
internal static class WeaponNames
{
    // The weapon in the prompt or on the screen is asked for again and again.
    private static string? s_Json;
    private static string? s_Name;
    private static Language s_Language;

    internal static void ResetStatics()
    {
        s_Json = s_Name = null;
        NetLoc.Makers[WeaponText.NameOriginKey] = Make;
    }

    public static string Make(object[] args, string fallback)
    {
        if (args is not [string json, ..])
            return fallback;
        if (json == s_Json && Loc.Current == s_Language)
            return s_Name!;

        try
        {
            s_Name = NetWeapon.Read(json) is { } weapon ? WeaponText.Name(weapon) : fallback;
        }
        catch (JsonException)
        {
            return fallback;
        }

        s_Json = json;
        s_Language = Loc.Current;
        return s_Name;
    }
}
