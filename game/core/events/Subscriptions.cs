namespace Veyldrift.Core;

/// <summary>What one owner listens to on the bus: it calls <see cref="Listen"/> when enabled and <see cref="Clear"/> when disabled.</summary>
public sealed class Subscriptions
{
    private readonly List<(Delegate Handler, Action<Delegate> End)> m_Heard = [];

    public void Listen<T>(Action<T> handler) where T : struct
    {
        EventBus.Subscribe(handler);
        m_Heard.Add((handler, static heard => EventBus.Unsubscribe((Action<T>)heard)));
    }

    /// <summary>For what is heard elsewhere than on the bus: how to stop listening.</summary>
    public void AtEnd(Action stop) => m_Heard.Add((stop, static heard => ((Action)heard)()));

    public void Clear()
    {
        foreach (var (handler, end) in m_Heard)
            end(handler);
        m_Heard.Clear();
    }
}
