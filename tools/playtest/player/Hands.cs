namespace Veyldrift.Playtest;

/// <summary>Keyboard and mouse of the tester: keys are held from decision to decision, taps last one frame.</summary>
internal sealed class Hands
{
    private static readonly Key[] s_Walking = [Key.W, Key.A, Key.S, Key.D];

    private readonly HashSet<Key> m_Held = [];
    private readonly List<Key> m_Tapped = [];
    private bool m_Fires;
    private bool m_Clicked;

    public void Walk(Vector2 direction)
    {
        Hold(Key.D, direction.X > 0.38f);
        Hold(Key.A, direction.X < -0.38f);
        Hold(Key.W, direction.Y > 0.38f);
        Hold(Key.S, direction.Y < -0.38f);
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

    public void Tap(Key key)
    {
        SimulatedInput.SetKey(key, true);
        m_Tapped.Add(key);
    }

    public void Click(Vector2 pixel)
    {
        SimulatedInput.MoveMouse(pixel);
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

    private void Hold(Key key, bool down)
    {
        if (down ? m_Held.Add(key) : m_Held.Remove(key))
            SimulatedInput.SetKey(key, down);
    }
}
