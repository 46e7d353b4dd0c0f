/*
 * Translates the state of a gamepad into one PlayerIntent per call. It remembers only whether the
 * trigger was pulled at the last call, so each pad needs its own instance and one call per frame:
 * a second call in the same frame would lose the press.
 */
using Veyldrift.Contracts;

namespace Veyldrift.Player;

/// <summary>What the second player's pad asks of its hero.</summary>
internal sealed class CompanionPad
{
    private const float MoveDeadZone = 0.2f;
    private const float AimDeadZone = 0.35f;
    private const float FirePull = 0.4f;

    private bool m_WasFiring;

    /// <param name="inTown">There, the button that swaps the weapons changes the class instead.</param>
    public PlayerIntent Read(Gamepad? pad, bool inTown)
    {
        if (pad is not { IsConnected: true })
            return default;

        // The press is worked out from the analog pull: readings of 0.3, 0.5 and 0.6 give
        // FirePressed only at 0.5.
        bool fires = pad.RightTrigger > FirePull;
        bool aims = pad.RightStick.Length > AimDeadZone;
        // Movement keeps how far the stick is tilted, up to 1, while aim keeps only the direction.
        var intent = new PlayerIntent
        {
            Move = pad.LeftStick.Length < MoveDeadZone ? Vector2.Zero : pad.LeftStick.Limited(1f),
            Aim = aims ? pad.RightStick.Normalized : Vector2.Zero,
            AimActive = aims,
            Fire = fires,
            FirePressed = fires && !m_WasFiring,
            DashPressed = pad.WasPressed(PadButton.South) || pad.WasPressed(PadButton.LeftTrigger),
            SkillPressed = pad.WasPressed(PadButton.West),
            SwapPressed = pad.WasPressed(PadButton.North) && !inTown,
            InteractPressed = pad.WasPressed(PadButton.East),
            FlaskPressed = pad.WasPressed(PadButton.LeftShoulder),
            PotionPressed = pad.WasPressed(PadButton.RightShoulder),
        };
        m_WasFiring = fires;
        return intent;
    }
}
