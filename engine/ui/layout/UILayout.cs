namespace Veyldrift.Engine;

/// <summary>Runs layout, and only where something that counts for it has changed.</summary>
public static class UILayout
{
    // Handlers that keep resizing each other go on in the next frame instead of hanging this one.
    private const int MaxRounds = 16;

    private static readonly PriorityQueue<UIRect, (int Depth, int Id)> s_Waiting = new();
    private static readonly Queue<UIRect> s_Resized = [];
    private static bool s_IsArranging;

    /// <summary>Brings all layout up to date now. The engine does so itself in every frame, after the late ticks.</summary>
    public static void Update()
    {
        if (s_IsArranging)
            return;

        Canvas.FollowScreen();
        for (int round = 0; round < MaxRounds && s_Waiting.Count > 0; round++)
        {
            ArrangeWaiting();
            RaiseNotices();
        }
    }

    internal static void ResetStatics()
    {
        s_Waiting.Clear();
        s_Resized.Clear();
        s_IsArranging = false;
    }

    internal static void Enqueue(UIRect outermost)
    {
        if (outermost.IsQueued)
            return;

        outermost.IsQueued = true;
        s_Waiting.Enqueue(outermost, (outermost.Depth, outermost.Id));
    }

    internal static void NoteResized(UIRect rect) => s_Resized.Enqueue(rect);

    /// <summary>Handlers may change the tree, so they wait until nothing walks it.</summary>
    internal static void RaiseNotices()
    {
        while (!s_IsArranging && s_Resized.TryDequeue(out var rect))
        {
            if (!rect.IsDestroyed)
                rect.RaiseResized();
        }
    }

    private static void ArrangeWaiting()
    {
        s_IsArranging = true;
        while (s_Waiting.TryDequeue(out var rect, out _))
        {
            try
            {
                rect.Arrange(Axis.Horizontal);
                rect.Arrange(Axis.Vertical);
            }
            catch (Exception exception)
            {
                Log.Exception(exception);
            }

            rect.IsQueued = false;
        }

        s_IsArranging = false;
    }
}
