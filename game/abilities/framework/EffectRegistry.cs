/*
 * Turns an effect key into a running EffectBase and hands back a handle that ends the effect when
 * disposed. The table of keys is shared, while each registry lists the effects it has started
 * itself. Activate makes an effect, starts it, lists it and puts the registry on the
 * AbilityRunner, whose ticks drive a sweep that ends effects without a hero and drops those that
 * have ended. A request that cannot be met yields a shared handle that does nothing, so callers
 * need no null check.
 */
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

    /// <summary>
    /// ToDictionary throws on a duplicate key, so two classes that share one would keep this type
    /// from initialising.
    /// </summary>
    private static readonly Dictionary<string, Registered<EffectAttribute, EffectBase>> s_Effects =
        FindAll().ToDictionary(static it => it.Says.Key);

    private readonly List<EffectBase> m_Live = new(32);
    private Interval m_Sweep = new(SweepSeconds);

    public EffectRegistry()
    {
        if (!App.IsDevelopment)
            return;

        foreach (string key in EffectKeys.Asked.Except(Keys))
            Log.Error($"[Abilities] Effect key '{key}' has no implementation.");
    }

    public IReadOnlyCollection<string> Keys => s_Effects.Keys;

    /// <inheritdoc cref="EffectAttribute.Predicted"/>
    public static bool IsPredicted(string? effectKey) => s_Effects.TryGetValue(effectKey ?? "", out var effect) && effect.Says.Predicted;

    public bool Has(string? effectKey) => s_Effects.ContainsKey(effectKey ?? "");

    public IDisposable Activate(string? effectKey, IPlayer? player, int stacks = 1)
    {
        if (string.IsNullOrEmpty(effectKey))
            return NullEffect.Instance;

        if (!s_Effects.TryGetValue(effectKey, out var registered))
        {
            s_Guard.WarnOnce($"Unknown effect key '{effectKey}'.");
            return NullEffect.Instance;
        }

        if (!player.Exists())
            return NullEffect.Instance;

        EffectBase? effect = null;
        try
        {
            effect = registered.Make();
            effect.Activate(effectKey, player, stacks);
        }
        catch (Exception exception)
        {
            Log.Error($"[Abilities] Effect '{effectKey}' failed to activate: {exception}");
            // Hooks attached before the exception are already on the effect's cleanup list, so
            // this undoes a half-finished activation.
            effect?.Dispose();
        }

        if (effect is null or { IsDisposed: true })
            return NullEffect.Instance;

        m_Live.Add(effect);
        AbilityRunner.Add(this);
        return effect;
    }

    // In real time, so that heroes who vanish during a pause are swept away as well.
    void ITickable.Tick(float deltaTime)
    {
        if (!m_Sweep.Tick(Clock.RealDeltaTime))
            return;

        // Backwards, since RemoveAt moves the later items down.
        for (int index = m_Live.Count - 1; index >= 0; index--)
        {
            var effect = m_Live[index];
            if (effect.OwnerGone)
                effect.Dispose();
            // Also true for an effect that its holder has disposed since the last sweep, as
            // Dispose does not touch this list.
            if (effect.IsDisposed)
                m_Live.RemoveAt(index);
        }
    }

    private static partial Registered<EffectAttribute, EffectBase>[] FindAll();

    private sealed class NullEffect : IDisposable
    {
        public static readonly NullEffect Instance = new();

        public void Dispose() { }
    }
}
