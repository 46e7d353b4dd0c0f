using Veyldrift.Contracts;
using Veyldrift.Data;

namespace Veyldrift.Run;

/// <summary>Owns a run from its start to its results.</summary>
public sealed partial class RunService : Component, IRunService
{
    public RunState? Current => null;
    public bool InRun => false;
    public bool HasSavedRun => false;
    public float EnemyHealthMultiplier => 1f;
    public float EnemyDamageMultiplier => 1f;
    public int ItemLevel => 1;
    public Rng LootRng => Rng.Shared;
    public bool RiftDue => false;
    public bool InRift => false;
    public bool RiftEnterable => false;
    public BiomeDef? RiftBiome => null;
    public RunState? HostRun => null;
    public RunPhase Phase => RunPhase.Idle;
    public RunResult? LastResult => null;
    public Rng FloorRng => Rng.Shared;
    public static void RevertSmithLevels() { }
    public void StartRun(RunConfig? config) { }
    public void ContinueSavedRun() { }
    public void AbandonRun() { }
    public void AdvanceFloor() { }
    public void OnPlayerDied(string? killerName) { }
    public void FinishRun(bool won) { }
    public void NotifyRiftOpened() { }
    public void RequestEnterRift() { }
    public void CompleteAct() { }
    public void ChooseNextBiome(string? biomeId) { }
}
