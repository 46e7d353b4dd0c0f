/*
 * Describes a film as data on one clock and works out how a shot or a layer looks at a given
 * moment. FilmScript fills the lists in the order of the file, and FilmProjector draws from them.
 * The results depend only on these values and the time passed in, so moments can be asked for in
 * any order.
 */
namespace Veyldrift.Flow;

/// <summary>A film as its script tells it. Times are seconds from its start.</summary>
internal sealed class Film
{
    public float Length { get; set; }

    public List<FilmShot> Shots { get; } = [];

    public List<(float At, float Seconds)> Flashes { get; } = [];

    public List<(float At, float Seconds, float Pixels)> Shakes { get; } = [];

    public List<(float From, float To, Vector2 Start, Vector2 End)> Sparks { get; } = [];
}

internal sealed class FilmShot(float start, float end, string scene)
{
    public float Start => start;
    public float End => end;
    public string Scene => scene;
    public List<FilmLayer> Layers { get; } = [];
    /// <summary>
    /// Zero means no fade, which also keeps LightAt from dividing by zero.
    /// </summary>
    public float FadeIn { get; set; }
    public float FadeOut { get; set; }

    public float Progress(float time) => Maths.InverseLerp(start, end, time);

    /// <summary>0 is black.</summary>
    public float LightAt(float time) =>
        (FadeIn > 0f ? Maths.SmoothStep((time - start) / FadeIn) : 1f) * (FadeOut > 0f ? Maths.SmoothStep((end - time) / FadeOut) : 1f);
}

/// <summary>How one layer of a scene moves through its shot.</summary>
internal sealed class FilmLayer(int number)
{
    private const float FlickersPerSecond = 9f;

    public int Number => number;
    public (Vector2 From, Vector2 To) Move { get; set; }
    public (float From, float To) Zoom { get; set; } = (1f, 1f);
    /// <summary>
    /// In seconds of the film, not of the shot; null leaves the alpha alone.
    /// </summary>
    public (float From, float To)? Rise { get; set; }
    public (float From, float To)? Fall { get; set; }
    public (Vector2 Pixels, float Seconds)? Sway { get; set; }
    public float Flicker { get; set; }

    public Vector2 OffsetAt(float time, float progress)
    {
        var offset = Vector2.Lerp(Move.From, Move.To, progress);
        // Seconds is one full swing: (4, 0) pixels over 8 seconds add 4 pixels at time 2 and take
        // 4 away at time 6.
        return Sway is { } sway ? offset + (sway.Pixels * MathF.Sin(MathF.Tau * time / sway.Seconds)) : offset;
    }

    public float AlphaAt(float time)
    {
        // The wave lies between -1 and 1, so this stays between 1 - Flicker and 1: a Flicker of
        // 0.4 gives 0.8 at time 0.
        float alpha = 1f - (Flicker * 0.5f * (1f + (MathF.Sin(time * FlickersPerSecond) * MathF.Cos(time * 5.3f))));
        if (Rise is { } rise)
            alpha *= Maths.SmoothStep(Maths.InverseLerp(rise.From, rise.To, time));
        if (Fall is { } fall)
            alpha *= 1f - Maths.SmoothStep(Maths.InverseLerp(fall.From, fall.To, time));
        return alpha;
    }
}
