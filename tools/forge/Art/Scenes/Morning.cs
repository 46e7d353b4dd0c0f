namespace Forge.Art;

/// <summary>The first sun for years. It stands beyond the upper right corner. The game brightens the town by it, so black changes nothing.</summary>
sealed class Morning : IArtwork
{
    const int Width = 384, Height = 216, Steps = 9;
    const double SunX = 410, SunY = -40, Reach = 470;

    public IEnumerable<Picture> Pictures => [Flat("Cinematics/morning", Sun)];

    static Canvas Sun()
    {
        var canvas = new Canvas(Width, Height);
        for (int y = 0; y < Height; y++)
            for (int x = 0; x < Width; x++)
            {
                double far = double.Hypot(SunX - x, y - SunY), near = Math.Max(0, 1 - far / Reach), turn = Math.Atan2(y - SunY, SunX - x);
                double rays = 0.6 * Noise.Smooth((float)(90 * turn), 0, 9, 3) + 0.4 * Noise.Smooth((float)(90 * turn), 7, 3.5f, 5);
                double light = 0.3 * near * near + Math.Min(1, 2 * near) * Math.Clamp(3.2 * (rays - 0.46), 0, 0.55);
                canvas[x, y] = new Rgba(0, 0, 0).Toward(Rgba.White, (float)(Math.Ceiling(Math.Min(1, light) * Steps) / Steps));
            }
        return canvas;
    }
}
