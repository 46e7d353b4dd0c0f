/*
 * Draws the move and aim sticks from the pixel positions that the input service reports. Tick
 * makes both on the first tick that finds input on a mobile platform or a touch screen, and keeps
 * them from then on. They are hidden by showing them a default state, whose radius of 0 switches
 * the base off together with the knob inside it.
 */
using Veyldrift.Contracts;

namespace Veyldrift.UI;

/// <summary>Shows the two touch sticks where the player's thumbs have them. The input service alone reads them.</summary>
internal sealed class HudSticks(UIRect screen) : HudPart(UIKit.Rect(screen, "Sticks"))
{
    private const float UsualOpacity = 0.6f;
    private const float IdleShare = 0.45f;
    private const float KnobShare = 0.48f;
    private const float KnobOpacityShare = 1.3f;

    private Stick? m_Move;
    private Stick? m_Aim;

    /// <summary>Fingers are at work in the town, too.</summary>
    public override void SetMode(HudMode mode) { }

    public override void Tick(float deltaTime)
    {
        var input = GamePlatform.IsMobile || TouchScreen.IsPresent ? CoreRefs.Input : null;
        // Once the sticks exist the method must run on without input too, or they would stay on
        // screen as last drawn.
        if (input is null && m_Move is null)
            return;

        m_Move ??= new Stick(Root, "Move");
        m_Aim ??= new Stick(Root, "Aim");
        float opacity = Maths.Clamp(CoreRefs.Settings?.JoystickOpacity ?? UsualOpacity, 0.1f, 1f);
        bool isOn = input is not null && InputFocus.IsInWorld;
        // On a mobile platform the move stick rests in sight without a finger on it; the aim stick
        // shows only while it is in use.
        m_Move.Show(isOn ? input!.LeftStick : default, opacity, restsInSight: GamePlatform.IsMobile);
        m_Aim.Show(isOn ? input!.RightStick : default, opacity, restsInSight: false);
    }

    private sealed class Stick
    {
        private readonly Image m_Base;
        private readonly Image m_Knob;

        public Stick(UIRect layer, string name)
        {
            m_Base = CoreWidgets.SpriteImage(layer, CoreSprites.Or("ui.stick_base", CoreSprites.Ring), Color.White, name);
            m_Knob = CoreWidgets.SpriteImage(m_Base.Rect, CoreSprites.Or("ui.stick_knob", CoreSprites.Circle), Color.White, "Knob");
        }

        public void Show(StickVisualState stick, float opacity, bool restsInSight)
        {
            m_Base.Rect.Active = stick.RadiusPx > 1f && (stick.Active || restsInSight);
            if (!m_Base.Rect.Active)
                return;

            float scale = UIKit.CanvasScale;
            // Pixels become canvas units: a radius of 120 pixels at a scale of 3 gives a side of
            // 80 and a knob of 38.4.
            float side = 2f * stick.RadiusPx / scale;
            m_Base.Rect.Place(Anchor.BottomLeft, new(side, side), stick.OriginScreen / scale, Anchor.Middle);
            // The knob is a child of the base, so it is placed by its distance from the origin,
            // not by its position on screen.
            m_Knob.Rect.Place(Anchor.Middle, new(KnobShare * side, KnobShare * side), (stick.KnobScreen - stick.OriginScreen) / scale);

            float alpha = opacity * (stick.Active ? 1f : IdleShare);
            m_Base.Color = Color.White.WithAlpha(alpha);
            // With an opacity of 0.6 a stick in use has a base of 0.6 and a knob of 0.78; the cap
            // matters once the base is above about 0.77.
            m_Knob.Color = Color.White.WithAlpha(MathF.Min(1f, KnobOpacityShare * alpha));
        }
    }
}
