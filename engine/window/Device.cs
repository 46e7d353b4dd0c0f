using System.Globalization;
using System.Reflection;
using System.Runtime.InteropServices;
using static SDL.SDL3;

namespace Veyldrift.Engine;

/// <summary>Facts of the machine and of the program on it.</summary>
public static class Device
{
    /// <summary>The application's version, such as "1.4.0".</summary>
    public static string AppVersion { get; } =
        typeof(Device).Assembly.GetCustomAttribute<AssemblyInformationalVersionAttribute>()?.InformationalVersion ?? "";

    /// <summary>Name and version of the runtime.</summary>
    public static string Runtime => RuntimeInformation.FrameworkDescription;

    public static string OperatingSystem => RuntimeInformation.OSDescription;

    /// <summary>What kind of machine this is; it names neither the machine nor its owner.</summary>
    public static string Model =>
        $"{(IsHandheld ? "Handheld" : "PC")} ({RuntimeInformation.OSArchitecture}, {Environment.ProcessorCount} cores)";

    public static string GraphicsInterface => Window.Current is null ? "None" : "OpenGL 3.3";

    /// <summary>The system's language as a code such as "de", "pt-BR" or "zh-CN"; "en" when it has none.</summary>
    public static string Language => CultureInfo.CurrentUICulture.Name is { Length: > 0 } code ? code : "en";

    /// <summary>A switch of its own, so that the phone's camera rule can be tried on a PC.</summary>
    public static bool IsHandheld => App.Options.IsHandheld;

    /// <summary>The web page asked for last, also by a host without a window, which opens none.</summary>
    public static Uri? LastWebPage { get; private set; }

    /// <summary>Opens an http or https address in the player's browser. Anything else is refused with a warning.</summary>
    public static bool OpenWebPage(string address)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out var page) || page.Scheme is not ("http" or "https"))
        {
            Log.Warning($"[Device] '{address}' is not a web page and was not opened.");
            return false;
        }

        LastWebPage = page;
        if (Window.Current is null || SDL_OpenURL(page.AbsoluteUri))
            return true;

        Log.Warning($"[Device] Could not open {page.AbsoluteUri}: {SDL_GetError()}");
        return false;
    }

    /// <summary>Always fails: only a phone has a vibrator.</summary>
    public static bool TryReachVibrator(out string error) => NoPhoneBridge("vibrator", out error);

    internal static void ResetStatics() => LastWebPage = null;

    private static bool NoPhoneBridge(string service, out string error)
    {
        error = $"This device has no {service}.";
        return false;
    }
}
