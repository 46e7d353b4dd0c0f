/*
 * Draws the ending into a small render target, either as a loop over a lit floor or as a table of
 * nine still moments. Both scenes go through Draw, which depends only on the time it is given:
 * before 7.6 seconds it places the shards and uses the first shader pass, and after that the
 * second. The shard points live in one static array that is refilled on each draw before it is
 * handed to the material.
 */
using Veyldrift.Gfx;

namespace Veyldrift.Gallery;

/// <summary>The two passes of the ending's art: the shards converge, and then the night burns away over a lit place.</summary>
internal static class EndingScene
{
    private const int Shards = 7;
    private const int TrailPoints = 11;
    private const float Meeting = 3.3f;
    private const float DawnStarts = 7.6f;
    private const float LoopSeconds = 14f;

    private static readonly Vector2Int s_Size = new(384, 216);
    /// <summary>
    /// Holds 84 points: the seven heads first, then eleven rounds of seven trail points, each round
    /// older than the one before.
    /// </summary>
    private static readonly Vector4[] s_Points = new Vector4[Shards * (1 + TrailPoints)];
    private static readonly float[] s_Moments = [0.1f, 2.2f, 3f, 3.9f, 4.7f, 5.3f, 6.8f, 9.4f, 10.1f];

    [Scene("ending", "the ending's art as the cinematic shows it; the dawn begins at --time 7.6", Size = "1920x1080", Time = 2.4f)]
    private static void Play(SceneOptions options)
    {
        FloorStage.Look(FloorStage.ViewOf(FloorStage.Room(FloorStage.Build(options), 1)));
        var (material, art) = (new Material(Shaders.CineProcedural), new RenderTarget(s_Size.X, s_Size.Y));
        var page = Canvas.Create("Cinematic", order: 1100).Rect;
        var picture = page.AddChild("Art").Stretch().Add<TextureImage>();
        (picture.Texture, picture.Material) = (art, new Material(Shaders.CineUIBlend));

        var warmth = page.Solid(Color.Clear);
        warmth.Material = new Material(Shaders.CineUIBlend);
        // With these factors the result is the picture below times one plus the warmth, so bright
        // places gain most and black stays black.
        warmth.Material.Set("_SrcBlend", (float)BlendFactor.DestinationColor);
        warmth.Material.Set("_DstBlend", (float)BlendFactor.One);
        Mover.Play(time =>
        {
            Draw(art, material, time % LoopSeconds);
            // The warmth rises from 0.4 to 3.5 seconds after the dawn starts, which is 8 to 11.1
            // in the loop, and drops back when the loop starts over.
            warmth.Color = new Color(0.32f, 0.18f, 0.04f, Smooth(0.4f, 3.5f, time % LoopSeconds - DawnStarts));
        });
    }

    [Scene("ending-moments", "nine moments of the ending's art", Size = "2304x1296")]
    private static void Moments()
    {
        var material = new Material(Shaders.CineProcedural);
        var cell = (Vector2)s_Size / Sprite.ArtPixelsPerUnit;
        foreach (var (number, moment) in s_Moments.Index())
        {
            var art = new RenderTarget(s_Size.X, s_Size.Y);
            Draw(art, material, moment);
            FloorStage.Pin(new Sprite(Texture.FromPng(art.ToPng().Span)!), number, columns: 3, cell);
        }

        FloorStage.LookAtTable(s_Moments.Length, columns: 3, cell).ClearColor = Color.FromRgb(0x6A5844);
    }

    private static float Smooth(float from, float to, float time) => Maths.SmoothStep(Maths.InverseLerp(from, to, time));

    private static void Draw(RenderTarget art, Material material, float time)
    {
        if (time >= DawnStarts)
        {
            // The second value falls from 1 to 0 between 0.3 and 4.6 seconds of the dawn.
            material.Set("_Cine", new Vector4(time - DawnStarts + 20f, 1f - Smooth(0.3f, 4.6f, time - DawnStarts), 0f, 5f));
            art.Draw(null, material, pass: 1);
            return;
        }

        float since = time - Meeting;
        // Starts at 0.525 when the shards meet and settles at 1.95 as the swell ends; the sine
        // adds a flicker that dies away.
        float ember = 1.5f * (0.35f + 0.95f * Smooth(0f, 0.7f, since) + 0.1f * MathF.Sin(9f * since) * MathF.Exp(-2.5f * since));
        PlaceShards(time);
        material.Set("_Cine", new Vector4(time, 1.02f - 1.1f * Smooth(3.5f, 6.4f, time), Smooth(Meeting, 4.8f, time), 3f));
        material.Set("_Ember", since < 0f ? Vector4.Zero : new Vector4(ember, 1.35f, 1f, 1.5f));
        material.SetVectors("_Pts", s_Points);
        // From the meeting on the ember takes over, and a count of 0 hides the points although
        // they are still placed and passed on.
        material.Set("_PtCount", since < 0f ? s_Points.Length : 0);
        art.Draw(null, material, pass: 0);
    }

    private static void PlaceShards(float time)
    {
        float brightness = 0.35f + 0.65f * Smooth(0.2f, 1.3f, time);
        for (int i = 0; i < s_Points.Length; i++)
        {
            var (age, shard) = Math.DivRem(i, Shards);
            // The shards set off 0.07 seconds apart, but their heads all arrive at 3.3. A trail
            // point is where its head was 0.03 seconds earlier per round, so the oldest lags by
            // 0.33.
            float fallen = Smooth(0.9f + 0.07f * shard, Meeting, time - 0.03f * age);
            float radius = (118f + 14f * (shard % 3)) * (1f - MathF.Pow(fallen, 1.3f));
            // Spaces the seven shards evenly around the circle and turns each by another 1.5
            // radians on its way in, which bends the paths into spirals.
            var (sine, cosine) = MathF.SinCos(MathF.Tau * (shard + 0.5f) / Shards + 0.35f + 1.5f * fallen);
            // Trail points fade with age: the first has 0.73 of the head's brightness and the last
            // 0.07.
            float intensity = age == 0 ? brightness : 0.8f * brightness * (1f - age / (TrailPoints + 1f));
            // The center is the middle of 384 by 216 pixels counted from 0. Squeezing the height
            // to 0.72 keeps the widest radius, 146, at 105 and so inside the picture; the last
            // value marks heads.
            s_Points[i] = new Vector4(191.5f + radius * cosine, 107.5f + 0.72f * radius * sine, intensity, age == 0 ? 1f : 0f);
        }
    }
}
