/*
 * Tells the guest where the host's game stands: its state, why it is paused and that a floor has
 * started. Each cue is at most one byte long, and none may get lost.
 */
using Veyldrift.Contracts;

namespace Veyldrift.Net;

/// <summary>The host's game has gone on to another state, and with it to another world.</summary>
public readonly record struct GameStateCue(GameState State) : ICue<GameStateCue>
{
    public static PresentationKind Kind => PresentationKind.GameState;

    public void Write(NetWriter body) => body.Byte((byte)State);

    public static GameStateCue Read(NetReader body) => new((GameState)body.Byte());
}

public readonly record struct HostPausedCue(HostPause Pause) : ICue<HostPausedCue>
{
    public static PresentationKind Kind => PresentationKind.HostPaused;

    public void Write(NetWriter body) => body.Byte((byte)Pause);

    /// <summary>
    /// Gate is passed as the highest number to accept, so a reason added after it in HostPause has
    /// to take its place here.
    /// </summary>
    public static HostPausedCue Read(NetReader body) => new((HostPause)body.Choice((int)HostPause.Gate));
}

public readonly record struct FloorStartedCue : ICue<FloorStartedCue>
{
    public static PresentationKind Kind => PresentationKind.FloorStarted;

    /// <summary>
    /// The kind alone is the message, so nothing is written and Read takes nothing.
    /// </summary>
    public void Write(NetWriter body) { }

    public static FloorStartedCue Read(NetReader body) => default;
}
