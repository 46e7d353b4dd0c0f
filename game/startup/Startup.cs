using Veyldrift.Localization;

namespace Veyldrift.Core;

/// <summary>Everything that runs before the first frame, stage by stage.</summary>
public static partial class Startup
{
    public static StartStages Stages { get; } = new()
    {
        First = [ErrorLog.Boot, HeadStart.Begin],
        Resets = FindResets(),
        Boot = [DevConsole.Boot, LanguageFonts.Start, GameRoot.AutoCreate],
    };

    /// <summary>Every static method named <c>ResetStatics</c>. The compiler writes the list (see <c>ResetListGenerator</c>).</summary>
    private static partial Action[] FindResets();
}
