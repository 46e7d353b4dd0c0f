/*
 * Reads the policy's address from the monetization keys at each use, trimmed, and opens it only
 * when it does not count as a placeholder. In development a placeholder can be reported with a
 * warning; opening one simply does nothing.
 */
namespace Veyldrift.Monetization;

/// <summary>The way from the settings to the privacy policy.</summary>
public static class PrivacyLinks
{
    private static readonly Guard s_Guard = new("Privacy");

    public static string PrivacyPolicyUrl => MonetizationKeys.Load().PrivacyPolicyUrl.Trim();

    public static bool IsPlaceholder => MonetizationKeys.IsPlaceholderUrl(PrivacyPolicyUrl);

    /// <summary>For us, not for players.</summary>
    public static void WarnIfPlaceholder()
    {
        if (App.IsDevelopment && IsPlaceholder)
        {
            s_Guard.WarnOnce(
                $"MonetizationKeys.PrivacyPolicyUrl is still a placeholder ({PrivacyPolicyUrl}). Set the hosted policy's link in the keys before release.");
        }
    }

    public static void OpenPrivacyPolicy()
    {
        if (!IsPlaceholder)
            Device.OpenWebPage(PrivacyPolicyUrl);
    }
}
