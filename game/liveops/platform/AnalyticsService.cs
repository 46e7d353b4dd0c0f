/*
 * Writes facts and user properties to the log as single lines, and does nothing outside
 * development builds.
 */
using System.Text;
using Veyldrift.Services;

namespace Veyldrift.Monetization;

/// <summary>Shows developers in the log what the game would report. It goes nowhere else.</summary>
public sealed class AnalyticsService : IAnalyticsService
{
    /// <summary>
    /// Shared by all calls of Event, which must therefore clear it first and not run twice at once.
    /// </summary>
    private readonly StringBuilder m_Line = new(128);

    public void Event(string name, IDictionary<string, object?> parameters)
    {
        if (!App.IsDevelopment || name.Length == 0)
            return;

        // A level-up to 5 ends in "level=5"; a null value leaves nothing after the equals sign.
        m_Line.Clear().Append("[Analytics] ").Append(name);
        foreach (var (key, value) in parameters)
            m_Line.Append(' ').Append(key).Append('=').Append(value);
        Log.Info(m_Line.ToString());
    }

    public void SetUserProperty(string key, string value)
    {
        if (App.IsDevelopment)
            Log.Info($"[Analytics] user.{key} = {value}");
    }
}
