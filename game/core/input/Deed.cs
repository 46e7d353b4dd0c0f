namespace Veyldrift.Contracts;

/// <summary>What a player asks for with one press; <see cref="Deeds"/> says by which.</summary>
public enum Deed
{
    Dash, Skill, Swap, Flask, Potion, Interact, Attack,
    Pause, Bag, Map,
    Confirm, Back, TabLeft, TabRight,
}
