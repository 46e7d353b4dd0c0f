namespace Veyldrift.Engine;

/// <summary>Draws each frame's picture.</summary>
public static class Graphics
{
    /// <summary>Values that every program can read, unless its material sets them.</summary>
    public static PropertyBlock Globals { get; } = new();

    /// <summary>Saves the picture of the last frame as a PNG file.</summary>
    public static void SavePicture(string path) => throw new NotSupportedException("There is no graphics device.");

    internal static void ResetStatics()
    {
        Globals.Clear();
        Camera.ResetStatics();
        Light.ResetStatics();
        Material.ResetStatics();
        RendererList.ResetStatics();
        SortingLayers.ResetStatics();
        TileLayer.ResetStatics();

        Resources.AddReader(".png", name => Texture.FromPng(Resources.ReadBytes(name, ".png"), Path.GetFileName(name)));
        Resources.AddReader(".png", name => Resources.Load<Texture>(name) is { } texture ? new Sprite(texture) : null);
    }
}
