/*
 * Passes each hook straight on to one static listener, while the engine is still inside the hook.
 * What the listener throws therefore leaves through the hook and meets the engine's own handling.
 */
namespace Veyldrift.Engine.Tests;

/// <summary>Tells the test of every hook as "object.hook", and then does what the test planted there.</summary>
internal class Probe : Component
{
    /// <summary>
    /// Shared by all probes, so there is one listener at a time. While it is null, hooks pass in
    /// silence, and a test that sets it has to clear it again.
    /// </summary>
    public static Action<Probe, string>? Heard { get; set; }

    protected override void OnCreated() => Tell("created");
    protected override void OnEnabled() => Tell("enabled");
    protected override void OnStart() => Tell("start");
    protected override void OnFixedTick(float step) => Tell("fixed");
    protected override void OnTick(float deltaTime) => Tell("tick");
    protected override void OnLateTick(float deltaTime) => Tell("late");
    protected override void OnDisabled() => Tell("disabled");
    protected override void OnDestroyed() => Tell("destroyed");
    protected override void OnParentChanged() => Tell("moved");
    protected override void OnQuitting() => Tell("quitting");

    private void Tell(string hook) => Heard?.Invoke(this, hook);
}
