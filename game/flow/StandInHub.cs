using Veyldrift.Contracts;

namespace Veyldrift.Flow;

/// <summary>
/// Leads from the hub straight on into a run, because nothing in the town can start one yet. It goes together with its row in the
/// service table.
/// </summary>
internal sealed class StandInHub : Component
{
    protected override void OnEnabled() => EventBus.Subscribe<GameStateChangedEvent>(OnStateChanged);

    protected override void OnDisabled() => EventBus.Unsubscribe<GameStateChangedEvent>(OnStateChanged);

    private static void OnStateChanged(GameStateChangedEvent change)
    {
        if (change.To != GameState.Hub || GameServices.Get<IGameFlow>() is not { } flow)
            return;

        if (GameServices.Get<IRunService>() is { HasSavedRun: true })
            flow.ContinueRun();
        else
            flow.StartRun(null);
    }
}
