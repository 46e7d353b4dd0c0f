/*
 * Compares four scroll lists side by side: one moved by the wheel, one flung, one dragged the
 * wrong way and held, and credits that roll by themselves. Build creates them all through AddList,
 * which also adds a readout of offset and velocity, and Script then plays the input on the first
 * three in turn. The credits need no script; an action in each frame moves them.
 */
namespace Veyldrift.Gallery;

internal static class ListsScene
{
    private const float RollUnitsPerSecond = 16f;
    private const float RollWaitSeconds = 2.5f;

    /// <summary>
    /// A vertical bar separates paragraphs, so the texts themselves must not contain one.
    /// </summary>
    private const string Credits =
        "<color=#FF9438>Veyldrift</color>|The candles burn but give no light, and nobody knows who lit them.|" +
        "<color=#FFCE54>The wardens</color>|We sealed the gate and left the candles burning. If you read this, they went out.|" +
        "<color=#FFCE54>The smith</color>|Whatever comes up those stairs, I can put an edge on it.|" +
        "<color=#FFCE54>The abbess</color>|Do not follow the bells. They ring for those who followed them.|" +
        "<color=#FFCE54>The ferryman</color>|One coin down, and none back up.|Thank you for playing.";

    [Scene("ui-lists", "a notch of the wheel, a fling, an end that gives way, and credits that roll by themselves", Time = 1.6f)]
    private static void Build()
    {
        var page = Sketch.NewPage();
        var (wheeled, flung, pulled) = (AddRows(page, "ONE NOTCH", 0), AddRows(page, "FLUNG", 1), AddRows(page, "PULLED", 2));
        AddCredits(AddList(page, "CREDITS", 3, spacing: 12f));
        page.Play(Script(wheeled, flung, pulled));
    }

    private static IEnumerator<Wait> Script(ScrollView wheeled, ScrollView flung, ScrollView pulled)
    {
        // Gives the new lists a frame before their screen rectangles are used.
        yield return Wait.NextFrame;
        SimulatedInput.MoveMouse(wheeled.Rect.ScreenRect.Center);
        SimulatedInput.TurnWheel(-1f);
        // Wait.For finishes one swipe before the next starts; both use finger 0 and must not
        // overlap.
        yield return Wait.For(Swipe(flung, unitsPerFrame: 10f, holdSeconds: 0f));
        yield return Wait.For(Swipe(pulled, unitsPerFrame: -10f, holdSeconds: 2f));
    }

    /// <summary>
    /// Moves the finger 12 steps from its start, 120 units in all at 10 per frame; a negative value
    /// drags downwards. Without a hold the finger lifts straight after the drag, which leaves a
    /// fling; with one, the list stays gripped.
    /// </summary>
    private static IEnumerator<Wait> Swipe(ScrollView list, float unitsPerFrame, float holdSeconds)
    {
        const int Frames = 12;
        SimulatedInput.PutFinger(0, list.Rect.ToScreen(Vector2.Zero));
        for (int frame = 1; frame <= Frames; frame++)
        {
            SimulatedInput.MoveFinger(0, list.Rect.ToScreen(Vector2.Up * unitsPerFrame * frame));
            yield return Wait.NextFrame;
        }

        if (holdSeconds > 0f)
            yield return Wait.RealSeconds(holdSeconds);
        SimulatedInput.LiftFinger(0);
    }

    private static ScrollView AddList(UIRect page, string heading, int column, float spacing = 1f)
    {
        // The fourth column starts at 482 and ends at 632, leaving the same margin of 8 as on the
        // left.
        var panel = page.Panel(heading, 8f + 158f * column, 8f, 150f, 344f);
        var list = panel.List(10f, 28f, 130f, 288f, spacing);
        var readout = panel.Caption("", TextAlignment.Midline);
        readout.Rect.At(0f, 320f, 150f, 12f);
        panel.Animate(_ => readout.Text = $"at {list.Offset:0} u, {MathF.Abs(list.Velocity):0} u/s");
        return list;
    }

    private static ScrollView AddRows(UIRect page, string heading, int column)
    {
        var list = AddList(page, heading, column);
        for (int floor = 1; floor <= 60; floor++)
            list.Content!.Button($"Floor {floor}").Rect.Add<LayoutElement>().PreferredHeight = 19f;
        return list;
    }

    private static void AddCredits(ScrollView list)
    {
        // Replaces the even padding that Sketch.List has set.
        list.Content!.Get<VerticalGroup>()!.Padding = new Padding(Left: 6f, Right: 6f, Top: 20f, Bottom: 120f);
        foreach (string paragraph in Credits.Split('|'))
            list.Content.Words(paragraph, alignment: TextAlignment.Top);

        float restUntil = 0f;
        bool isRolling = false;
        // Scrolling while isRolling is set comes from the action below and leaves the rest time
        // alone. Any other scrolling pauses the credits for 2.5 seconds from now.
        list.Scrolled += _ => restUntil = isRolling ? restUntil : Clock.RealTime + RollWaitSeconds;
        list.Rect.Animate(now =>
        {
            // restUntil starts at 0, so the credits roll at once. The flag has to be set before
            // Offset changes, because the Scrolled handler reads it.
            isRolling = now >= restUntil;
            if (isRolling)
                list.Offset += RollUnitsPerSecond * Clock.RealDeltaTime;
            // Cleared again so that scrolling outside this action counts as the user's.
            isRolling = false;
        });
    }
}
