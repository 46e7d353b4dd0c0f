namespace Veyldrift.UI;

/// <summary>
/// Marks a list whose buttons are pressed one after another, such as rewards to claim: when one has gone out, a gamepad's focus goes on to the
/// first that is left.
/// </summary>
public sealed class UIPadSeries : Component;
