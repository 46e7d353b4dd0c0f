using Veyldrift.Contracts;
using Veyldrift.Data;

namespace Veyldrift.Abilities;

/// <summary>
/// Makes every keyed effect, and ends those whose hero has vanished. The compiler lists the classes with an <see cref="EffectAttribute"/>.
/// </summary>
internal sealed partial class EffectRegistry : IEffectRegistry, ITickable
{
    private const float SweepSeconds = 1f;

    private static readonly Guard s_Guard = new("Abilities");

    private readonly Dictionary<string, Func<EffectBase>> m_Factories = FindEffects();
    private readonly List<EffectBase> m_Live = new(32);
    private Interval m_Sweep = new(SweepSeconds);

    public EffectRegistry()
    {
        if (!App.IsDevelopment)
            return;

        foreach (string key in EffectKeys.Effects.Except(Keys))
            Log.Error($"[Abilities] Effect key '{key}' has no implementation.");
    }

    public IReadOnlyCollection<string> Keys => m_Factories.Keys;

    public bool Has(string? effectKey) => m_Factories.ContainsKey(effectKey ?? "");

    public IDisposable Activate(string? effectKey, IPlayer? player, int stacks = 1)
    {
        if (string.IsNullOrEmpty(effectKey))
            return NullEffect.Instance;

        if (!m_Factories.TryGetValue(effectKey, out var create))
        {
            s_Guard.WarnOnce($"Unknown effect key '{effectKey}'.");
            return NullEffect.Instance;
        }

        if (!player.Exists())
            return NullEffect.Instance;

        EffectBase? effect = null;
        try
        {
            effect = create();
            effect.Activate(effectKey, player, stacks);
        }
        catch (Exception exception)
        {
            Log.Error($"[Abilities] Effect '{effectKey}' failed to activate: {exception}");
            effect?.Dispose();
        }

        if (effect is null or { IsDisposed: true })
            return NullEffect.Instance;

        m_Live.Add(effect);
        AbilityRunner.Add(this);
        return effect;
    }

    void ITickable.Tick(float deltaTime)
    {
        if (!m_Sweep.Tick(Clock.RealDeltaTime))
            return;

        for (int index = m_Live.Count - 1; index >= 0; index--)
        {
            var effect = m_Live[index];
            if (effect.OwnerGone)
                effect.Dispose();
            if (effect.IsDisposed)
                m_Live.RemoveAt(index);
        }
    }

    private static partial Dictionary<string, Func<EffectBase>> FindEffects();

    private sealed class NullEffect : IDisposable
    {
        public static readonly NullEffect Instance = new();

        public void Dispose() { }
    }
}
