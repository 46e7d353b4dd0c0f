/*
 * Lights a dark floor evenly, lays mist, light shafts and fog over it and judges them by numbers
 * read back from the pictures. Build sets the stage once, and the checks then run in order over
 * one shared floor and one parent object. The mist and shaft checks leave both as they found them,
 * and the wrap check empties the parent before it adds its own air. The fog check reads the fog's
 * own map instead of the screen, and puts the camera back for the pictures that follow. Each
 * picture is taken at a clock time that the check names.
 */
using Veyldrift.Dungeon;
using Veyldrift.Gfx;

namespace Veyldrift.Gallery;

/// <summary>What the programs of the air promise, checked by their pixels over a plain dark floor.</summary>
internal static class AirChecks
{
    private const float FrameSeconds = 1f / 60;
    private const int DarkFloor = 40;

    private static readonly RectInt s_Room = new(-12, -6, 24, 12);

    [Scene("air-checks", "checks mist, fog and light shafts by their pixels, and that nothing jumps when their clock starts over")]
    private static void Build()
    {
        Stage.Camera(Vector2.Zero, 426, 240);
        Stage.Ambient(Color.White, 0.2f);
        var floor = Stage.Put(new Sprite(Texture.White, pixelsPerUnit: 1f / 40f), Vector2.Zero, DrawLayers.Floor);
        Shade(floor, DarkFloor);

        var air = new SceneObject("Air");
        CheckMist(air, floor);
        CheckShaft(air);
        CheckFog();
        CheckWrap("mist", air, () => AirHall.AddMist(air, s_Room, "wastes"));
        CheckWrap("water light", air, () => AirHall.AddMist(air, s_Room, "trench"));
        CheckWrap("slanting light", air, () => AirHall.AddShafts(air, s_Room, "cinder", count: 3));
    }

    /// <summary>
    /// Divides by the square root of the ambient strength 0.2 set in Build, so that the floor shows
    /// at the byte asked for: 40 needs a color of about 0.35. The two must change together.
    /// </summary>
    private static void Shade(SpriteRenderer floor, int shown) => floor.Color = Color.White.Scaled(shown / 255f / MathF.Sqrt(0.2f));

    private static int[] Reds(float clock = 0f)
    {
        AirClock.ShowTime(clock);
        var picture = Graphics.ReadPicture();
        int[] reds = Array.ConvertAll(picture.Pixels.ToArray(), pixel => (int)pixel.R);
        picture.Destroy();
        return reds;
    }

    private static void CheckMist(SceneObject air, SpriteRenderer floor)
    {
        const int Contrast = 20;
        AirHall.AddMist(air, s_Room, "crypts");
        int[] plain = Reds();
        Shade(floor, DarkFloor + Contrast);
        // Both pictures have the clock at 0, so only the floor differs between them. The pixel
        // that gained least is where the mist hides most.
        int least = Reds().Zip(plain, (bright, dark) => bright - dark).Min();
        Stage.Check(plain.Max() > DarkFloor + 8, $"mist shows ({plain.Max()} over {DarkFloor})");
        Stage.Check(least >= 0.75f * Contrast, $"it leaves three quarters of the floor's contrast ({least} of {Contrast})");

        // Starts one pixel inside the room's Min corner and reads half a screen along that row.
        var (x, y) = Vector2Int.Floor(Camera.Main!.WorldToScreen(((Rect)s_Room).Min) + Vector2.One);
        int rim = plain.Skip(y * Screen.Width + x).Take(Screen.Width / 2).Max();
        Stage.Check(rim <= DarkFloor + 1, $"the edge of its quad does not show ({rim})");
        Shade(floor, DarkFloor);
        air.DestroyChildren();
    }

    private static void CheckShaft(SceneObject air)
    {
        AirHall.AddShafts(air, s_Room, "wastes", count: 1);
        // Averages eight moments 7 seconds apart, so that no single state of the light decides.
        // Each gives the red at nine tenths of the sorted lit pixels, which keeps a few extreme
        // ones out.
        double core = Enumerable.Range(0, 8).Average(moment =>
        {
            int[] lit = [.. Reds(clock: 7f * moment).Where(red => red > DarkFloor).Order()];
            return lit[lit.Length * 9 / 10];
        });
        Stage.Check(core is > 65 and < 100, $"the core of a shaft lifts a floor from {DarkFloor} to about 80 ({core:0})");
        air.DestroyChildren();
    }

    private static void CheckFog()
    {
        var (camera, movers, fluid) = (Camera.Main!, new FogMovers(), FogFluid.Create(Art.Registry!.AtmosphereMaterial!)!);
        for (int frame = 0; frame < 12; frame++)
        {
            // A gust lives for one frame, so a dash of 12 frames has to add it anew before each
            // step.
            movers.Add(new Gust(Vector2.Zero, Vector2.Right * 16f, Radius: 1.4f, Thin: 0.7f, Drag: 1f, Expand: 0f, Life: FrameSeconds));
            Step(FrameSeconds);
        }

        var torn = StateAt(Vector2.Zero);
        Stage.Check(torn is { R: > 0.5f, G: > 0.5f } && StateAt(Vector2.Up * 6f).R == 0f, "a dash tears the fog and drags it along");

        camera.Transform.Position = new Vector2(3f, -2f);
        // No time passes in this step, so a changed value could only come from moving the map.
        Step(seconds: 0f);
        Stage.Check(MathF.Abs(StateAt(Vector2.Zero).R - torn.R) < 0.01f, "the tear stays in place while the camera moves");

        camera.Size *= 1.5f;
        Step(seconds: 0f);
        Stage.Check(MathF.Abs(StateAt(Vector2.Zero).R - torn.R) < 0.01f, "and while the view grows");
        camera.Size /= 1.5f;
        camera.Transform.Position = Vector2.Zero;

        // The second call goes on where the first ended, so its 5 seconds end six after the dash.
        float soon = ThinningAfter(seconds: 1), later = ThinningAfter(seconds: 5);
        Stage.Check(soon > 0.3f && later < 0.15f, $"it lasts a second ({soon:0.00}) and all but closes in six ({later:0.00})");
        fluid.Destroy();

        float ThinningAfter(int seconds)
        {
            for (int step = 0; step < 20 * seconds; step++)
                Step(seconds: 0.05f);
            // Looks 0 to 3 units to the right, the way the gusts blew, as the tear need not stay
            // where it began.
            return Enumerable.Range(0, 4).Max(x => StateAt(Vector2.Right * x).R);
        }

        void Step(float seconds)
        {
            // The area has to follow the camera first, because the movers are gathered for that
            // area.
            fluid.Follow(camera);
            movers.Gather(fluid.Area, seconds);
            fluid.Step(movers, seconds);
        }

        // The thinning in red, and how far the fog was dragged in green and blue.
        Color StateAt(Vector2 point)
        {
            var (x, y) = Vector2Int.Floor((point - fluid.Area.Min) * (fluid.Fog.Width / fluid.Area.Width));
            return fluid.Fog.ReadBack()[y * fluid.Fog.Width + x];
        }
    }

    private static void CheckWrap(string what, SceneObject air, Action add)
    {
        air.DestroyChildren();
        add();
        // The first pair lies half a frame on either side of the wrap, the second at 0.5 and 1.5
        // frames. Both are one frame apart, so a smooth wrap changes the picture about as much as
        // any other frame.
        int[] before = Reds(AirClock.WrapSeconds - FrameSeconds / 2f), after = Reds(FrameSeconds / 2f);
        int atWrap = Change(before, after), usual = Change(after, Reds(1.5f * FrameSeconds));
        Stage.Check(usual > 0 && atWrap < 2 * usual, $"the {what} moves on smoothly at the clock's end ({atWrap}, else {usual} a frame)");

        static int Change(int[] from, int[] to) => from.Zip(to, (a, b) => Math.Abs(a - b)).Sum();
    }
}
