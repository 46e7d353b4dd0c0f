namespace Veyldrift.Playtest;

/// <summary>The tester's hands on keyboard and mouse: what is held stays held until told otherwise, a tap lasts one frame.</summary>
internal sealed class Hands
{
    // Half of what turns a diagonal into a straight line.
    private const float SmallestLean = 0.38f;

    private static readonly Key[] s_Walking = [Key.W, Key.A, Key.S, Key.D];

    private readonly HashSet<Key> m_Held = [];
    private readonly List<Key> m_Tapped = [];
    private bool m_Fires;
    private bool m_Clicked;

    /// <summary>In one of eight directions; zero stands still.</summary>
    public void Walk(Vector2 direction)
    {
        Hold(Key.D, direction.X > SmallestLean);
        Hold(Key.A, direction.X < -SmallestLean);
        Hold(Key.W, direction.Y > SmallestLean);
        Hold(Key.S, direction.Y < -SmallestLean);
    }

    public void Aim(Vector2 world)
    {
        var camera = Camera.Main;
        if (camera.Exists())
            SimulatedInput.MoveMouse(camera.WorldToScreen(world));
    }

    public void Fire(bool on)
    {
        if (m_Fires != on)
            SimulatedInput.SetMouseButton(MouseButton.Left, on);
        m_Fires = on;
    }

    public void Do(Deed deed) => Tap(deed switch
    {
        Deed.Dash => Key.Space,
        Deed.Skill => Key.Q,
        Deed.Swap => Key.Tab,
        Deed.Flask => Key.F,
        Deed.Potion => Key.R,
        Deed.Interact => Key.E,
        Deed.Bag => Key.I,
        Deed.Map => Key.M,
        Deed.Back => Key.Escape,
        _ => Key.Enter,
    });

    public void Press(Selectable control)
    {
        SimulatedInput.MoveMouse(control.Rect.ScreenRect.Center);
        SimulatedInput.SetMouseButton(MouseButton.Left, true);
        m_Clicked = true;
    }

    public void LetGo()
    {
        foreach (var key in s_Walking)
            Hold(key, false);
        Fire(false);
    }

    /// <summary>Call it after each frame.</summary>
    public void EndTaps()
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
        if (down ? m_Held.Add(key) : m_Held.Remove(key))
            SimulatedInput.SetKey(key, down);
    }
}
