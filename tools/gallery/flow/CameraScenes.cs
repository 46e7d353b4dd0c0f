/*
 * Tries out the game's camera rig and its loading overlay. Each scene calls Stage, which builds a
 * floor, puts a knight in a room, lets a CameraRig follow him and adds a read-out line. The scene
 * then starts a routine made by InTurns or EveryFrame that moves the knight, the rig or the
 * overlay for as long as the scene runs.
 */
using Veyldrift.Dungeon;
using Veyldrift.Flow;

namespace Veyldrift.Gallery;

internal static class CameraScenes
{
    private const float WalkRadius = 4f;
    private const float WalkDegreesPerSecond = 70f;

    [Scene("camera-follow", "the camera trails a knight who walks in circles; --bounds 1 keeps it in the room", Time = 2f)]
    private static void Follow(SceneOptions options)
    {
        var (rig, room, hero) = Stage(options);
        rig.SetBounds(options.Number("bounds", 0) != 0 ? room.Rect.Grown(3) : null);
        // The place follows from the clock and not from the last position, so the circle never
        // drifts. One round takes 360 / 70, about 5.1 seconds.
        void Walk() => hero.Position = room.WorldCenter + Vector2.FromAngle(WalkDegreesPerSecond * Clock.Time) * WalkRadius;
        rig.StartRoutine(EveryFrame(Walk));
    }

    [Scene("camera-zoom", "whole-pixel zooms, two seconds each: plain, the place's, one step closer", Size = "1920x1080", Time = 5.5f)]
    private static void Zoom(SceneOptions options)
    {
        var rig = Stage(options).Rig;
        // The steps repeat after six seconds, so the first also has to undo the zoom-in of the
        // last.
        rig.StartRoutine(InTurns(
            2f,
            () => { rig.SetZoomIn(rig, false); rig.SetPlaceZoom(1f, 0.9f); },
            () => rig.SetPlaceZoom(1.25f, 0.9f),
            () => rig.SetZoomIn(rig, true)));
    }

    [Scene("camera-shake", "a blow every second, dying away", Time = 1.05f)]
    private static void Shake(SceneOptions options)
    {
        var rig = Stage(options).Rig;
        // The sixth power makes the blow fade fast: full at the start of each second, about 0.53
        // after a tenth and under 0.02 at the half.
        rig.StartRoutine(EveryFrame(() => rig.AddShakeOffset(SharedRandom.InsideUnitDisc * MathF.Pow(1f - Clock.Time % 1f, 6f))));
    }

    [Scene("camera-focus", "the camera steps in on the north wall for two seconds, and returns to the knight", Time = 1.9f)]
    private static void Focus(SceneOptions options)
    {
        var (rig, room, _) = Stage(options);
        // A turn lasts five seconds and the focus two, which leaves three for the way back and the
        // rest.
        rig.StartRoutine(InTurns(5f, () => rig.FocusStepIn(new(room.Rect.XMin + 3f, room.Rect.YMax - 1f), 2f)));
    }

    [Scene("loading", "the overlay fades to black and back, with its loading text and the frame counter", Time = 1.6f)]
    private static void Loading(SceneOptions options)
    {
        Stage(options);
        var overlay = FlowOverlay.Create(null);
        overlay.Fps.DebugForced = true;
        overlay.SetLoading(true);
        // Each fade runs as a routine of its own, so the turns come a second apart however long a
        // fade takes.
        overlay.StartRoutine(InTurns(
            1f,
            () => overlay.StartRoutine(overlay.FadeTo(0f, GameFlow.FadeInSeconds)),
            () => overlay.StartRoutine(overlay.FadeTo(1f, GameFlow.FadeOutSeconds))));
    }

    /// <summary>The rig on a knight in a room, with a line that says where it looks and how large an art pixel is.</summary>
    private static (CameraRig Rig, RoomPlan Room, Transform Hero) Stage(SceneOptions options)
    {
        var floor = FloorStage.Build(options);
        var room = FloorStage.Room(floor, options.Number("room", 0));
        var hero = FloorStage.Hero(floor, room).Transform;
        var rig = new SceneObject("camera").Add<CameraRig>();
        rig.Follow(hero, snap: true);

        var line = Canvas.Create("read-out", order: 0, referenceSize: new(640f, 360f)).Rect.AddChild<CanvasText>("line");
        line.Rect.Place(anchor: Vector2.Zero, size: new(500f, 12f), offset: new(6f, 6f));
        (line.Size, line.Alignment) = (8f, TextAlignment.BottomLeft);
        // Written just before drawing, so that the line tells of the frame it appears in. A screen
        // 1080 pixels high that shows 270 art pixels reads 4.00.
        Camera.BeforeDrawing += _ => line.Text =
            $"art pixel {Screen.Height / (2f * rig.HalfHeight * CameraRig.AssetsPPU):0.00}   " +
            $"from the knight {Vector2.Distance(rig.Center, hero.Position):0.00}   shake {rig.ShakeOffset.Length:0.00}";
        return (rig, room, hero);
    }

    private static IEnumerator<Wait> EveryFrame(Action step) => InTurns(0f, step);

    /// <summary>
    /// Runs a step at once, then waits, and starts over after the last; it never ends by itself.
    /// The wait is in real seconds, so a slowed game clock does not stretch it.
    /// </summary>
    private static IEnumerator<Wait> InTurns(float seconds, params Action[] steps)
    {
        for (int turn = 0; ; turn++)
        {
            steps[turn % steps.Length]();
            yield return Wait.RealSeconds(seconds);
        }
    }
}
