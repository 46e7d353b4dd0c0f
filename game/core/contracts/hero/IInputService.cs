namespace Veyldrift.Contracts;

/// <summary>Merges all devices into one intent a frame. The presses are the on-screen buttons', and count in the next intent.</summary>
public interface IInputService
{
    PlayerIntent Intent { get; }

    /// <summary>Switched off, the intent is neutral.</summary>
    bool Enabled { get; set; }

    StickVisualState LeftStick { get; }

    StickVisualState RightStick { get; }

    void PressDash();

    void PressSkill();

    void PressSwap();

    void PressFlask();

    void PressPotion();

    void PressInteract();

    void PressPause();

    /// <summary>Ignores this frame's interact press: the pad's button for it also closes menus.</summary>
    void SwallowInteract();

    void SetAttackButtonHeld(bool held);
}
