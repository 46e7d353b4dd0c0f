namespace Veyldrift.Contracts;

/// <summary>Merges all devices into one intent a frame. The presses are the on-screen buttons', and count in the next intent.</summary>
public interface IInputService
{
    /// <summary>While the world has not got the input, only the presses for the pause menu, the bag and the map are in it.</summary>
    PlayerIntent Intent { get; }

    StickVisualState LeftStick { get; }

    StickVisualState RightStick { get; }

    void PressDash();

    void PressSkill();

    void PressSwap();

    void PressFlask();

    void PressPotion();

    void PressInteract();

    void PressPause();

    void SetAttackButtonHeld(bool held);
}
