using Veyldrift.Contracts;
using Veyldrift.Save;

namespace Veyldrift.Meta;

/// <summary>How loot and progression reach the running game. Whatever is missing reads as none.</summary>
public static class MetaRefs
{
    public static IRunService? RunService => GameServices.Get<IRunService>();

    public static IProgressionService? Progression => GameServices.Get<IProgressionService>();

    /// <summary>None between runs.</summary>
    public static RunState? Run => RunService is { InRun: true } service ? service.Current : null;

    public static IPlayer? Player => PlayerRef.Current.OrNone();

    /// <summary>The class of the run, else of the hero, else the selected one.</summary>
    public static string? CurrentClassId =>
        Named(Run?.Config.ClassId)
        ?? Named(Player.OrNone()?.ClassId)
        ?? Named(Progression?.SelectedClass)
        ?? Profile.Data.SelectedClass;

    private static string? Named(string? id) => string.IsNullOrEmpty(id) ? null : id;
}
