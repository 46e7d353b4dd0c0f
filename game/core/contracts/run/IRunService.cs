using Veyldrift.Data;

namespace Veyldrift.Contracts;

/// <summary>One run, from its start to its results.</summary>
public interface IRunService
{
    /// <summary>The party's run, with what the host has in it. It stays after the run has ended: ask <see cref="InRun"/>.</summary>
    RunState? HostRun { get; }

    bool InRun { get; }

    bool HasSavedRun { get; }

    /// <summary>A copy of the saved run, only to be looked at.</summary>
    RunState? SavedRun { get; }

    /// <summary>1 outside a run.</summary>
    float EnemyHealthMultiplier { get; }

    /// <summary>1 outside a run.</summary>
    float EnemyDamageMultiplier { get; }

    /// <summary>The level of the gear that drops here.</summary>
    int ItemLevel { get; }

    Rng LootRng { get; }

    /// <summary>The run's rift may open on this floor.</summary>
    bool RiftDue { get; }

    bool InRift { get; }

    bool RiftEnterable { get; }

    BiomeDef? RiftBiome { get; }

    WayQuestion AskedOfHost { get; }

    void StartRun(RunConfig? config);

    void ContinueSavedRun();

    /// <param name="showsResults">Or whoever asked leads on to another place.</param>
    void AbandonRun(bool showsResults = true);

    /// <summary>The floor's exit was used.</summary>
    void AdvanceFloor();

    void OnPlayerDied(string? killerName);

    void FinishRun(bool won);

    /// <summary>An online guest has left with half of its gold, which it must not get again if this floor is begun anew.</summary>
    void NoteGoldTaken(string device);

    /// <summary>The rift's portal stands.</summary>
    void NotifyRiftOpened();

    /// <summary>Asks whoever acts whether the party shall enter the rift.</summary>
    void RequestEnterRift();

    /// <summary>For whoever has been asked already.</summary>
    void EnterRift();
}
