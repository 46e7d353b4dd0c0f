using Veyldrift.Contracts;
using Veyldrift.Save;

namespace Veyldrift.Player;

/// <summary>
/// Two sticks under the player's thumbs: one moves, the other aims, and fires when it is pushed far or tapped.
/// Places are in screen pixels, deflections in stick radii.
/// </summary>
public sealed class TouchTwinStick
{
    // In pixels of a display with 160 dots per inch.
    private const float BaseRadius = 64f;
    private const float BaseDpi = 160f;
    private const float UsualShareOfHeight = 0.12f;
    private const float SmallestShareOfHeight = 0.06f;
    private const float LargestShareOfHeight = 0.24f;
    private const float SmallestScale = 0.5f;
    private const float LargestScale = 2f;

    private const float MoveZoneFraction = 0.45f;
    private const float MoveDeadZone = 0.12f;
    private const float AimDeadZone = 0.2f;
    private const float FireThreshold = 0.35f;
    private const float TapMaxSeconds = 0.2f;
    private const float IdleAfterSeconds = 1f;

    private readonly Stick m_Move = new();
    private readonly Stick m_Aim = new();
    private float m_Radius = 100f;

    public StickVisualState MoveVisual => m_Move.Visual(m_Radius);

    public StickVisualState AimVisual => m_Aim.Visual(m_Radius);

    public Vector2 Move { get; private set; }

    /// <summary>Of length 1 while <see cref="AimActive"/>, else zero.</summary>
    public Vector2 Aim { get; private set; }

    public bool AimActive { get; private set; }

    public bool Fire { get; private set; }

    /// <summary>The aim stick was tapped; for one frame.</summary>
    public bool TapFire { get; private set; }

    public bool HasTouches { get; private set; }

    /// <summary>The sticks rest at fractions of the safe area, which are mirrored for left-handed play.</summary>
    public void Tick(SettingsSave settings, Vector2 moveRest, Vector2 aimRest)
    {
        TapFire = false;
        m_Radius = RadiusPx(settings.JoystickScale, Screen.Height, Display.Dpi);
        m_Move.Rest = RestAt(moveRest, settings.LeftHanded);
        m_Aim.Rest = RestAt(aimRest, settings.LeftHanded);

        var touches = TouchScreen.Touches;
        HasTouches = touches.Length > 0;
        foreach (var touch in touches)
        {
            // A thumb on what lies over the world has its stick as soon as that is gone.
            if (touch.Began && !(InputFocus.HeroesHear && EventSystem.IsPointerOverUI(touch.Id)))
                StickAt(touch.Position, settings.LeftHanded).Grab(touch, settings.FloatingJoystick);
            TapFire |= m_Aim.Holds(touch) && touch.Ended && m_Aim.WasTapped;
            m_Move.Follow(touch, m_Radius, settings.FloatingJoystick);
            m_Aim.Follow(touch, m_Radius, settings.FloatingJoystick);
        }

        m_Move.LetGoIfLost();
        m_Aim.LetGoIfLost();
        ReadSticks();
    }

    public void Cancel()
    {
        TapFire = false;
        m_Move.LetGo();
        m_Aim.LetGo();
        ReadSticks();
    }

    internal static float RadiusPx(float scale, float screenHeight, float dpi)
    {
        float usual = dpi > 1f ? BaseRadius * dpi / BaseDpi : UsualShareOfHeight * screenHeight;
        float wanted = usual * Maths.Clamp(scale, SmallestScale, LargestScale);
        return Maths.Clamp(wanted, SmallestShareOfHeight * screenHeight, LargestShareOfHeight * screenHeight);
    }

    private static Vector2 RestAt(Vector2 fraction, bool leftHanded)
    {
        var safe = Screen.SafeArea;
        return safe.Min + safe.Size * (leftHanded ? fraction with { X = 1f - fraction.X } : fraction);
    }

    private Stick StickAt(Vector2 position, bool leftHanded)
    {
        float across = leftHanded ? Screen.Width - position.X : position.X;
        return across < MoveZoneFraction * Screen.Width ? m_Move : m_Aim;
    }

    private void ReadSticks()
    {
        Move = DeviceInputReader.DeadZone(m_Move.Value, MoveDeadZone);
        AimActive = m_Aim.Value.Length > AimDeadZone;
        Aim = AimActive ? m_Aim.Value.Normalized : Vector2.Zero;
        Fire = m_Aim.Value.Length > FireThreshold;
    }

    /// <summary>One stick, free or held by one finger.</summary>
    private sealed class Stick
    {
        private int? m_TouchId;
        private bool m_IsSeen;
        private Vector2 m_Origin;
        private float m_StartTime;
        private int m_StartFrame;
        private float m_MaxMagnitude;
        private int? m_RestingId;
        private Vector2 m_RestingOrigin;

        public Vector2 Rest { get; set; }

        /// <summary>Zero while nobody holds the stick.</summary>
        public Vector2 Value { get; private set; }

        /// <summary>A touch that is over within one frame is a tap, however long the frame took.</summary>
        public bool WasTapped =>
            m_MaxMagnitude < FireThreshold &&
            (Clock.RealTime - m_StartTime <= TapMaxSeconds || Clock.Frame <= m_StartFrame + 1);

        /// <summary>It is held by what has not moved since it came, such as the hand that carries the device.</summary>
        private bool IsIdle => m_MaxMagnitude < MoveDeadZone && Clock.RealTime - m_StartTime > IdleAfterSeconds;

        public bool Holds(TouchPoint touch) => m_TouchId == touch.Id;

        /// <summary>Does nothing while another finger steers with the stick, or rests on a fixed one.</summary>
        public void Grab(TouchPoint touch, bool floating)
        {
            if (m_TouchId is not null && !(floating && IsIdle))
                return;

            if (m_TouchId is not null)
                (m_RestingId, m_RestingOrigin) = (m_TouchId, m_Origin);
            m_TouchId = touch.Id;
            m_Origin = floating ? touch.Position : Rest;
            m_StartTime = Clock.RealTime;
            m_StartFrame = Clock.Frame;
            m_MaxMagnitude = 0f;
        }

        /// <summary>A floating stick is dragged along by a finger that goes too far.</summary>
        public void Follow(TouchPoint touch, float radius, bool floating)
        {
            if (touch.Id == m_RestingId)
                TakeBack(touch, radius);
            if (!Holds(touch))
                return;

            m_IsSeen = true;
            Value = ((touch.Position - m_Origin) / radius).Limited(1f);
            if (floating)
                m_Origin = touch.Position - Value * radius;
            m_MaxMagnitude = MathF.Max(m_MaxMagnitude, Value.Length);

            // At once, since the thumb may already be back within the same frame.
            if (touch.Ended)
                LetGo();
        }

        /// <summary>A thumb that has made way while it rested still steers, unless the other finger does.</summary>
        private void TakeBack(TouchPoint touch, float radius)
        {
            bool isPushed = Vector2.Distance(touch.Position, m_RestingOrigin) > FireThreshold * radius;
            if (isPushed && m_MaxMagnitude <= FireThreshold)
                (m_TouchId, m_Origin) = (touch.Id, m_RestingOrigin);
            if (isPushed || touch.Ended || m_MaxMagnitude > FireThreshold)
                m_RestingId = null;
        }

        public void LetGoIfLost()
        {
            if (!m_IsSeen)
                LetGo();
            m_IsSeen = false;
        }

        public void LetGo()
        {
            m_TouchId = null;
            Value = Vector2.Zero;
        }

        public StickVisualState Visual(float radius) => m_TouchId is null
            ? new(false, Rest, Rest, radius)
            : new(true, m_Origin, m_Origin + Value * radius, radius);
    }
}
