/*
 * Measures how many frames a second a window full of turning sprites reaches, and how many bytes a
 * frame allocates. Sprites builds the scene, runs it for a while without keeping the result, and
 * then runs it again for the numbers. Both runs go through the local RunFor, which turns the
 * sprites and steps the host until the wanted time has passed.
 */
using System.Diagnostics;

namespace Veyldrift.Bench;

internal static class SpriteBenchmark
{
    private const int SidePixels = 16;
    private const double WarmUpSeconds = 1.5;
    private const double MeasuredSeconds = 3;

    [Benchmark("sprites", "N tinted, turning sprites of 16 x 16 pixels in a 1280 x 720 window (N is 5000 unless given)")]
    public static void Sprites(string[] arguments)
    {
        // The first argument is the count if there is one. Text that is not a whole number makes
        // int.Parse throw.
        int count = arguments is [var text, ..] ? int.Parse(text) : 5000;
        using var host = new Host(new HostOptions { Title = "sprites", Size = new(1280, 720), Seed = 1 });
        var camera = new SceneObject("Camera").Add<Camera>();
        // Half the screen height in units, at 16 screen pixels a unit: 720 / 32 = 22.5, so the
        // view is 45 units high and a sprite's pixel covers one screen pixel. It must be set
        // before the view is used to place sprites.
        camera.Size = Screen.Height / (2f * SidePixels);

        var sprite = new Sprite(Disc(), pixelsPerUnit: SidePixels);
        var turning = new Transform[count];
        for (int i = 0; i < count; i++)
        {
            var place = camera.View.Min + new Vector2(SharedRandom.Value, SharedRandom.Value) * camera.View.Size;
            var renderer = new SceneObject("Sprite", null, place).Add<SpriteRenderer>();
            renderer.Sprite = sprite;
            renderer.Color = Color.FromHsv(SharedRandom.Value, 0.6f, 1f);
            renderer.Transform.LocalRotation = SharedRandom.Range(0f, 360f);
            turning[i] = renderer.Transform;
        }

        RunFor(WarmUpSeconds);
        long allocated = GC.GetAllocatedBytesForCurrentThread();
        var (frames, seconds) = RunFor(MeasuredSeconds);
        // Counts the bytes of this thread alone. The division by frames below is between whole
        // numbers, so 1,000 bytes over 300 frames print as 3.
        allocated = GC.GetAllocatedBytesForCurrentThread() - allocated;
        Measure.Print($"sprites {count}", Math.Round(frames / seconds, 1), "frames/s");
        Measure.Print($"sprites {count} allocated", allocated / frames, "bytes");

        (int Frames, double Seconds) RunFor(double wanted)
        {
            long start = Stopwatch.GetTimestamp();
            // The time is checked after a frame, so at least one frame runs and the divisor can't
            // be 0. The run overshoots a little, which is why the real time is returned and not
            // the wanted one.
            for (int frame = 1; ; frame++)
            {
                foreach (var transform in turning)
                    transform.LocalRotation += 1.5f;
                host.Step();
                if (Stopwatch.GetElapsedTime(start).TotalSeconds is var elapsed && elapsed >= wanted)
                    return (frame, elapsed);
            }
        }
    }

    private static Texture Disc()
    {
        var texture = new Texture(SidePixels, SidePixels);
        for (int i = 0; i < SidePixels * SidePixels; i++)
        {
            // The quotient is the row and the remainder the column: pixel 37 is x 5, y 2.
            var (y, x) = Math.DivRem(i, SidePixels);
            // Measures from the pixel's centre to the middle of the texture, in shares of its
            // side. Pixel (0, 0) is about 0.66 away and stays clear; (7, 0) is about 0.47 away and
            // is filled. Columns from 8 on are darker, so that the turning can be seen.
            bool isInside = (new Vector2(x + 0.5f, y + 0.5f) / SidePixels - Vector2.Half).Length <= 0.5f;
            texture.SetPixel(x, y, isInside ? Color.White.Scaled(x < SidePixels / 2 ? 1f : 0.7f) : Color.Clear);
        }

        return texture;
    }
}
