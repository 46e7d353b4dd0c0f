namespace Veyldrift.Contracts;

/// <summary>The game's top-level states. Every change runs behind a fade; of the requests made during one, the newest wins.</summary>
public interface IGameFlow
{
    GameState State { get; }

    /// <summary>Paused from the menu, as opposed to by any other owner of a pause.</summary>
    bool Paused { get; }

    /// <summary>The parent of the hub and of every floor.</summary>
    SceneObject WorldRoot { get; }

    void GoToTitle();

    void GoToHub();

    void StartRun(RunConfig? config);

    void ContinueRun();

    void ShowResults(RunResult? result);

    void SetPaused(bool paused);

    /// <summary>Does the work behind a black screen, and waits for the hero before it fades back in.</summary>
    void FadeTransition(Action? work, Action? onDone = null);
}
