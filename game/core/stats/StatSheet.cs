/*
 * Works out a hero's stats from base values and the modifiers of each source. Changes only mark
 * the cache as stale and raise Changed; the next Get recomputes all stats at once. Recompute
 * gathers the modifiers of each stat in a Totals, applies them to the base and clamps the result
 * by StatRules.
 */
namespace Veyldrift.Stats;

/// <summary>
/// A hero's stats: base values, and modifiers kept by whatever granted them (a text such as "class", a boon, an item), so
/// that each source can be replaced or taken away whole.
/// </summary>
public sealed class StatSheet
{
    /// <summary>
    /// Serves as the length of arrays indexed by StatType, so the enum's numbers have to run from 0
    /// without gaps.
    /// </summary>
    public static readonly int StatCount = Enum.GetValues<StatType>().Length;

    private readonly float[] m_Base = new float[StatCount];
    /// <summary>
    /// Holds final values, valid only while m_Dirty is false; read them through Get.
    /// </summary>
    private readonly float[] m_Cache = new float[StatCount];
    private readonly Dictionary<object, List<StatMod>> m_BySource = [];
    private bool m_Dirty = true;

    public StatSheet() => StatRules.ApplyDefaults(m_Base);

    /// <summary>Raised once by every call that changes bases or modifiers, even when no value ends up different.</summary>
    public event Action? Changed;

    public float Get(StatType stat)
    {
        if (m_Dirty)
            Recompute();
        return m_Cache[(int)stat];
    }

    public float GetBase(StatType stat) => m_Base[(int)stat];

    public void SetBase(StatType stat, float value)
    {
        m_Base[(int)stat] = value;
        MarkDirty();
    }

    /// <summary>
    /// Adds to what the source already has, so granting the same modifiers twice counts them twice.
    /// An empty list still registers the source and raises Changed.
    /// </summary>
    public void AddMods(object source, params IEnumerable<StatMod> mods)
    {
        ArgumentNullException.ThrowIfNull(source);
        if (!m_BySource.TryGetValue(source, out var list))
            m_BySource[source] = list = [];
        list.AddRange(mods);
        MarkDirty();
    }

    public void SetMods(object source, params IEnumerable<StatMod> mods)
    {
        ArgumentNullException.ThrowIfNull(source);
        // Dropping the old list first makes AddMods start a new one, and leaves the single Changed
        // to it.
        m_BySource.Remove(source);
        AddMods(source, mods);
    }

    public bool RemoveSource(object? source)
    {
        if (source is null || !m_BySource.Remove(source))
            return false;

        MarkDirty();
        return true;
    }

    /// <summary>Something keeps the stat at nothing, whatever is added to it.</summary>
    public bool IsForbidden(StatType stat) =>
        m_BySource.Values.Any(mods => mods.Exists(mod => mod.Stat == stat && mod is { Op: ModOp.PercentMult, Value: <= -1f }));

    /// <summary>
    /// True as well for a source that was added without modifiers.
    /// </summary>
    public bool HasSource(object? source) => source is not null && m_BySource.ContainsKey(source);

    /// <summary>Swaps this sheet's matching sources for copies of the other sheet's, as one change.</summary>
    public void ReplaceSources(StatSheet? from, Func<object, bool>? match)
    {
        if (match is null)
            return;

        // ToList settles which sources match before the dictionary is changed.
        foreach (var source in m_BySource.Keys.Where(match).ToList())
            m_BySource.Remove(source);
        if (from is not null && from != this)
        {
            // Each list is copied, so that a later AddMods on one sheet does not reach the other.
            foreach (var source in from.m_BySource.Keys.Where(match))
                m_BySource[source] = [.. from.m_BySource[source]];
        }

        MarkDirty();
    }

    public void ForEachSource(Action<object, IReadOnlyList<StatMod>>? visit)
    {
        foreach (var (source, mods) in m_BySource)
            visit?.Invoke(source, mods);
    }

    private void MarkDirty()
    {
        // Set before the event, so that a handler calling Get sees the new values.
        m_Dirty = true;
        Changed?.Invoke();
    }

    private void Recompute()
    {
        Span<Totals> totals = stackalloc Totals[StatCount];
        // Needed because zeroed memory would leave m_Factor at 0 and wipe out every stat; the
        // constructor sets it to 1.
        totals.Fill(new Totals());
        foreach (var mods in m_BySource.Values)
        {
            foreach (var mod in mods)
                totals[(int)mod.Stat].Take(mod);
        }

        for (int i = 0; i < StatCount; i++)
            m_Cache[i] = StatRules.Clamp((StatType)i, totals[i].ApplyTo((StatType)i, m_Base[i]));
        // Comes after the loop because it needs the final Luck, and is added on top of the clamped
        // MagicFind: 4 Luck give 0.2 more.
        m_Cache[(int)StatType.MagicFind] += StatRules.MagicFindPerLuck * m_Cache[(int)StatType.Luck];
        m_Dirty = false;
    }

    /// <summary>All modifiers of one stat.</summary>
    private struct Totals()
    {
        private float m_Flat;
        private float m_Percent;
        private float m_Factor = 1f;
        /// <summary>
        /// The negative flat and added values, also contained in the sums above, kept apart so that
        /// ApplyTo can cap the bonuses alone.
        /// </summary>
        private float m_Penalties;

        public void Take(StatMod mod)
        {
            switch (mod.Op)
            {
                case ModOp.Flat:
                    m_Flat += mod.Value;
                    m_Penalties += MathF.Min(0f, mod.Value);
                    break;
                case ModOp.PercentAdd:
                    m_Percent += mod.Value;
                    m_Penalties += MathF.Min(0f, mod.Value);
                    break;
                case ModOp.PercentMult:
                    m_Factor *= 1f + mod.Value;
                    break;
            }
        }

        public readonly float ApplyTo(StatType stat, float baseValue)
        {
            // A base of 4.9 with 0.5 flat, 0.1 added and 0.2 multiplied gives 5.4 × 1.1 × 1.2 =
            // 7.128.
            if (!StatRules.IsAdditivePercent(stat))
                return (baseValue + m_Flat) * (1f + m_Percent) * m_Factor;

            float sum = baseValue + m_Flat + m_Percent;
            float cap = StatRules.PositiveCap(stat);
            // Taking the penalties out of the sum leaves the base and bonuses, which the cap
            // limits. AreaSize with bonuses of 0.8 and a penalty of -0.2 has 0.8 cut to 0.5 and
            // ends at 0.3, not 0.6. Without a cap the limit is infinite and the sum stands.
            return (sum - m_Penalties > cap ? cap + m_Penalties : sum) * m_Factor;
        }
    }
}
