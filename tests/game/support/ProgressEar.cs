/*
 * Adds itself to ProgressTracker.Instance on construction, which must exist by then, and lists the
 * type and amount of each signal in order.
 */
using Veyldrift.Data;
using Veyldrift.Monetization;

namespace Veyldrift.Tests;

/// <summary>Hears what this game's missions and achievements hear.</summary>
public sealed class ProgressEar : IProgressSink
{
    public ProgressEar() => ProgressTracker.Instance!.AddSink(this);

    public List<(MissionType Type, long Amount)> Heard { get; } = [];

    public void OnProgress(in ProgressSignal signal) => Heard.Add((signal.Type, signal.Amount));
}
