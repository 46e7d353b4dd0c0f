namespace Veyldrift.Contracts;

/// <summary>The one owner of game time.</summary>
public interface ITimeService
{
    bool IsPaused { get; }

    /// <summary>The game stands still while any owner holds a pause. All who name no owner share one.</summary>
    void PushPause(object? owner);

    void PopPause(object? owner);

    void HitStop(float realSeconds);

    void SlowMo(float scale, float realSeconds);
}
