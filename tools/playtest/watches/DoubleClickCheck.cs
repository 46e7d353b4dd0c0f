using Veyldrift.Save;
using Veyldrift.UI;

namespace Veyldrift.Playtest;

/// <summary>Whether the second click of a double click presses what the first one has brought up, or pays once more.</summary>
internal sealed class DoubleClickCheck(Findings findings, Action<int> step)
{
    private const int HoldFrames = 3;
    private const int GapFrames = 6;

    private static readonly string[] s_Currencies = ["gold", "gems", "shards"];

    public void Run(Selectable control)
    {
        string name = Screens.PathOf(control);
        var place = control.Rect.ScreenRect.Center;
        SimulatedInput.MoveMouse(place);
        step(1);

        long[] before = Holdings();
        Click();
        long[] between = Holdings();
        var next = EventSystem.FindHandler(EventSystem.HitAt(place), PointerMessage.Click).OrNone()?.Get<Button>();
        string? pressed = null;

        // The next row of a list, which has moved up, offers the same.
        if (next.Exists() && Screens.PathOf(next) is var other && other != name)
            next.Clicked += () => pressed = other;

        Click();
        if (pressed is not null)
            findings.Add($"The second click of a double click on {name} presses {pressed}");
        foreach (var (kind, after) in Holdings().Index())
        {
            if (before[kind] > between[kind] && between[kind] > after)
                findings.Add($"A double click on {name} pays twice");
        }
    }

    /// <summary>What a press may cost: money, points and things.</summary>
    private static long[] Holdings() => [.. s_Currencies.Select(Profile.Get), Profile.Data.Inventory.Count];

    private void Click()
    {
        SimulatedInput.SetMouseButton(MouseButton.Left, true);
        step(HoldFrames);
        SimulatedInput.SetMouseButton(MouseButton.Left, false);
        step(GapFrames);
    }
}
