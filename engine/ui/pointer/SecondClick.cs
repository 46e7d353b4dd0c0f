namespace Veyldrift.Engine;

/// <summary>
/// Tells the second press of a double click from one of its own. When the first has opened, closed or bought something, or the button says
/// something else now, as "Take off" where it said "Equip", the second was meant for what is gone, and reaches nothing.
/// </summary>
public sealed class SecondClick
{
    // The slowest double click that computers are usually set to.
    private const float Seconds = 0.5f;

    // Nobody presses sooner what has just come up. A slow computer may take longer than a double click to show it.
    private const float SeeingSeconds = 0.25f;

    // As far as a hand slips with a mouse, as a share of the screen's height; and a thumb.
    private const float SameSpot = 0.015f;
    private const float ThumbMillimetres = 10f;

    private static int s_Changes;
    private static int s_ChangesShown;
    private static float s_ShownAt;

    private Vector2 m_Place;
    private Button? m_Button;
    private string? m_Words;
    private float m_PressedAt = float.NegativeInfinity;
    private int m_ChangesBefore;

    /// <summary>What a press meets from now on is something else than before.</summary>
    public static void NoteChange() => s_Changes++;

    /// <summary>False for a second click that has lost its aim. Ask once for each press.</summary>
    /// <param name="pressed">What would hear the click.</param>
    public bool MayPress(UIRect? pressed, Vector2 place = default, bool isTouch = false)
    {
        var button = ButtonOn(pressed);
        string? words = button?.SceneObject.GetInChildren<TextElement>()?.Text;
        bool saysOther = button is not null && button == m_Button && words != m_Words;

        float slip = isTouch ? ThumbMillimetres * TouchScreen.MillimetrePixels : SameSpot * Screen.Height;
        bool isQuick = Clock.RealTime - m_PressedAt < Seconds;
        bool isShown = s_ChangesShown == s_Changes && Clock.RealTime - s_ShownAt >= SeeingSeconds;
        bool hasChanged = (saysOther && isQuick) || (s_Changes != m_ChangesBefore && (isQuick || !isShown));
        if (hasChanged && Vector2.Distance(place, m_Place) <= slip)
            return false;

        m_Button = button;
        m_Words = words;
        m_Place = place;
        m_PressedAt = Clock.RealTime;
        m_ChangesBefore = s_Changes;
        return true;
    }

    /// <summary>Something that is not on the screen has heard a press in this frame, and may have brought up what the next one meets.</summary>
    public void NoteElsewhere()
    {
        m_Button = null;
        m_Place = default;
        m_PressedAt = Clock.RealTime;
        m_ChangesBefore = s_ChangesShown;
    }

    /// <summary>The next press is one of its own, however soon it comes.</summary>
    public void Forget()
    {
        m_Button = null;
        m_ChangesBefore = s_Changes;
    }

    internal static void ResetStatics()
    {
        s_Changes = s_ChangesShown = 0;
        s_ShownAt = 0f;
    }

    /// <summary>What has changed in the last frame is on the screen now.</summary>
    internal static void BeginFrame()
    {
        if (s_ChangesShown != s_Changes)
            s_ShownAt = Clock.RealTime;
        s_ChangesShown = s_Changes;
    }

    private static Button? ButtonOn(UIRect? pressed) =>
        pressed.Exists() && pressed.SceneObject.Get<Button>() is { Interactable: true, TurnsValues: false } button ? button : null;
}
