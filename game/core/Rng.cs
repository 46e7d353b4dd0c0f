namespace Veyldrift.Core;

/// <summary>
/// The game's seeded generator, xorshift128+. Floors are rebuilt from their seeds, so how many draws each call takes is
/// as fixed as what it returns.
/// </summary>
public sealed class Rng
{
    private const ulong GoldenIncrement = 0x9E3779B97F4A7C15;
    private const ulong SeedOffset = 0x632BE59BD9B4E019;
    private const int FloatBits = 24;

    private ulong m_S0;
    private ulong m_S1;

    public Rng(int seed)
    {
        Seed = seed;
        ulong state = (uint)seed * GoldenIncrement + SeedOffset;
        m_S0 = SplitMix(ref state);
        m_S1 = SplitMix(ref state);
        if (m_S0 == 0 && m_S1 == 0)
            m_S1 = 1;
    }

    /// <summary>For rolls that need not repeat; it differs from launch to launch unless the game was started with a seed.</summary>
    public static Rng Shared { get; private set; } = new(Environment.TickCount);

    public int Seed { get; }

    public ulong NextULong()
    {
        ulong mixed = m_S0 ^ (m_S0 << 23);
        m_S0 = m_S1;
        m_S1 = mixed ^ m_S0 ^ (mixed >> 17) ^ (m_S0 >> 26);
        return m_S1 + m_S0;
    }

    /// <summary>From 0 up to, but never, 1.</summary>
    public float Value() => (NextULong() >> (64 - FloatBits)) * (1f / (1 << FloatBits));

    /// <summary>An empty range gives <paramref name="min"/> and draws nothing.</summary>
    public int Range(int min, int maxExclusive) => min >= maxExclusive ? min : min + (int)(NextULong() % (uint)(maxExclusive - min));

    public float Range(float min, float max) => (max - min) * Value() + min;

    public bool Chance(float probability) => Value() < probability;

    public Vector2 InsideUnitCircle()
    {
        var (sin, cos) = MathF.SinCos(Value() * MathF.PI * 2f);
        float radius = MathF.Sqrt(Value());
        return new(cos * radius, sin * radius);
    }

    /// <summary>An empty list gives the default value and draws nothing.</summary>
    public T? Pick<T>(IReadOnlyList<T> list) => list.Count == 0 ? default : list[Range(0, list.Count)];

    /// <summary>Negative weights count as 0. When nothing has weight, the first element is taken without a draw.</summary>
    public T? PickWeighted<T>(IReadOnlyList<T> list, Func<T, float> weight)
    {
        float total = 0f;
        for (int i = 0; i < list.Count; i++)
            total += MathF.Max(0f, weight(list[i]));
        if (total <= 0f)
            return list.Count == 0 ? default : list[0];

        float target = total * Value();
        for (int i = 0; i < list.Count; i++)
        {
            target -= MathF.Max(0f, weight(list[i]));
            if (target <= 0f)
                return list[i];
        }

        return list[^1];
    }

    public void Shuffle<T>(IList<T> list)
    {
        for (int i = list.Count - 1; i > 0; i--)
        {
            int other = Range(0, i + 1);
            (list[i], list[other]) = (list[other], list[i]);
        }
    }

    internal static void ResetStatics() => Shared = new Rng(SharedRandom.Range(int.MinValue, int.MaxValue));

    private static ulong SplitMix(ref ulong state)
    {
        ulong mixed = state += GoldenIncrement;
        mixed = (mixed ^ (mixed >> 30)) * 0xBF58476D1CE4E5B9;
        mixed = (mixed ^ (mixed >> 27)) * 0x94D049BB133111EB;
        return mixed ^ (mixed >> 31);
    }
}
