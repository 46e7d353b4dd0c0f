using Veyldrift.Contracts;
using Veyldrift.Localization;

namespace Veyldrift.UI;

/// <summary>
/// Lets a gamepad use every screen that was made for a pointer. A focus moves between the controls that can be seen, and a pointer of its
/// own hovers and presses them, so that no screen has to know of it.
/// </summary>
[TickOrder(Tick = BeforeTheScreens)]
public sealed partial class CorePadNav : Component
{
    private const int BeforeTheScreens = -50;
    private const int PointerId = -73;

    // Above the tutorials, whose library it walks through, too.
    private const int CanvasOrder = 890;
    private const float StickPress = 0.6f;
    private const float StickHold = 0.5f;

    // Released, a worn stick can rest a quarter of the way from its middle.
    private const float LetGo = 0.3f;

    // A stick that is turned by more than 60 degrees means something else.
    private const float SameWay = 0.5f;
    private const float RepeatDelay = 0.36f;
    private const float RepeatEvery = 0.11f;
    private const float DefaultEvery = 0.12f;
    private const float CheckEvery = 0.1f;
    private const float SecondaryAfter = 0.6f;

    // Nobody has seen a default that was gone sooner, as on a screen that first shows what it showed last.
    private const float LeastSeen = 0.1f;
    private const float SliderSteps = 20f;

    // Less than a unit is no other place, but the inexactness of one that is scrolled.
    private const float LeastStep = 1f;

    private static CorePadNav? s_Instance;

    private readonly PointerEvent m_Pointer = new(PointerId);
    private readonly SecondClick m_SecondClick = new();

    /// <summary>Where the focus was when something opened above, the newest last. It goes back there.</summary>
    private readonly List<Selectable> m_Covered = [];

    private Func<bool> m_Wanted = null!;
    private Func<bool> m_BackCloses = null!;
    private PadFocusFrame m_Frame = null!;
    private Selectable? m_Focus;
    private Selectable? m_WentOut;
    private Selectable? m_LeadsOn;
    private Button? m_LeadsTo;
    private Rect m_FocusArea;

    /// <summary>Where the focus stands in its list, however far that is scrolled.</summary>
    private Vector2 m_PlaceInList;
    private ICover? m_Screen;
    private int m_ChangesSeen;
    private bool m_AwaitsDirection;
    private bool m_IsShown;
    private bool m_GoesOn;
    private Vector2Int m_HeldDirection;

    /// <summary>How the left stick was tilted when something opened. It steers nothing there until it is let go, or turned elsewhere.</summary>
    private Vector2 m_HeldStick;

    /// <summary>The right stick has aimed since before the screen opened, and scrolls only once it has been let go.</summary>
    private bool m_StillAims;
    private float m_RepeatAt;
    private float m_NextDefault;
    private float m_NextCheck;
    private float m_LostAt;
    private float m_BeganAt;

    public static bool Exists => s_Instance.Exists();

    public static Selectable? Focused => s_Instance.Exists() && s_Instance.m_IsShown ? s_Instance.m_Focus.OrNone() : null;

    /// <param name="parent">What it lives and dies with.</param>
    /// <param name="wanted">Something is open that a pad can use.</param>
    /// <param name="backCloses">The pad's back button leads out of it.</param>
    public static void Create(SceneObject parent, Func<bool> wanted, Func<bool> backCloses)
    {
        var canvas = UIKit.CreateCanvas("[UI] PadNav", CanvasOrder, parent);
        canvas.CatchesPointer = false;
        s_Instance = canvas.SceneObject.Add<CorePadNav>();
        s_Instance.m_Wanted = wanted;
        s_Instance.m_BackCloses = backCloses;
        s_Instance.m_Frame = new PadFocusFrame(canvas);
    }

    /// <summary>What stays on the screen shows something new, as after a turn of its tabs, and begins with its own default again.</summary>
    public static void BeginAnew(UIRect screen)
    {
        ScreenChanges.Note();
        if (!s_Instance.Exists())
            return;

        // The question whose answer has changed it may lie over it still.
        if (s_Instance.m_Focus.Exists() && s_Instance.m_Focus.Rect.IsAtOrBelow(screen))
            s_Instance.SetFocus(null);
        else
            s_Instance.m_Covered.RemoveAll(control => control.Exists() && control.Rect.IsAtOrBelow(screen));
    }

    /// <summary>Pressed once more, what has the focus presses this button, and the hints say so. None ends that.</summary>
    public static void LeadsTo(Button? act)
    {
        if (s_Instance.Exists())
            (s_Instance.m_LeadsOn, s_Instance.m_LeadsTo) = (s_Instance.m_Focus, act);
    }

    internal static void ResetStatics() => s_Instance = null;

    protected override void OnTick(float deltaTime)
    {
        if (!m_IsShown)
            NoteUse();
        bool isWanted = m_Wanted();
        if (!isWanted)
            NoteAim();
        if (CoreKeys.ScreenPad is not { } pad || !EventSystem.Current.Exists() || !isWanted)
        {
            Hide();
            return;
        }

        bool isFirstFrame = !m_IsShown;
        if (isFirstFrame)
            Begin(pad);

        // A field that is being edited has the pad to itself; its own button ends that.
        if (EventSystem.Current.Selected is TextField { IsEditing: true } field)
            EndEditing(field, pad);
        else
            Navigate(pad, isFirstFrame);
        Draw();
    }

    protected override void OnDisabled() => Hide();

    /// <summary>On some pads the button that talks to people also confirms. Pressed twice, it only talks.</summary>
    private void NoteUse()
    {
        foreach (var pad in Gamepads.All)
        {
            if (pad.WasPressed(Deed.Confirm))
                m_SecondClick.NoteElsewhere();
        }
    }

    private void NoteAim()
    {
        m_StillAims = false;
        foreach (var pad in Gamepads.All)
            m_StillAims |= pad.RightStick.Length > LetGo;
    }

    private Vector2Int DirectionOf(Gamepad pad)
    {
        var tilt = pad.DirectionPad;
        if (tilt.Length < 0.5f && m_HeldStick == Vector2.Zero)
        {
            tilt = pad.LeftStick;

            // A thumb that trembles where a direction begins, or between two, means the same one.
            if (tilt.Length > StickHold && Vector2.Dot(tilt.Normalized, m_HeldDirection) > SameWay)
                return m_HeldDirection;
        }

        if (tilt.Length < StickPress)
            return default;

        return MathF.Abs(tilt.X) > MathF.Abs(tilt.Y) ? new(MathF.Sign(tilt.X), 0) : new(0, MathF.Sign(tilt.Y));
    }

    private static void EndEditing(TextField field, Gamepad pad)
    {
        if (!pad.WasPressed(Deed.Confirm) && !pad.WasPressed(Deed.Back) && !pad.WasPressed(PadButton.Start))
            return;

        field.StopEditing();
        CoreKeys.SwallowConfirm();
    }

    /// <summary>A direction that is already held, as it was in the fight, does not move the focus.</summary>
    private void Begin(Gamepad pad)
    {
        // What has opened since begins with its own default, not with the answer to the last question.
        if (m_ChangesSeen != ScreenChanges.Count && !m_GoesOn)
            SetFocus(null);
        m_IsShown = true;
        m_LostAt = Clock.RealTime;
        m_HeldDirection = DirectionOf(pad);
        OutlastHeld(pad);
        m_NextDefault = m_NextCheck = 0f;

        // The mouse may have scrolled it out of sight meanwhile.
        if (m_Focus.Exists())
            Reveal(m_Focus);
    }

    private void Hide()
    {
        // A screen goes on where it was when a card or a talk over it is done.
        m_GoesOn = (m_IsShown || m_GoesOn) && InputFocus.Cover == Cover.Card && m_Screen.Exists() && m_Screen.Cover != Cover.None;
        if (!m_GoesOn)
            m_Covered.Clear();
        if (!m_IsShown)
            return;

        m_IsShown = false;
        m_Pointer.Hover(null);
        m_Frame.Hide();
    }

    /// <summary>
    /// A direction held since before would lead on, from "Cancel" to "Buy". So would a thumb that trembles, or lets go of a slanted stick.
    /// </summary>
    private void OutlastHeld(Gamepad pad)
    {
        m_RepeatAt = float.PositiveInfinity;
        m_HeldStick = pad.LeftStick;
    }

    private void Navigate(Gamepad pad, bool isFirstFrame)
    {
        KeepFocus(pad);
        if (pad.LeftStick.Length < LetGo || Vector2.Dot(pad.LeftStick.Normalized, m_HeldStick.Normalized) < SameWay)
            m_HeldStick = Vector2.Zero;

        // What has opened between two frames, as the menu does when the window loses the focus, is not laid out before the end of the first.
        if (isFirstFrame)
            return;

        Steer(DirectionOf(pad));
        if (!m_Focus.Exists() && Clock.RealTime >= m_NextDefault && !CoreKeys.TapAnywhereUp)
        {
            m_NextDefault = Clock.RealTime + DefaultEvery;
            if (!ReturnToCovered() && !m_AwaitsDirection)
                FocusDefault(withSecondary: Clock.RealTime - m_LostAt >= SecondaryAfter);
        }

        PressButtons(pad);
        ScrollWith(pad.RightStick);
    }

    /// <summary>
    /// Gives the focus up once its control is gone or covered. One that goes out on a screen that stays has it back if it returns, as
    /// "Strike" does after the blow. If it does not, the choice of the next is left to the player, who may still be pressing.
    /// </summary>
    private void KeepFocus(Gamepad pad)
    {
        bool isSameScreen = m_ChangesSeen == ScreenChanges.Count && ReferenceEquals(m_Screen, InputFocus.Top);
        m_AwaitsDirection &= isSameScreen;
        if (!isSameScreen)
            OutlastHeld(pad);
        if (m_AwaitsDirection && IsUsable(m_WentOut) && IsReachable(m_WentOut))
            SetFocus(m_WentOut);
        if (!IsUsable(m_Focus))
        {
            var wentOut = m_Focus.Exists() && isSameScreen && Clock.RealTime - m_BeganAt >= LeastSeen ? m_Focus : null;
            SetFocus(null);
            if (wentOut.Exists())
                GoOnFrom(wentOut, m_FocusArea);
        }
        else if (Clock.RealTime >= m_NextCheck)
        {
            m_NextCheck = Clock.RealTime + CheckEvery;
            if (!IsReachable(m_Focus))
            {
                m_Covered.Remove(m_Focus);
                m_Covered.Add(m_Focus);
                SetFocus(null);
            }
        }

        m_Screen = InputFocus.Top;
        m_ChangesSeen = ScreenChanges.Count;
        if (m_Focus.Exists())
        {
            m_FocusArea = m_Focus.Rect.ScreenRect;
            FollowInList(m_Focus);
        }
    }

    /// <summary>What has the focus may go elsewhere in its list, as a piece does that grew stronger at the forge.</summary>
    private void FollowInList(Selectable control)
    {
        var place = PlaceInList(control);
        if (Vector2.Distance(place, m_PlaceInList) < LeastStep)
            return;

        m_PlaceInList = place;
        Reveal(control);
    }

    private void GoOnFrom(Selectable wentOut, Rect area)
    {
        if (!FocusNextOfSeries(wentOut))
            AwaitDirection(area, wentOut);
    }

    /// <param name="from">Where the next direction leads away from.</param>
    /// <param name="wentOut">What has the focus back as soon as it can be pressed again.</param>
    private void AwaitDirection(Rect from, Selectable? wentOut)
    {
        m_AwaitsDirection = true;
        m_FocusArea = from;
        m_WentOut = wentOut;
    }

    private void Steer(Vector2Int direction)
    {
        bool isHeld = direction == m_HeldDirection;
        if (direction == default || (isHeld && Clock.RealTime < m_RepeatAt))
        {
            m_HeldDirection = direction;
            return;
        }

        m_RepeatAt = Clock.RealTime + (isHeld ? RepeatEvery : RepeatDelay);
        m_HeldDirection = direction;
        m_SecondClick.Forget();
        if (m_Focus.Exists())
        {
            if (!FocusSeen(m_Focus) && !(m_Focus is Slider slider && Slide(slider, direction)))
                Move(m_Focus, direction);
        }
        else if (!m_AwaitsDirection || !MoveFrom(m_FocusArea, direction))
        {
            FocusDefault(withSecondary: true);
        }
    }

    /// <summary>False for a direction across the slider, which moves the focus on.</summary>
    private static bool Slide(Slider slider, Vector2Int direction)
    {
        int along = slider.Axis == Axis.Horizontal ? direction.X : direction.Y;
        if (along == 0)
            return false;

        float step = (slider.Max - slider.Min) / SliderSteps;
        if (slider.WholeNumbers)
            step = MathF.Max(1f, MathF.Round(step));
        slider.Value += (slider.IsReversed ? -along : along) * step;
        return true;
    }

    private void SetFocus(Selectable? control)
    {
        if (m_Focus == control)
            return;

        m_Focus = control;
        m_AwaitsDirection &= !control.Exists();
        m_NextCheck = Clock.RealTime + CheckEvery;
        m_BeganAt = float.NegativeInfinity;
        if (!control.Exists())
        {
            m_LostAt = Clock.RealTime;
            m_NextDefault = Clock.RealTime + DefaultEvery;
            m_Pointer.Hover(null);
            return;
        }

        Reveal(control);
        m_PlaceInList = PlaceInList(control);
        m_Pointer.Position = VisiblePartOf(control).Center;
        m_Pointer.Hover(control.Rect);
        m_Frame.Pop();
    }

    private void PressButtons(Gamepad pad)
    {
        if (pad.WasPressed(Deed.Confirm) && m_Focus.Exists())
        {
            // Nobody means what they do not see.
            if (HasSize(VisiblePartOf(m_Focus)))
                Press(m_Focus);
            else
                Reveal(m_Focus);
        }

        int turn = (pad.WasPressed(Deed.TabRight) ? 1 : 0) - (pad.WasPressed(Deed.TabLeft) ? 1 : 0);
        if (turn != 0 && TurnTabs(turn))
            m_NextDefault = 0f;
    }

    private void Press(Selectable control)
    {
        CoreKeys.SwallowConfirm();
        m_BeganAt = float.NegativeInfinity;
        if (!m_SecondClick.MayPress(control.Rect))
            return;

        if (control is TextField field)
        {
            field.StartEditing();
            return;
        }

        if (control is Slider)
            return;

        var target = control.Rect;
        m_Pointer.Position = m_Pointer.PressPosition = VisiblePartOf(control).Center;
        m_Pointer.ClickCount = 1;
        m_Pointer.ClickTime = Clock.RealTime;
        m_Pointer.CanClick = true;
        m_Pointer.PressHit = m_Pointer.PressTarget = m_Pointer.ClickTarget = target;
        EventSystem.Send(target, PointerMessage.Down, m_Pointer);
        EventSystem.Send(target, PointerMessage.Up, m_Pointer);
        EventSystem.Send(target, PointerMessage.Click, m_Pointer);
        m_Pointer.CanClick = false;
        m_Pointer.PressHit = m_Pointer.PressTarget = m_Pointer.ClickTarget = null;
    }

    /// <summary>Turns the strip that lies on top. False when there is none, or it is at its end.</summary>
    private bool TurnTabs(int direction)
    {
        for (int i = UITabStrip.Active.Count - 1; i >= 0; i--)
        {
            var sample = UITabStrip.Active[i].Sample;
            if (sample.Exists() && IsReachable(sample))
                return UITabStrip.Active[i].Turn(direction);
        }

        return false;
    }

    private void Draw()
    {
        bool hasFocus = IsUsable(m_Focus);
        var area = hasFocus ? VisiblePartOf(m_Focus!) : default;
        bool isTyping = EventSystem.Current!.Selected is TextField { IsEditing: true };
        bool canGoBack = !isTyping && m_BackCloses();
        m_Pointer.Position = area.Center;
        m_Frame.Show(area, hasFocus ? m_Focus!.Rect.Opacity : 0f,
            isTyping ? Loc.T("ui.core.pad_typing") : PressWords(canPress: area is { Width: >= 1f, Height: >= 1f }, canGoBack), canGoBack);
    }

    private string? PressWords(bool canPress, bool canGoBack)
    {
        if (canGoBack && CoreKeys.TapAnywhereUp)
            return Loc.T("ui.core.continue");
        if (!canPress || m_Focus is Slider)
            return null;

        bool leadsOn = m_Focus == m_LeadsOn && IsUsable(m_LeadsTo);
        return (leadsOn ? UIKit.LabelOf(m_LeadsTo).OrNone()?.Text : null) ?? Loc.T("ui.hub.class.select");
    }
}
