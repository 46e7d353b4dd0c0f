/*
 * Draws the finished world over the whole destination, choosing one of three passes by the
 * settings. With settings, Paint first builds the bloom if it is wanted, then stores all values in
 * the shared final material, and only then binds the destination. The bloom is a chain of ever
 * smaller targets, filled downwards and summed back upwards, which is kept between pictures until
 * Release.
 */
namespace Veyldrift.Engine;

/// <summary>Turns the world's light values into the picture's display values, with bloom and grading if there are settings.</summary>
internal sealed class FinalPass
{
    private const int BloomShrink = 4;
    private const int MaxBloomSteps = 8;
    private const int GrainPatterns = 1024;

    private static readonly PropertyId s_Bloom = "_Bloom";
    private static readonly PropertyId s_BloomColor = "_BloomColor";
    private static readonly PropertyId s_Filter = "_Filter";
    private static readonly PropertyId s_Grade = "_Grade";
    private static readonly PropertyId s_Vignette = "_Vignette";
    private static readonly PropertyId s_Edge = "_Edge";
    private static readonly PropertyId s_EdgeSides = "_EdgeSides";
    private static readonly PropertyId s_Grain = "_Grain";

    private static readonly Material s_Blur = new(new ShaderProgram("Bloom", "bloom") { Passes = Enum.GetNames<BloomPass>() });
    private static readonly Material s_Final = new(new ShaderProgram("Final", "final") { Passes = Enum.GetNames<Finish>() });

    /// <summary>
    /// One more than the steps, because level 0 holds the bright parts before any halving.
    /// </summary>
    private readonly RenderTarget?[] m_Levels = new RenderTarget?[MaxBloomSteps + 1];

    /// <summary>
    /// The names become the program's passes and the numbers choose among them, so both come from
    /// this one list.
    /// </summary>
    private enum BloomPass { Bright, Down, Up }

    private enum Finish { Plain, Graded, Aberrated }

    public void Paint(GraphicsDevice device, RenderTarget world, PostProcessing? post, bool mayBloom, RenderTarget? destination)
    {
        if (post is not null)
            SetValues(post, mayBloom && post.BloomIntensity > 0f ? PaintBloom(world, post.BloomSteps) : null);

        // Comes after the bloom, which draws into targets of its own.
        device.DrawInto(destination);
        var finish = post is null ? Finish.Plain : post.Aberration > 0f ? Finish.Aberrated : Finish.Graded;
        if (device.Use(s_Final, Blend.Replace, world, pass: (int)finish))
            device.DrawEverywhere();
    }

    public void Release()
    {
        foreach (var level in m_Levels)
            level?.Destroy();
    }

    private static void SetValues(PostProcessing post, Texture? bloom)
    {
        s_Final.Set(s_Bloom, bloom);
        // The tint is squared before it is scaled, so the intensity acts evenly: 0.5 at intensity
        // 2 gives 0.25 * 2 = 0.5.
        s_Final.Set(s_BloomColor, LightSpace.ToLight(post.BloomTint) * post.BloomIntensity);
        s_Final.Set(s_Filter, post.Filter);
        // Percent become factors around 1: 0 changes nothing, 50 gives 1.5 and -100 gives 0.
        s_Final.Set(s_Grade, new Vector4(1f + post.Contrast / 100f, 1f + post.Saturation / 100f, post.Aberration, 0f));
        s_Final.Set(s_Vignette, post.VignetteColor.WithAlpha(post.VignetteIntensity));
        s_Final.Set(s_Edge, post.Edge);
        s_Final.Set(s_EdgeSides, new Vector4(post.EdgeSides.X, post.EdgeSides.Y, 0f, 0f));
        s_Final.Set(s_Grain, new Vector4(post.HasGrain ? 1f : 0f, Clock.Frame % GrainPatterns, 0f, 0f));
    }

    private RenderTarget PaintBloom(RenderTarget world, int steps)
    {
        steps = Math.Clamp(steps, 0, MaxBloomSteps);
        for (int step = 0; step <= steps; step++)
        {
            // Doubles with each step: 4, 8, 16 and so on. A world 1920 wide gives levels of 480,
            // 240, 120; small worlds stop at one pixel.
            int shrink = BloomShrink << step;
            var size = new Vector2Int(Math.Max(1, world.Width / shrink), Math.Max(1, world.Height / shrink));
            RenderTarget.Fit(ref m_Levels[step], size, TargetFormat.HalfFloat, TextureFilter.Bilinear)
                .Draw(step == 0 ? world : m_Levels[step - 1], s_Blur, (int)(step == 0 ? BloomPass.Bright : BloomPass.Down));
        }

        // Goes from the smallest level up, so that a level already contains all smaller ones when
        // it is added to the next; level 0 ends with the whole sum.
        for (int step = steps; step > 0; step--)
            m_Levels[step - 1]!.Draw(m_Levels[step], s_Blur, (int)BloomPass.Up, Blend.Premultiplied);
        return m_Levels[0]!;
    }
}
