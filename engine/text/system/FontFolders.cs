namespace Veyldrift.Engine;

/// <summary>Where installed fonts lie.</summary>
public static class FontFolders
{
    /// <summary>A host without a window draws nothing, and must measure alike on every computer: it has no installed fonts.</summary>
    internal static IReadOnlyList<string> OfHost() => App.Options.FontFolders ?? (App.Options.HasWindow ? OfSystem() : []);

    public static string[] OfSystem()
    {
        string home = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile);
        string userData = Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData);

        if (OperatingSystem.IsWindows())
            return [Environment.GetFolderPath(Environment.SpecialFolder.Fonts), Path.Combine(userData, "Microsoft", "Windows", "Fonts")];
        if (OperatingSystem.IsMacOS())
            return ["/System/Library/Fonts", "/Library/Fonts", Path.Combine(home, "Library", "Fonts")];
        return ["/usr/share/fonts", "/usr/local/share/fonts", Path.Combine(userData, "fonts"), Path.Combine(home, ".fonts")];
    }
}
