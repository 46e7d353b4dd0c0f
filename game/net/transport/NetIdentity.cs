using Veyldrift.Localization;

namespace Veyldrift.Net;

/// <summary>Who the player of this device is online. It belongs to the device, not to the profile.</summary>
public static class NetIdentity
{
    private const string NameKey = "vd.net.player_name";
    private const string TagKey = "vd.net.player_tag";
    private const string DeviceKey = "vd.net.device";
    private const int LongestName = 20;
    private const int FirstTag = 1000;
    private const int LastTag = 9999;

    public static event Action? NameChanged;

    public static string PlayerName => ChosenName ?? DefaultName;

    public static string? ChosenName => Clean(Preferences.GetText(NameKey));

    public static string DefaultName => Loc.T("ui.net.default_name", Tag);

    /// <summary>Four digits that tell players without a name apart.</summary>
    public static int Tag
    {
        get
        {
            int tag = Preferences.GetInt(TagKey);
            if (tag is >= FirstTag and <= LastTag)
                return tag;

            tag = Random.Shared.Next(FirstTag, LastTag + 1);
            Preferences.Set(TagKey, tag);
            Preferences.Save();
            return tag;
        }
    }

    /// <summary>A name for this device, by which a host knows a guest who comes back.</summary>
    public static string DeviceId
    {
        get
        {
            string id = Preferences.GetText(DeviceKey);
            if (id.Length > 0)
                return id;

            id = Guid.NewGuid().ToString("N");
            Preferences.Set(DeviceKey, id);
            Preferences.Save();
            return id;
        }
    }

    /// <summary>A name as it may stand on the screen and in the log. None if nothing is left.</summary>
    public static string? Clean(string? name) => PlayerText.Clean(name, LongestName)?.Trim() is { Length: > 0 } clean ? clean : null;

    /// <summary>Without a name, or with the default one, the player goes by the default from now on.</summary>
    public static void SetName(string? name)
    {
        string before = PlayerName;
        if (Clean(name) is { } clean && clean != DefaultName)
            Preferences.Set(NameKey, clean);
        else
            Preferences.Delete(NameKey);
        Preferences.Save();
        if (PlayerName != before)
            NameChanged?.Invoke();
    }

    internal static void ResetStatics() => NameChanged = null;
}
