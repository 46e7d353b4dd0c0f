namespace Veyldrift.Data;

/// <summary>An enemy's weight class.</summary>
public enum EnemyTier
{
    Fodder = 0,
    Regular = 1,
    Heavy = 2,
    Elite = 3,
    MiniBoss = 4,
}
