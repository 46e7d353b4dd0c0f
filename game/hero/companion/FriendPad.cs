/*
 * Turns the state of a gamepad into a PlayerIntent, one for each call of Read. Attack comes from
 * the right trigger's pull and the other deeds from buttons. The pull has no press of its own, so
 * Read remembers in m_WasFiring whether the trigger was pulled at the last call.
 */
using Veyldrift.Contracts;

namespace Veyldrift.Player;

/// <summary>What the second player's pad asks of its hero.</summary>
internal sealed class FriendPad
{
    private const float MoveDeadZone = 0.2f;
    private const float AimDeadZone = 0.35f;
    private const float FirePull = 0.4f;

    private bool m_WasFiring;

    /// <param name="inTown">There, the button that swaps the weapons changes the class instead.</param>
    public PlayerIntent Read(Gamepad? pad, bool inTown)
    {
        // Without a connected pad the intent is empty and m_WasFiring stays as it was.
        if (pad is not { IsConnected: true })
            return default;

        bool fires = pad.RightTrigger > FirePull;
        bool aims = pad.RightStick.Length > AimDeadZone;
        // Pressed only in the call where the pull passes the threshold: pulls of 0.3, 0.5 and 0.6
        // give no press, a press, then none, while Fire holds for the last two.
        var presses = default(Presses).With(Deed.Attack, fires && !m_WasFiring);
        foreach (var (deed, _, button, _) in Deeds.OfHeroes)
        {
            // Attack is left out because the trigger has already decided it above.
            if (deed != Deed.Attack && !(inTown && deed == Deed.Swap) && PlayerDevices.HasFriendPressed(pad, button))
                presses = presses.With(deed);
        }

        if (pad.WasPressed(PadButton.LeftTrigger))
            presses = presses.With(Deed.Dash);
        m_WasFiring = fires;
        return new PlayerIntent
        {
            Move = pad.LeftStick.Length < MoveDeadZone ? Vector2.Zero : pad.LeftStick.Limited(1f),
            Aim = aims ? pad.RightStick.Normalized : Vector2.Zero,
            AimActive = aims,
            Fire = fires,
            Presses = presses,
        };
    }
}
