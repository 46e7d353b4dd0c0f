using Veyldrift.Localization;
using Veyldrift.Save;

namespace Veyldrift.UI;

/// <summary>
/// What the hub's panels share on top of <see cref="UIKit"/> and <see cref="CoreWidgets"/>. Their sounds and toasts are a
/// <see cref="Cue"/>, and their services come from <see cref="CoreRefs"/>.
/// </summary>
public static partial class HubUI
{
    /// <summary>How long a control swings after a punch.</summary>
    public const float PunchSeconds = 0.45f;

    private const int SecondsPerDay = 86400;

    /// <summary>The class that this device's player has chosen.</summary>
    public static string ClassId
    {
        get
        {
            string? selected = CoreRefs.Ask(
                CoreRefs.Progression, static progression => progression.SelectedClass, "IProgressionService.SelectedClass");
            if (string.IsNullOrEmpty(selected) && Profile.IsLoaded)
                selected = Profile.Data.SelectedClass;
            return string.IsNullOrEmpty(selected) ? SaveData.DefaultClass : selected;
        }
    }

    /// <summary>Refuses something, with a sound and a reason.</summary>
    public static void Error(string? text)
    {
        Cue.UiSound("sfx.ui_error");
        Cue.Tell(text, color: UITheme.Bad);
    }

    /// <summary>A span that has run out shows as zero.</summary>
    public static string Timer(TimeSpan span) => Loc.Duration(span < TimeSpan.Zero ? TimeSpan.Zero : span);

    public static TimeSpan UntilNextUtcDay() => TimeSpan.FromSeconds(SecondsPerDay - Profile.UtcNow % SecondsPerDay);
}
