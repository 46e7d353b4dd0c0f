namespace Veyldrift.Playtest;

/// <summary>What a player does with one press.</summary>
internal enum Deed { Dash, Skill, Swap, Flask, Potion, Interact, Bag, Map, Back, Confirm }
