namespace Veyldrift.Dungeon;

/// <summary>One hazard that comes again and again in a fight, started by its <see cref="ArenaHazards"/>.</summary>
internal abstract class ArenaEvent
{
    /// <summary>It runs, and must neither be started again nor joined by another.</summary>
    public bool Busy { get; protected set; }

    protected ArenaHazards Arena { get; private set; } = null!;

    public void Bind(ArenaHazards arena) => Arena = arena;

    public virtual void OnFightStarted() { }

    /// <summary>Never called for phase 0, with which a boss starts.</summary>
    public virtual void OnPhase(int phase) { }

    public virtual void Start() { }

    /// <summary>Called in every frame of the fight, also between two runs.</summary>
    public virtual void Tick(float deltaTime) { }

    /// <summary>Ends it at once and takes away all that could still hurt.</summary>
    public virtual void Stop() => Busy = false;
}
