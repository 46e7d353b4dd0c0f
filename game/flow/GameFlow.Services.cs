using Veyldrift.Contracts;

namespace Veyldrift.Flow;

// Any other service may be missing or broken, and none of them may stop the flow. Nothing is cached, since services can be replaced.
public sealed partial class GameFlow
{
    private const float MusicFadeSeconds = 1f;

    private static IUIService? UI => GameServices.Get<IUIService>();

    private static IAudioService? Audio => GameServices.Get<IAudioService>();

    private static IInputService? InputSvc => GameServices.Get<IInputService>();

    private static ITimeService? TimeSvc => GameServices.Get<ITimeService>();

    /// <summary>True when the call came back. With <paramref name="missedFor"/>, a missing service is warned about.</summary>
    private static bool Call<T>(Action<T> call, string context, string? missedFor = null) where T : class
    {
        if (GameServices.Get<T>() is { } service)
            return FlowLog.Safe(() => call(service), context);

        if (missedFor is not null)
            FlowLog.Missing<T>(missedFor);
        return false;
    }

    /// <summary>A missing or failing interface answers no.</summary>
    private static bool AskUI(Func<IUIService, bool> question, string context)
    {
        bool answer = false;
        Call<IUIService>(ui => answer = question(ui), context);
        return answer;
    }

    private static void PlayMusic(string key) =>
        Call<IAudioService>(audio => audio.PlayMusic(key, MusicFadeSeconds), "IAudioService.PlayMusic", missedFor: "music");

    private static void SetHubLighting(string? missedFor = null) =>
        Call<IFxService>(fx => fx.SetHubLighting(), "IFxService.SetHubLighting", missedFor);

    private static void DespawnHero() => Call<IPlayerFactory>(factory => factory.Despawn(), "IPlayerFactory.Despawn");

    private static void ShowHud(bool show = true, string? missedFor = null) =>
        Call<IUIService>(ui => ui.ShowHud(show), "show hud", missedFor);

    private static void HideHud() => Call<IUIService>(ui => ui.ShowHud(false), "hide hud");

    private static void HidePause() => Call<IUIService>(ui => ui.ShowPause(false), "hide pause");

    private static void ClosePanels() => Call<IUIService>(ui => ui.CloseAllPanels(), "close panels");
}
