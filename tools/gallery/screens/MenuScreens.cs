using Veyldrift.Contracts;

namespace Veyldrift.Gallery;

internal static class MenuScreens
{
    [Screen("title", GameState.Title)]
    private static void Title(VeteranGame game) { }

    [Screen("pause", GameState.Run)]
    private static void Pause(VeteranGame game) => game.Flow.SetPaused(true);

    [Screen("pause-town", GameState.Hub)]
    private static void PauseInTown(VeteranGame game) => game.Flow.SetPaused(true);

    [Screen("loading", GameState.Run)]
    private static void Loading(VeteranGame game) => game.UI.ShowLoading(true);
}
