namespace Veyldrift.Engine;

/// <summary>Draws one camera's picture and keeps the targets through which it passes: light map, world, bloom, final pass.</summary>
internal sealed class CameraPainter
{
    // Screen pixels. Art that stands on half a pixel would else leave it to rounding which of two texels a pixel shows.
    private const float TieBreak = 0.1f;

    // The programs' clock starts over before single precision makes it coarse.
    private const double ClockWrapSeconds = 4096;

    private static readonly PropertyId s_View = "_View";
    private static readonly PropertyId s_RealTime = "_RealTime";

    private readonly LightMap m_LightMap = new();
    private readonly FinalPass m_FinalPass = new();
    private RenderTarget? m_World;

    /// <summary>The view with its corner on a whole screen pixel, so that still things do not crawl against each other.</summary>
    public static Rect DrawnView(Camera camera)
    {
        var view = camera.View;
        double pixelsPerUnit = camera.PixelsPerUnit;
        return new Rect(Snap(view.X, camera.Subject?.X), Snap(view.Y, camera.Subject?.Y), view.Width, view.Height);

        float Snap(float corner, float? subject) => (float)((PixelOf(corner, subject) + TieBreak) / pixelsPerUnit);

        // Rounded apart, the view and the art of its subject would tremble against each other while both move.
        double PixelOf(float corner, float? subject) => subject is not { } shown
            ? Math.Round(corner * pixelsPerUnit)
            : Math.Ceiling(shown * pixelsPerUnit - 0.5 - TieBreak) - Math.Round((shown - corner) * pixelsPerUnit);
    }

    /// <param name="destination">None means the window.</param>
    public void Paint(GraphicsDevice device, Camera camera, DrawList list, RenderTarget? destination)
    {
        var view = DrawnView(camera);
        list.Build(camera, view);
        Graphics.Globals.Set(s_View, new Vector4(view.Center.X, view.Center.Y, 2f / view.Width, 2f / view.Height));
        Graphics.Globals.Set(s_RealTime, (float)(Clock.PreciseRealTime % ClockWrapSeconds));

        var post = camera.UsesPostProcessing ? Graphics.PostProcessing : null;
        if (post is null && list.IsPlain && !LightMap.AnyShines(camera))
        {
            device.DrawInto(destination);
            device.Clear(camera.ClearColor);
            list.Submit(device, direct: true);
            return;
        }

        m_LightMap.Paint(device, camera, view);
        var world = RenderTarget.Fit(ref m_World, camera.PixelSize, TargetFormat.HalfFloat, TextureFilter.Bilinear);
        world.Clear(LightSpace.ToLight(camera.ClearColor));
        list.Submit(device, direct: false);
        m_FinalPass.Paint(device, world, post, camera.IsHdr, destination);
    }

    public void Release()
    {
        m_World?.Destroy();
        m_LightMap.Release();
        m_FinalPass.Release();
    }
}
