namespace Veyldrift.Services;

/// <summary>Where the game reports what players do. No build of the game sends it anywhere.</summary>
public interface IAnalyticsService
{
    void Event(string name, IDictionary<string, object?> parameters);

    void SetUserProperty(string key, string value);
}
