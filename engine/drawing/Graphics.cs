namespace Veyldrift.Engine;

/// <summary>Draws each frame's picture.</summary>
public static class Graphics
{
    /// <summary>Saves the picture of the last frame as a PNG file.</summary>
    public static void SavePicture(string path) => throw new NotSupportedException("There is no graphics device.");
}
