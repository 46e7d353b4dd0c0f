using Veyldrift.Data;

namespace Veyldrift.Contracts;

/// <summary>Plays bullet patterns: a telegraph, then the volleys.</summary>
public interface IPatternService
{
    /// <summary>Returns the run's handle, or 0 when nothing was started.</summary>
    int Run(BulletPatternDef? pattern, in PatternContext context);

    void StopAll(SceneObject? owner);

    /// <summary>Seconds from the start of the telegraph to the last volley.</summary>
    float Duration(BulletPatternDef? pattern);
}
