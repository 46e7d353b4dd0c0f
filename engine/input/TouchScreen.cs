using System.Runtime.InteropServices;

namespace Veyldrift.Engine;

/// <summary>The fingers of this frame, in picture pixels from the lower left; empty on a plain desktop.</summary>
public static class TouchScreen
{
    // Of a phone that is held across; what lies on a larger one is larger, too.
    private const float PhoneMillimetres = 68f;
    private const float InchMillimetres = 25.4f;

    private static readonly List<Finger> s_Fingers = [];
    private static readonly List<TouchPoint> s_Touches = [];
    private static int s_NextId;

    /// <summary>While this is off, <see cref="Touches"/> is empty; the interface hears the fingers all the same.</summary>
    public static bool IsTracking { get; set; } = true;

    /// <summary>Also true when the left mouse button stands in for a finger.</summary>
    public static bool IsPresent { get; internal set; }

    /// <summary>The fingers in order of arrival.</summary>
    public static ReadOnlySpan<TouchPoint> Touches => IsTracking ? CollectionsMarshal.AsSpan(s_Touches) : default;

    /// <summary>Whether the oldest touch is on the screen, tracked or not.</summary>
    public static bool IsPrimaryDown => s_Touches is [{ Ended: false }, ..];

    /// <summary>How many pixels a finger covers that rolls by a millimetre.</summary>
    internal static float MillimetrePixels =>
        Display.Dpi > 0f && !App.Options.IsPhoneForm ? Display.Dpi / InchMillimetres : Screen.Height / PhoneMillimetres;

    internal static void ReportDown(long finger, Vector2 position)
    {
        ReportUp(finger, cancelled: true);
        IsPresent = true;
        s_Fingers.Add(new Finger { SystemId = finger, Id = s_NextId++, Position = position });
        Tell(InputEventKind.PointerDown, s_Fingers[^1]);
    }

    internal static void ReportMove(long finger, Vector2 position)
    {
        foreach (ref var known in CollectionsMarshal.AsSpan(s_Fingers))
        {
            if (known.SystemId != finger || known.IsLifted || known.Position == position)
                continue;

            known.Position = position;
            Tell(InputEventKind.PointerMoved, known);
        }
    }

    internal static void ReportUp(long finger, bool cancelled = false)
    {
        foreach (ref var known in CollectionsMarshal.AsSpan(s_Fingers))
        {
            if (known.SystemId != finger || known.IsLifted)
                continue;

            known.IsLifted = true;
            Tell(cancelled ? InputEventKind.PointerCancelled : InputEventKind.PointerUp, known);
        }
    }

    internal static void Hide(int id)
    {
        s_Touches.RemoveAll(touch => touch.Id == id);
        foreach (ref var finger in CollectionsMarshal.AsSpan(s_Fingers))
            finger.IsHidden |= finger.Id == id;
    }

    internal static void ResetStatics()
    {
        s_Fingers.Clear();
        s_Touches.Clear();
        s_NextId = 0;
        IsTracking = true;
        IsPresent = App.Options.MouseIsTouch;
    }

    internal static void BeginFrame()
    {
        s_Touches.Clear();
        foreach (ref var finger in CollectionsMarshal.AsSpan(s_Fingers))
        {
            finger.HasEnded = finger.HasBegun && finger.IsLifted;
            if (!finger.IsHidden)
                s_Touches.Add(new(finger.Id, finger.Position, Began: !finger.HasBegun, finger.HasEnded));
            finger.HasBegun = true;
        }

        s_Fingers.RemoveAll(static finger => finger.HasEnded);
    }

    internal static void ReleaseAll()
    {
        foreach (var finger in CollectionsMarshal.AsSpan(s_Fingers))
            ReportUp(finger.SystemId, cancelled: true);
    }

    private static void Tell(InputEventKind kind, in Finger finger) =>
        InputEvents.Add(new(kind) { PointerId = finger.Id, Position = finger.Position });

    private struct Finger
    {
        public long SystemId;
        public int Id;
        public Vector2 Position;
        public bool IsLifted;
        public bool IsHidden;
        public bool HasBegun;
        public bool HasEnded;
    }
}
