using Veyldrift.Contracts;
using Veyldrift.Flow;
using Veyldrift.Save;

namespace Veyldrift.Gallery;

internal static class MenuScreens
{
    [Screen("title", GameState.Title)]
    private static void Title(VeteranGame game) { }

    /// <summary>With --language ja, on a computer without a Japanese font, it has both notices.</summary>
    [Screen("title-notices", GameState.Title)]
    private static void TitleWithNotices(VeteranGame game)
    {
        // A save that is still being written would get in between.
        Profile.SaveNow();
        var settings = Profile.Data.Settings;
        foreach (string name in new[] { "profile.vds", "profile.bak" })
            DataFolder.Write(name, "not a profile");
        Profile.Load();
        Profile.Data.Settings = settings;
        Profile.SaveNow();
        SettingsApplier.ApplyAll();
        game.UI.ShowTitle(onStart: null);
    }

    [Screen("pause", GameState.Run, Act = "resume")]
    private static void Pause(VeteranGame game) => game.Flow.SetPaused(true);

    [Screen("pause-town", GameState.Hub, Act = "resume")]
    private static void PauseInTown(VeteranGame game) => game.Flow.SetPaused(true);

    [Screen("loading", GameState.Run)]
    private static void Loading(VeteranGame game) => game.UI.ShowLoading(true);
}
