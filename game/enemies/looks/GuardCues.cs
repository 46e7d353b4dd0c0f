namespace Veyldrift.Enemies;

/// <summary>What is seen and heard when a guard breaks.</summary>
public static class GuardCues
{
    public static void PlayBreak(Vector2 center, Vector2 textPosition, float size, bool miniBoss) { }
}
