namespace Veyldrift.Core;

/// <summary>The switch of the on-screen log, which this device remembers.</summary>
public static class DevConsole
{
    private const string Preference = "vd.dev_console";

    public static bool Available => App.IsDevelopment;

    public static bool Enabled => Preferences.GetInt(Preference) != 0;

    public static void Set(bool on)
    {
        Preferences.Set(Preference, on ? 1 : 0);
        Preferences.Save();
        LogConsole.Enabled = on;
        LogConsole.IsShown = on;
    }

    /// <summary>After a restart it listens again, but stays out of sight until there is an error.</summary>
    internal static void Boot() => LogConsole.Enabled = Enabled;
}
