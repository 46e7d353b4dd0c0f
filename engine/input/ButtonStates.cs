namespace Veyldrift.Engine;

/// <summary>A set of buttons: what the device has reported so far, and what the running frame sees of it.</summary>
internal sealed class ButtonStates(int count)
{
    private readonly Report[] m_Reports = new Report[count];
    private readonly Reading[] m_Readings = new Reading[count];

    [Flags]
    private enum Report : byte { Down = 1, WentDown = 2, Hidden = 4 }

    [Flags]
    private enum Reading : byte { Held = 1, Pressed = 2, Released = 4 }

    public bool AnyHeld => Array.Exists(m_Readings, static reading => (reading & Reading.Held) != 0);

    public bool AnyPressed => Array.Exists(m_Readings, static reading => (reading & Reading.Pressed) != 0);

    public bool IsHeld(int button) => (m_Readings[button] & Reading.Held) != 0;

    public bool WasPressed(int button) => (m_Readings[button] & Reading.Pressed) != 0;

    public bool WasReleased(int button) => (m_Readings[button] & Reading.Released) != 0;

    /// <summary>What the device said last, which the frame may not have seen yet.</summary>
    public bool IsDown(int button) => (m_Reports[button] & Report.Down) != 0;

    /// <summary>Notes what the device says, and tells whether that is news.</summary>
    public bool Set(int button, bool down)
    {
        if (down == IsDown(button))
            return false;

        m_Reports[button] = down ? Report.Down | Report.WentDown : m_Reports[button] & ~Report.Down;
        return true;
    }

    /// <summary>The button reads as up until it is pressed anew.</summary>
    public void Hide(int button)
    {
        m_Reports[button] |= Report.Hidden;
        m_Readings[button] = 0;
    }

    public void Clear()
    {
        Array.Clear(m_Reports);
        Array.Clear(m_Readings);
    }

    /// <summary>Fixes the readings of a frame. A tap shorter than the frame is held for this one and released in the next.</summary>
    public void BeginFrame(bool neutral = false)
    {
        for (int button = 0; button < m_Reports.Length; button++)
        {
            var report = neutral ? 0 : m_Reports[button];
            m_Reports[button] &= ~Report.WentDown;
            if (report == 0 || (report & Report.Hidden) != 0)
                m_Readings[button] = IsHeld(button) ? Reading.Released : 0;
            else
                m_Readings[button] = (report & Report.WentDown) != 0 ? Reading.Held | Reading.Pressed : Reading.Held;
        }
    }
}
