namespace Veyldrift.Player;

/// <summary>The presses of a frame, on any device.</summary>
[Flags]
public enum Presses
{
    None = 0,
    Dash = 1,
    Skill = 2,
    Swap = 4,
    Flask = 8,
    Potion = 16,
    Interact = 32,
    Pause = 64,
    Bag = 128,
    Map = 256,
}
