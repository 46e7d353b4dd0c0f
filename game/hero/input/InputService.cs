using Veyldrift.Contracts;
using Veyldrift.Save;

namespace Veyldrift.Player;

/// <summary>Merges keyboard, mouse, pad, touch sticks and the buttons on the screen into the one intent that the hero follows.</summary>
// Before all who read the intent: Escape must not close a menu in its own frame, and pause the game in the next.
[TickOrder(Tick = -100)]
public sealed class InputService : Component, IInputService
{
    private const float ClosestAim = 0.02f;

    // All but the hero's own.
    private static readonly Presses s_HeardByScreens =
        Deeds.All.Where(static row => row.Of == Deeds.AskedOf.Game).Aggregate(default(Presses), static (heard, row) => heard.With(row.Deed));

    // Fractions of the safe area.
    private static readonly Vector2 s_MoveStickRest = new(0.14f, 0.27f);
    private static readonly Vector2 s_AimStickRest = new(0.80f, 0.32f);

    private static readonly SettingsSave s_UsualSettings = new();

    private readonly TouchTwinStick m_Touch = new();
    private readonly DeviceInputReader m_Devices = new();
    private readonly PointedLord m_Lord = new();
    private PlayerIntent m_Intent;
    private Presses m_Queued;
    private bool m_AttackHeld;
    private bool m_AttackTapped;
    private bool m_WasFiring;

    public PlayerIntent Intent => m_Intent;

    public StickVisualState LeftStick => m_Touch.MoveVisual;

    public StickVisualState RightStick => m_Touch.AimVisual;

    /// <summary>The way from the hero's hand to the world point under a screen point; false without a hero, or on the hand itself.</summary>
    public bool TryMouseAim(Vector2 screen, out Vector2 direction, out Vector2 world)
    {
        direction = world = Vector2.Zero;
        var hero = Party.Own.Hero;
        var seen = PlayerServices.Camera?.ScreenToWorld(screen) ?? Camera.Main.OrNone()?.ScreenToWorld(screen);
        if (!hero.Exists() || seen is not { } point)
            return false;

        world = m_Lord.PointMeantBy(point);
        var way = world - (hero.Position + HeroBody.Chest);
        if (way.Length < ClosestAim)
            return false;

        direction = way.Normalized;
        return true;
    }

    public void PressDash() => m_Queued = m_Queued.With(Deed.Dash);

    public void PressSkill() => m_Queued = m_Queued.With(Deed.Skill);

    public void PressSwap() => m_Queued = m_Queued.With(Deed.Swap);

    public void PressFlask() => m_Queued = m_Queued.With(Deed.Flask);

    public void PressPotion() => m_Queued = m_Queued.With(Deed.Potion);

    public void PressInteract() => m_Queued = m_Queued.With(Deed.Interact);

    public void PressPause() => m_Queued = m_Queued.With(Deed.Pause);

    public void SetAttackButtonHeld(bool held)
    {
        m_AttackTapped |= held && !m_AttackHeld;
        m_AttackHeld = held;
    }

    protected override void OnTick(float deltaTime)
    {
        m_Devices.Read(ignoreMouse: App.Options.MouseIsTouch || m_Touch.HasTouches);
        var presses = m_Devices.Presses | m_Queued;
        m_Queued = default;
        m_Touch.Tick(Profile.IsLoaded ? Profile.Data.Settings : s_UsualSettings, s_MoveStickRest, s_AimStickRest);
        m_Intent = new PlayerIntent();
        if (!InputFocus.HeroesHear)
        {
            // What is held now counts as pressed once the heroes hear again.
            m_AttackTapped = m_WasFiring = false;
            m_Intent.Presses = presses & s_HeardByScreens;
            return;
        }

        m_Intent.Presses = presses;
        m_Intent.Move = ChooseMove();
        TakeAim();
        TakeFire();
    }

    protected override void OnDisabled() => ResetTransientState();

    private void ResetTransientState()
    {
        m_Queued = default;
        m_AttackHeld = m_AttackTapped = m_WasFiring = false;
        m_Touch.Cancel();
        m_Intent = new PlayerIntent();
    }

    /// <summary>The strongest; on a tie touch comes first, and the pad last.</summary>
    private Vector2 ChooseMove()
    {
        var move = m_Devices.KeyboardMove.LengthSquared > m_Touch.Move.LengthSquared ? m_Devices.KeyboardMove : m_Touch.Move;
        return (m_Devices.PadMove.LengthSquared > move.LengthSquared ? m_Devices.PadMove : move).Limited(1f);
    }

    private void TakeAim()
    {
        if (m_Touch.AimActive)
            m_Intent.Aim = m_Touch.Aim;
        else if (m_Devices.PadAimActive)
            m_Intent.Aim = m_Devices.PadAim;
        else if (m_Devices.MouseAimActive && TryMouseAim(m_Devices.MouseScreen, out var direction, out var point))
            (m_Intent.Aim, m_Intent.AimPoint, m_Intent.AimFromMouse) = (direction, point, true);
        m_Intent.AimActive = m_Intent.Aim != Vector2.Zero;
    }

    private void TakeFire()
    {
        m_Intent.Fire = m_Touch.Fire || m_AttackHeld || m_Devices.MouseFire || m_Devices.PadFire;
        m_Intent.FirePressed = (m_Intent.Fire && !m_WasFiring) || m_Touch.TapFire || m_AttackTapped || m_Devices.MouseFirePressed;
        m_WasFiring = m_Intent.Fire;
        m_AttackTapped = false;
    }
}
