namespace Veyldrift.Contracts;

/// <summary>
/// What a hero is offered first of things that stand at about the same place. Elsewhere the nearest is offered, so that a step is
/// enough to reach any of them.
/// </summary>
public static class UsePriority
{
    public const int Portal    = 10;
    public const int Weapon    = 10;
    public const int Potion    = 9;
    public const int Chest     = 8;
    public const int Captive   = 8;
    public const int Treasure  = 8;
    public const int Ware      = 7;
    public const int Trial     = 6;
    public const int Scroll    = 6;
    public const int Altar     = 5;
    public const int Townsfolk = 3;
    public const int Statue    = 2;
    public const int Lectern   = 2;
    public const int Keeper    = 1;
    public const int Hearth    = 0;
}
