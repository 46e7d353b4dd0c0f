namespace Veyldrift.Monetization;

/// <summary>What belongs to the one who publishes the game, not to its code: a file of the shipped resources.</summary>
public sealed class MonetizationKeys
{
    private const string ResourceName = "MonetizationKeys";
    private const string PlaceholderWord = "REPLACE";

    private static readonly Guard s_Guard = new("Monetization");
    private static MonetizationKeys? s_Cached;

    public string PrivacyPolicyUrl = "https://REPLACE_WITH_PRIVACY_POLICY";

    /// <summary>A file that is missing or cannot be read leaves everything to be filled in.</summary>
    public static MonetizationKeys Load() => s_Cached ??= s_Guard.Ask(
        Resources.ReadText(ResourceName, ".json"), static text => Json.Read<MonetizationKeys>(text), ResourceName, neutral: null) ?? new();

    public static bool IsPlaceholderUrl(string? url) =>
        string.IsNullOrEmpty(url)
        || url.StartsWith(PlaceholderWord, StringComparison.OrdinalIgnoreCase)
        || url.StartsWith("https://" + PlaceholderWord, StringComparison.OrdinalIgnoreCase);

    internal static void ResetStatics() => s_Cached = null;
}
