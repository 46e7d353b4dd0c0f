namespace Veyldrift.Monetization;

/// <summary>What belongs to the one who publishes the game, not to its code: a file of the shipped resources.</summary>
public sealed class MonetizationKeys
{
    private const string ResourceName = "MonetizationKeys";
    private const string PlaceholderWord = "REPLACE";

    private static readonly Guard s_Guard = new("Monetization");
    private static MonetizationKeys? s_Cached;

    public string PrivacyPolicyUrl = "https://REPLACE_WITH_PRIVACY_POLICY";

    /// <summary>What a store's adapter needs to know, by key.</summary>
    public List<PlatformIdEntry> PlatformIds = [];

    /// <summary>A file that is missing or cannot be read leaves everything to be filled in.</summary>
    public static MonetizationKeys Load() => s_Cached ??= s_Guard.Ask(
        Resources.ReadText(ResourceName, ".json"), static text => Json.Read<MonetizationKeys>(text), ResourceName, neutral: null) ?? new();

    public static bool IsPlaceholder(string? id) => string.IsNullOrEmpty(id) || id.StartsWith(PlaceholderWord + "_", StringComparison.Ordinal);

    public static bool IsPlaceholderUrl(string? url) =>
        string.IsNullOrEmpty(url)
        || url.StartsWith(PlaceholderWord, StringComparison.OrdinalIgnoreCase)
        || url.StartsWith("https://" + PlaceholderWord, StringComparison.OrdinalIgnoreCase);

    /// <summary>None while the id is still to be filled in.</summary>
    public string? PlatformId(string? key)
    {
        string? id = PlatformIds.Find(entry => entry.Key == key)?.Id;
        return IsPlaceholder(id) ? null : id;
    }

    internal static void ResetStatics() => s_Cached = null;

    public sealed class PlatformIdEntry
    {
        public string Key = "";
        public string Id = "";
    }
}
