using Veyldrift.Localization;
using Veyldrift.Services;

namespace Veyldrift.UI;

/// <summary>The player's account with the store, as a panel shows it and signs in to it.</summary>
/// <param name="onChanged">Brings the panel up to date when a sign-in begins or ends.</param>
internal sealed class HubAccount(Action onChanged)
{
    public static bool IsOffered => Platform is not null;

    public static bool IsSignedIn => CoreRefs.Ask(Platform, static platform => platform.IsSignedIn, "IPlatformService.IsSignedIn");

    public bool IsSigningIn { get; private set; }

    private static IPlatformService? Platform => GameServices.Get<IPlatformService>();

    /// <summary>The player's name with the store, or why there is none.</summary>
    public static string Describe()
    {
        if (!IsOffered)
            return Loc.T("ui.hub.platform.unavailable");
        if (!IsSignedIn)
            return Loc.T("ui.hub.ach.signed_out");

        string? name = CoreRefs.Ask(Platform, static platform => platform.PlayerName, "IPlatformService.PlayerName");
        return string.IsNullOrEmpty(name) ? Loc.T("ui.hub.ach.signed_in") : RichText.Escape(name);
    }

    /// <summary>A panel that opens again lets the player try again, whatever became of the last sign-in.</summary>
    public void Forget() => IsSigningIn = false;

    public void SignIn() => WhenSignedIn(static _ => Cue.Toast(Loc.T("ui.hub.ach.signed_in"), color: UITheme.Good));

    public void ShowAchievements() => WhenSignedIn(static platform => platform.ShowAchievementsUI());

    /// <param name="key">None shows the list of all boards.</param>
    public void ShowBoard(string? key) => WhenSignedIn(platform => platform.ShowLeaderboardUI(key));

    /// <summary>Signs in first where that is needed. A second press meanwhile does nothing.</summary>
    private void WhenSignedIn(Action<IPlatformService> action)
    {
        if (Platform is not { } platform)
        {
            HubUI.Error(Loc.T("ui.hub.platform.unavailable"));
            return;
        }

        if (IsSignedIn)
        {
            action(platform);
            return;
        }

        if (IsSigningIn)
            return;

        IsSigningIn = true;
        if (!UIService.Safe(() => platform.SignIn(silent: false, OnAnswered), "IPlatformService.SignIn"))
            IsSigningIn = false;
        onChanged();

        void OnAnswered(bool succeeded)
        {
            IsSigningIn = false;
            if (succeeded)
                action(platform);
            else
                HubUI.Error(Loc.T("ui.hub.platform.sign_in_failed"));
            onChanged();
        }
    }
}
