namespace Veyldrift.Engine;

/// <summary>How the window stands on its display.</summary>
public enum WindowMode
{
    /// <summary>The display changes to its mode nearest to the wanted size.</summary>
    ExclusiveFullScreen,

    /// <summary>The window fills the display, and the picture is scaled into it between black bars.</summary>
    FullScreenWindow,
    Maximized,
    Windowed,
}
