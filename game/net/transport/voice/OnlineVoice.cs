using System.Security.Cryptography;

namespace Veyldrift.Net;

/// <summary>The two players of an online game talk in a channel that only they know.</summary>
public static class OnlineVoice
{
    private const string EnabledKey = "vd.voice.enabled";

    /// <summary>What the session asked for, also while voice chat is off.</summary>
    private static string? s_Wanted;
    private static string? s_Name;

    public static bool Supported => true;

    public static bool InChannel { get; private set; }

    public static bool Enabled
    {
        get => Preferences.GetInt(EnabledKey, 1) == 1;
        set
        {
            Preferences.Set(EnabledKey, value ? 1 : 0);
            Preferences.Save();
            if (!value)
                Leave();
            else if (s_Wanted is not null && !InChannel)
                Join(s_Wanted, s_Name);
        }
    }

    /// <summary>A name that nobody can guess.</summary>
    public static string NewChannel() => "vd_" + RandomNumberGenerator.GetHexString(16, lowercase: true);

    public static async void Join(string? channel, string? displayName)
    {
        (s_Wanted, s_Name) = (channel, displayName);
        if (!Enabled || string.IsNullOrEmpty(channel))
            return;

        try
        {
            await OnlineRelay.SignIn();
        }
        catch (Exception failure)
        {
            Log.Warning($"[Voice] Could not join: {failure.GetType().Name}: {failure.Message}");
        }
    }

    public static void Leave()
    {
        s_Wanted = null;
        InChannel = false;
    }

    internal static void ResetStatics() => (s_Wanted, s_Name, InChannel) = (null, null, false);
}
