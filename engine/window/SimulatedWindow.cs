namespace Veyldrift.Engine;

/// <summary>What the system does to a window, made up for tests and tools; the notices come with the next frame.</summary>
public static class SimulatedWindow
{
    /// <summary>Only without a real window, which keeps its own size.</summary>
    public static void Resize(int width, int height) => Screen.Request(width, height, Screen.Mode);

    /// <summary>None means the whole picture.</summary>
    public static void SetSafeArea(Rect? area) => Screen.OwnSafeArea = area;

    public static void SetFocus(bool focused) => App.ReportFocus(focused);

    /// <summary>Takes the focus along, and brings it back.</summary>
    public static void SetMinimized(bool minimized)
    {
        App.ReportMinimized(minimized);
        App.ReportFocus(!minimized);
    }
}
