/*
 * Holds keys and values in one dictionary in memory, which Load fills from a JSON file and Save
 * writes back whole. The getters and setters touch only that dictionary; Set and Delete also raise
 * a flag, without which Save does nothing. Load discards whatever was set before it.
 */
using System.Text.Json;

namespace Veyldrift.Engine;

/// <summary>Integers and texts that belong to this device rather than to the player's profile; saved on request and on quitting.</summary>
public static class Preferences
{
    private const string FileName = "preferences.json";

    private static readonly Dictionary<string, object> s_Values = [];
    private static bool s_HasChanges;

    public static int GetInt(string key, int fallback = 0) => s_Values.GetValueOrDefault(key) as int? ?? fallback;

    public static string GetText(string key, string fallback = "") => s_Values.GetValueOrDefault(key) as string ?? fallback;

    public static void Set(string key, int value) => Store(key, value);

    public static void Set(string key, string value) => Store(key, value);

    /// <summary>
    /// Removing an absent key leaves the flag as it was, so it causes no write and does not cancel
    /// an earlier change.
    /// </summary>
    public static void Delete(string key) => s_HasChanges |= s_Values.Remove(key);

    /// <summary>Writes what has changed. A failure is logged, and the next call tries again.</summary>
    public static void Save()
    {
        if (!s_HasChanges)
            return;

        try
        {
            DataFolder.Write(FileName, Json.Write(s_Values));
            s_HasChanges = false;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"[Preferences] Could not save: {exception.Message}");
        }
    }

    internal static void Load()
    {
        s_Values.Clear();
        s_HasChanges = false;
        if (!DataFolder.Has(FileName))
            return;

        try
        {
            // A fraction, a number beyond 32 bits or a value such as true makes GetInt32 throw,
            // and the whole file then counts as damaged.
            foreach (var entry in Json.ReadTree(DataFolder.ReadText(FileName)).EnumerateObject())
                s_Values[entry.Name] = entry.Value.ValueKind == JsonValueKind.String ? entry.Value.GetString()! : entry.Value.GetInt32();
        }
        catch (Exception exception) when (exception is JsonException or InvalidOperationException or FormatException)
        {
            // Entries read before the bad one go too, so the getters give fallbacks rather than
            // half a set.
            s_Values.Clear();
            Log.Warning($"[Preferences] The file is damaged and is kept as '{DataFolder.MoveAside(FileName)}': {exception.Message}");
        }
    }

    private static void Store(string key, object value)
    {
        s_Values[key] = value;
        s_HasChanges = true;
    }
}
