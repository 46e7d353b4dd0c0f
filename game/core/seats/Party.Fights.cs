namespace Veyldrift.Contracts;

// What two heroes are to a fight.
public static partial class Party
{
    private const float PairEnemyHealth = 1.6f;
    private const float PairBossHealth = 1.7f;
    private const float PairWaveCount = 1.2f;

    public static int Size => IsPair ? 2 : 1;

    public static float EnemyHealthFactor => IsPair ? PairEnemyHealth : 1f;

    public static float BossHealthFactor => IsPair ? PairBossHealth : 1f;

    public static float WaveCountFactor => IsPair ? PairWaveCount : 1f;

    /// <summary>The nearer of the living heroes; a tie goes to the host.</summary>
    public static IPlayer? Nearest(Vector2 from)
    {
        IPlayer? own = Own.LivingHero, friend = Friend.LivingHero;
        if (!friend.Exists())
            return own;
        if (!own.Exists())
            return friend;
        return (own.Position - from).LengthSquared <= (friend.Position - from).LengthSquared ? own : friend;
    }
}
