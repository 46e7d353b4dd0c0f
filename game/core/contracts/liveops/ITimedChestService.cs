using System.Diagnostics.CodeAnalysis;
using Veyldrift.Data;

namespace Veyldrift.Contracts;

/// <summary>A free chest every few hours.</summary>
public interface ITimedChestService
{
    bool FreeChestReady { get; }

    /// <summary>Zero only when the chest is ready.</summary>
    TimeSpan FreeChestIn { get; }

    bool OpenFreeChest([NotNullWhen(true)] out List<RewardDef>? rewards);
}
