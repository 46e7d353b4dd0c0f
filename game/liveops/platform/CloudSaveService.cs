using System.Globalization;
using Veyldrift.Contracts;
using Veyldrift.Localization;
using Veyldrift.Save;
using Veyldrift.UI;

namespace Veyldrift.Monetization;

/// <summary>
/// Keeps a copy of the profile in the account's cloud slot. The first sign-in of a session looks there first; a copy that is further
/// ahead is the player's to choose, and nothing is uploaded before that.
/// </summary>
public sealed class CloudSaveService
{
    private const float UsualInterval = MonetizationConfig.CloudSaveMinIntervalSeconds;

    private static readonly Guard s_Guard = new("Monetization");

    private readonly PlatformGateway m_Platform;
    private double m_LastUpload = double.NegativeInfinity;
    private double m_RetryLoadAt = double.PositiveInfinity;

    /// <summary>The account has not answered the last request yet.</summary>
    private bool m_Busy;

    private bool m_LoadStarted;
    private bool m_CloudChecked;
    private bool m_UploadQueued;

    // The copy that waits for the player's choice, and whether that has not been asked yet.
    private SaveData? m_PendingCloud;
    private bool m_PromptPending;

    public CloudSaveService(PlatformGateway platform)
    {
        m_Platform = platform;
        platform.SignedIn += OnSignedIn;
        EventBus.Subscribe<RunEndedEvent>(_ => Upload(UsualInterval));
        EventBus.Subscribe<GameStateChangedEvent>(OnGameStateChanged);
        EventBus.Subscribe<SettingsChangedEvent>(_ => OnSettingsChanged());
    }

    private static bool Enabled => Profile.IsLoaded && Profile.Data.Settings.CloudSave;

    internal void Tick()
    {
        if (m_Busy || RunRef.InRun || !Enabled)
            return;

        if (!m_CloudChecked && Clock.PreciseRealTime >= m_RetryLoadAt && m_Platform.IsSignedIn)
        {
            m_RetryLoadAt = double.PositiveInfinity;
            OnSignedIn();
        }
        else if (m_UploadQueued)
        {
            Upload(UsualInterval);
        }
    }

    internal void OnAppPause(bool paused)
    {
        if (paused)
            Upload(MonetizationConfig.CloudSaveOnPauseMinIntervalSeconds);
    }

    private static int HighestLevel(SaveData data) => data.Classes.Values.Append(null).Max(hero => Math.Max(1, hero?.Level ?? 1));

    private void OnSignedIn()
    {
        if (!Enabled || m_LoadStarted)
            return;

        m_Busy = true;
        m_LoadStarted = true;
        m_Platform.LoadFromCloud((loaded, bytes) => MonetizationRuntime.Post(() => OnCloudLoaded(loaded, bytes)));
    }

    private void OnCloudLoaded(bool loaded, byte[]? bytes)
    {
        m_Busy = false;
        if (!loaded)
        {
            if (App.IsDevelopment)
                Log.Info("[Monetization] Cloud load failed; keeping local, retrying later.");
            m_LoadStarted = false;
            m_RetryLoadAt = Clock.PreciseRealTime + UsualInterval;
            return;
        }

        m_CloudChecked = true;
        var cloud = bytes is { Length: > 0 } ? Profile.ParseCloud(bytes) : null;
        if (cloud is null || !IsAhead(cloud))
        {
            Upload(minInterval: 0f);
            return;
        }

        m_PendingCloud = cloud;
        m_PromptPending = true;
        TryPrompt();
    }

    /// <summary>An older copy of this very profile is behind, whatever its score: some progress can be spent.</summary>
    private static bool IsAhead(SaveData cloud)
    {
        var local = Profile.Data;
        bool isOlder = cloud.PlayerId == local.PlayerId && cloud.LastSavedUtc <= local.LastSavedUtc;
        return !isOlder && Profile.ProgressScore(cloud) > Profile.ProgressScore(local);
    }

    /// <summary>The question waits until no run is going on.</summary>
    private void TryPrompt()
    {
        if (!m_PromptPending || m_PendingCloud is not { } cloud || RunRef.InRun)
            return;

        m_PromptPending = false;
        if (GameServices.Get<IUIService>() is not { } ui)
        {
            KeepLocal();
            return;
        }

        var savedAt = DateTimeOffset.FromUnixTimeSeconds(Math.Max(0, cloud.LastSavedUtc)).ToLocalTime();
        string body = Loc.T(
            "ui.monetization.cloud.body", savedAt.ToString("g", Loc.Culture), HighestLevel(cloud), HighestLevel(Profile.Data));
        bool isAsked = s_Guard.Safe(
            () => ui.ShowConfirm(
                Loc.T("ui.monetization.cloud.title"), body, Loc.T("ui.monetization.cloud.confirm"), onConfirm: () => TakeCloud(cloud), onCancel: KeepLocal),
            "the question for the cloud copy");

        // An open question holds back every upload.
        if (!isAsked)
            KeepLocal();
    }

    private void KeepLocal()
    {
        m_PendingCloud = null;
        Mz.Toast(Loc.T("msg.monetization.cloud_kept_local"), "ui.icon_check");
        Upload(minInterval: 0f);
    }

    private void TakeCloud(SaveData cloud)
    {
        m_PendingCloud = null;
        Profile.ReplaceWith(cloud);
        Mz.Toast(Loc.T("msg.monetization.cloud_loaded"), "ui.icon_check", UITheme.Good);

        // The town shows the heroes, the pet and the visitors of the profile.
        if (GameServices.Get<IGameFlow>() is { State: GameState.Hub } flow)
            flow.GoToHub();
    }

    /// <summary>Waits for its moment if the last one was too recent, or while something is still open.</summary>
    private void Upload(float minInterval)
    {
        if (!Enabled || !m_CloudChecked || !m_Platform.IsSignedIn)
            return;

        m_UploadQueued = m_Busy || m_PendingCloud is not null || Clock.PreciseRealTime - m_LastUpload < minInterval;
        if (m_UploadQueued)
            return;

        Profile.SaveNow();
        m_LastUpload = Clock.PreciseRealTime;
        m_Busy = true;
        string description = string.Create(CultureInfo.InvariantCulture, $"Veyldrift — {Clock.UtcNow:yyyy-MM-dd HH:mm} UTC");
        m_Platform.SaveToCloud(Profile.ExportForCloud(), description, stored => MonetizationRuntime.Post(() => OnUploaded(stored)));
    }

    private void OnUploaded(bool stored)
    {
        m_Busy = false;
        if (stored)
            return;

        if (App.IsDevelopment)
            Log.Info("[Monetization] Cloud upload failed (will retry later).");
        m_UploadQueued = true;
    }

    private void OnGameStateChanged(GameStateChangedEvent change)
    {
        if (change.To is not (GameState.Title or GameState.Hub))
            return;

        TryPrompt();
        if (m_UploadQueued)
            Upload(UsualInterval);
    }

    private void OnSettingsChanged()
    {
        if (!Enabled || !m_Platform.IsSignedIn)
            return;

        if (m_CloudChecked)
            m_UploadQueued = true;
        else
            OnSignedIn();
    }
}
