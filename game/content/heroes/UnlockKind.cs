namespace Veyldrift.Data;

/// <summary>How a hero class is unlocked.</summary>
public enum UnlockKind
{
    Free = 0,
    Gold = 1,
    Gems = 2,
    HeroLevel = 3,
    Achievement = 4,
    Secret = 5,
}
