namespace Veyldrift.Engine;

/// <summary>Draws each frame's picture: the cameras' worlds, then the canvases.</summary>
public static class Graphics
{
    // Two lists, because a hook before drawing may read the picture.
    private static readonly List<Camera> s_Announced = [];
    private static readonly List<Camera> s_Painted = [];
    private static readonly Comparison<Camera> s_ByOrder = (a, b) => (a.Order, a.Id).CompareTo((b.Order, b.Id));
    private static DrawList s_List = new();
    private static RenderTarget? s_Picture;

    /// <summary>Draws over the finished picture in display values. It may come twice in a frame, when the picture is read back.</summary>
    internal static event Action<GraphicsDevice>? DrawingOverlay;

    /// <summary>Values that every program can read, unless it declares them itself.</summary>
    public static PropertyBlock Globals { get; } = new();

    /// <summary>For all cameras that use post-processing; none leaves the picture plain.</summary>
    public static PostProcessing? PostProcessing { get; set; }

    /// <summary>Whoever plays without looking saves what each frame would compute for the picture alone.</summary>
    public static bool IsWatched { get; set; }

    /// <summary>None without a window.</summary>
    internal static GraphicsDevice? Device { get; private set; }

    internal static Atlas Atlas { get; private set; } = new(null);

    /// <summary>What the camera would draw now, from back to front. It needs no graphics device.</summary>
    public static List<DrawEntry> ListDraws(Camera camera)
    {
        s_List.Build(camera, CameraPainter.DrawnView(camera));
        return s_List.ListEntries();
    }

    /// <summary>The finished picture of the scene as it stands, canvases included; black without a graphics device.</summary>
    public static Texture ReadPicture()
    {
        // What a window has shown cannot be read from it, so the picture is drawn once more.
        var target = new RenderTarget(Screen.Width, Screen.Height);
        if (Device is { } device)
            Paint(device, target);

        var picture = new Texture(target.Width, target.Height, "Picture");
        picture.SetPixels(Array.ConvertAll(target.ReadBack(), color => color.WithAlpha(1f)));
        target.Destroy();
        return picture;
    }

    /// <summary>Saves <see cref="ReadPicture"/> as a PNG file.</summary>
    public static void SavePicture(string path)
    {
        if (Device is null)
            throw new InvalidOperationException("Without a window there is no picture to save.");

        var picture = ReadPicture();
        File.WriteAllBytes(path, picture.ToPng().Span);
        picture.Destroy();
    }

    internal static void Open(bool hasWindow)
    {
        Device = hasWindow ? new GraphicsDevice() : null;
        IsWatched = true;
        Atlas = new Atlas(Device);
        s_List = new DrawList();
        Globals.Clear();
        PostProcessing = null;
        DrawingOverlay = null;
        Camera.ResetStatics();
        Light.ResetStatics();
        Material.ResetStatics();
        RendererList.ResetStatics();
        SortingLayers.ResetStatics();
        TileLayer.ResetStatics();

        Resources.AddReader(".png", name => Texture.FromPng(Resources.ReadBytes(name, ".png"), Path.GetFileName(name)));
        Resources.AddReader(".png", name => Resources.Load<Texture>(name) is { } texture ? new Sprite(texture) : null);
    }

    internal static void Close()
    {
        Atlas.Clear();
        s_Picture = null;
        Device = null;
    }

    internal static void AnnounceDrawing()
    {
        foreach (var camera in LiveCameras(s_Announced))
        {
            if (camera.IsLive)
                camera.AnnounceDrawing();
        }
    }

    internal static void DrawFrame()
    {
        if (Device is not { } device || Window.Current is not { } window || Screen.Width <= 0 || Screen.Height <= 0)
            return;

        if (window.PixelSize == Screen.Size)
        {
            Paint(device, null);
            return;
        }

        var area = window.PictureArea;
        bool isWholeScale = area.Width % Screen.Width == 0 && area.Height % Screen.Height == 0;
        var filter = isWholeScale ? TextureFilter.Point : TextureFilter.Bilinear;
        var picture = RenderTarget.Fit(ref s_Picture, Screen.Size, TargetFormat.Bytes, filter);
        Paint(device, picture);
        device.DrawInto(null);
        device.Clear(Color.Black);
        device.SetViewport(area);
        RenderTarget.Copy(device, picture, Vector2.One, Vector2.Zero);
    }

    private static List<Camera> LiveCameras(List<Camera> cameras)
    {
        cameras.Clear();
        foreach (var camera in Camera.All)
        {
            if (camera.IsLive)
                cameras.Add(camera);
        }

        cameras.Sort(s_ByOrder);
        return cameras;
    }

    private static void Paint(GraphicsDevice device, RenderTarget? picture)
    {
        foreach (var camera in LiveCameras(s_Painted))
        {
            if (camera.Target is not { IsDestroyed: true })
                camera.Painter.Paint(device, camera, s_List, camera.Target ?? picture);
        }

        device.DrawInto(picture);
        if (!Camera.Main.Exists())
            device.Clear(Color.Black);
        Notice.Raise(DrawingOverlay, device);
    }
}
