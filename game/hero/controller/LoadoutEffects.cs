using Veyldrift.Contracts;

namespace Veyldrift.Player;

/// <summary>The lasting effects of a hero's build: its passive, keystones, set bonuses and unique items.</summary>
internal sealed class LoadoutEffects(IPlayer hero) : IDisposable
{
    private static readonly HashSet<string> s_Unknown = [];

    private readonly Dictionary<string, (IDisposable Handle, int Stacks)> m_Active = [];

    /// <summary>A key that is named twice is wanted with two stacks. An effect that stays as it is keeps running undisturbed.</summary>
    public void Sync(IEffectRegistry registry, IEnumerable<string> wantedKeys)
    {
        var wanted = wantedKeys.Where(static key => key.Length > 0).CountBy(static key => key).ToList();
        foreach (var (key, (_, stacks)) in m_Active.ToList())
        {
            if (!wanted.Contains(new(key, stacks)))
                End(key);
        }

        foreach (var (key, stacks) in wanted)
        {
            if (!m_Active.ContainsKey(key))
                Begin(registry, key, stacks);
        }
    }

    public void Dispose()
    {
        foreach (string key in m_Active.Keys.ToList())
            End(key);
    }

    internal static void ResetStatics() => s_Unknown.Clear();

    private void Begin(IEffectRegistry registry, string key, int stacks)
    {
        try
        {
            if (registry.Has(key))
                m_Active[key] = (registry.Activate(key, hero, stacks), stacks);
            else if (s_Unknown.Add(key))
                Log.Warning($"[Player] Loadout effect '{key}' is not registered in IEffectRegistry.");
        }
        catch (Exception exception)
        {
            Log.Error($"[Player] Effect '{key}' failed to activate: {exception}");
        }
    }

    private void End(string key)
    {
        m_Active.Remove(key, out var effect);
        try
        {
            effect.Handle.Dispose();
        }
        catch (Exception exception)
        {
            Log.Exception(exception);
        }
    }
}
