namespace Veyldrift.Contracts;

public record struct EnemySpawnOptions
{
    public bool Elite;

    /// <summary>An elite without one has it rolled.</summary>
    public EliteAffix Affix;

    /// <summary>0 or less means the run's own.</summary>
    public float HealthMultiplier;

    /// <inheritdoc cref="HealthMultiplier"/>
    public float DamageMultiplier;
    public bool PlaySpawnFx;
    public bool CountsForRoom;

    /// <summary>None means the world root.</summary>
    public SceneObject? Parent;
    public bool DropsLoot;
}
