using Veyldrift.Contracts;

namespace Veyldrift.Run;

/// <summary>A run as the text in which the profile keeps it. What an old or damaged text holds is repaired, not refused.</summary>
public static partial class RunSnapshot
{
    // Menus ask every frame whether there is a run to continue.
    private static string? s_CheckedJson;
    private static bool s_CheckedValid;

    /// <summary>None when it fails; the caller then keeps the text that it has.</summary>
    public static string? Serialize(RunState? run)
    {
        string? json = null;
        if (run is not null)
            RunRefs.Try(() => json = Json.Write(run), "Snapshot serialization");
        return json;
    }

    /// <summary>None for a text that cannot be read.</summary>
    public static RunState? Deserialize(string? json)
    {
        if (string.IsNullOrEmpty(json))
            return null;

        try
        {
            return Sanitize(Json.Read<RunState>(json));
        }
        catch (Exception exception)
        {
            Log.Warning($"[Run] Saved run is unreadable: {exception.Message}");
            return null;
        }
    }

    /// <summary>Reads the same string object only once.</summary>
    public static bool IsValid(string? json)
    {
        if (string.IsNullOrEmpty(json))
            return false;

        if (!ReferenceEquals(json, s_CheckedJson))
        {
            s_CheckedJson = json;
            s_CheckedValid = Deserialize(json) is not null;
        }

        return s_CheckedValid;
    }

    internal static void ResetStatics()
    {
        s_CheckedJson = null;
        s_CheckedValid = false;
    }
}
