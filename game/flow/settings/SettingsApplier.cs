using Veyldrift.Contracts;
using Veyldrift.Localization;
using Veyldrift.Save;
using Veyldrift.UI;

namespace Veyldrift.Flow;

/// <summary>Turns the profile's settings into the state of the device and the services.</summary>
public static partial class SettingsApplier
{
    private const int PhoneHighFrameRate = 60;
    private const int PhoneLowFrameRate = 30;

    private static Language? s_AppliedLanguage;

    public static SettingsSave SafeSettings() => Profile.Data.Settings ??= new SettingsSave();

    /// <summary>Applies what needs no service, and so can run before the first is installed.</summary>
    public static void ApplyCore()
    {
        var settings = SafeSettings();
        if (GamePlatform.IsDesktop)
            ApplyDesktopDisplay(settings);
        else
            (Pacing.VerticalSync, Pacing.TargetFrameRate) = (false, settings.HighFps ? PhoneHighFrameRate : PhoneLowFrameRate);

        QualityTier.Current = settings.Quality;
        ApplyLanguage((Language)settings.Language);
        TextScaler.SetScale(settings.TextScale > 0f ? settings.TextScale : 1f);
    }

    public static void ApplyAll()
    {
        ApplyCore();
        var settings = SafeSettings();
        if (GameServices.Get<IAudioService>() is { } audio)
            FlowLog.Safe(() => ApplyVolumes(audio, settings), "apply audio volumes");
        if (FlowRuntime.Camera.Exists())
            FlowRuntime.Camera.SetPostProcessing(QualityTier.PostProcessing);
        if (FlowRuntime.Overlay.Exists())
            FlowRuntime.Overlay.Fps.SetVisibleBySetting(settings.ShowFps);
    }

    internal static void ResetStatics()
    {
        s_AppliedLanguage = null;
        s_Requested = null;
        s_PendingSince = null;
        s_LastUnfocused = double.NegativeInfinity;
    }

    /// <summary>Setting a language makes every text reload, so a slider that is dragged must not set it again and again.</summary>
    private static void ApplyLanguage(Language chosen)
    {
        var language = Enum.IsDefined(chosen) ? chosen : Loc.DetectDeviceLanguage();
        bool isInForce = language == Loc.Current || LanguageFonts.Notice is not null;
        if (language == s_AppliedLanguage && isInForce)
            return;

        s_AppliedLanguage = language;
        LanguageFonts.Apply(language);
    }

    private static void ApplyVolumes(IAudioService audio, SettingsSave settings)
    {
        audio.MusicVolume = Maths.Clamp01(settings.MusicVolume);
        audio.SfxVolume = Maths.Clamp01(settings.SfxVolume);
    }
}
