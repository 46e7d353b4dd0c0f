namespace Veyldrift.Contracts;

/// <summary>Where a run stands with its rift. Saved by number: add at the end only.</summary>
public enum RiftStage
{
    Pending,
    Inside,
    Done,

    /// <summary>It was offered and not taken.</summary>
    Closed,
}
