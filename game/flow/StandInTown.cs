using Veyldrift.Contracts;

namespace Veyldrift.Flow;

/// <summary>Until the town stands, whoever enters it is sent on into a run. It goes together with its row in the service table.</summary>
internal sealed class StandInTown : Component
{
    protected override void OnCreated() => EventBus.Subscribe<GameStateChangedEvent>(OnStateChanged);

    protected override void OnDestroyed() => EventBus.Unsubscribe<GameStateChangedEvent>(OnStateChanged);

    private static void OnStateChanged(GameStateChangedEvent change)
    {
        if (change.To != GameState.Hub)
            return;

        if (GameServices.Get<IRunService>() is { HasSavedRun: true })
            FlowRuntime.Flow!.ContinueRun();
        else
            FlowRuntime.Flow!.StartRun(null);
    }
}
