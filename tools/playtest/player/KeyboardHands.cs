/*
 * Turns walking, aiming, firing and deeds into simulated key and mouse input. Movement keys and
 * the fire button stay down between calls, and are sent only when their state changes. Taps and
 * clicks go down at once and come up in EndTaps, which must therefore follow each frame.
 */
using Veyldrift.Contracts;

namespace Veyldrift.Playtest;

/// <summary>Keyboard and mouse.</summary>
internal sealed class KeyboardHands : Hands
{
    // Half of what turns a diagonal into a straight line.
    private const float SmallestLean = 0.38f;

    private readonly HashSet<Key> m_Held = [];
    private readonly List<Key> m_Tapped = [];
    private bool m_Fires;
    private bool m_Clicked;

    /// <summary>The keys know eight directions.</summary>
    public override void Walk(Vector2 direction)
    {
        // Each axis is tested on its own: 30 degrees (0.87, 0.5) holds D and W, 20 degrees (0.94,
        // 0.34) holds D alone.
        Hold(Key.D, direction.X > SmallestLean);
        Hold(Key.A, direction.X < -SmallestLean);
        Hold(Key.W, direction.Y > SmallestLean);
        Hold(Key.S, direction.Y < -SmallestLean);
    }

    public override void Aim(Vector2 feet, Vector2 goal)
    {
        var camera = Camera.Main;
        if (camera.Exists())
            SimulatedInput.MoveMouse(camera.WorldToScreen(goal));
    }

    public override void Fire(bool on)
    {
        if (m_Fires != on)
            SimulatedInput.SetMouseButton(MouseButton.Left, on);
        m_Fires = on;
    }

    public override void Do(Deed deed) => Tap(Deeds.Of(deed).Keys[0]);

    public override bool Press(Selectable control)
    {
        SimulatedInput.MoveMouse(control.Rect.ScreenRect.Center);
        SimulatedInput.SetMouseButton(MouseButton.Left, true);
        // The pointer gets there in one call, so the answer is true at once.
        return m_Clicked = true;
    }

    public override void EndTaps()
    {
        foreach (var key in m_Tapped)
            SimulatedInput.SetKey(key, false);
        m_Tapped.Clear();
        if (m_Clicked)
            SimulatedInput.SetMouseButton(MouseButton.Left, false);
        m_Clicked = false;
    }

    private void Tap(Key key)
    {
        SimulatedInput.SetKey(key, true);
        m_Tapped.Add(key);
    }

    private void Hold(Key key, bool down)
    {
        // Add and Remove return false when nothing changes, so a key already down is not sent
        // again.
        if (down ? m_Held.Add(key) : m_Held.Remove(key))
            SimulatedInput.SetKey(key, down);
    }
}
