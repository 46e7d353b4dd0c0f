namespace Veyldrift.Engine.Synthesis;

/// <summary>Small repeatable chance: the same seed gives the same throws.</summary>
internal struct Dice(uint seed)
{
    private uint m_State = Mix(seed + 0x9E3779B9);

    public static uint Mix(uint bits)
    {
        bits = (bits ^ bits >> 16) * 0x85EBCA6B;
        bits = (bits ^ bits >> 13) * 0xC2B2AE35;
        return bits ^ bits >> 16;
    }

    public static uint Seed(uint first, uint second) => Mix(Mix(first) + second * 0x9E3779B9 + 1);

    public uint NextSeed() => m_State = Mix(m_State + 0x9E3779B9);

    /// <summary>0 to 1.</summary>
    public float Next() => (NextSeed() >> 8) * (1f / (1 << 24));

    /// <summary>A value from 0 to 1 that wanders smoothly and meets a new throw at every whole place.</summary>
    public static float Wander(uint seed, float place)
    {
        uint cell = (uint)place;
        float part = place - cell;
        part *= part * (3 - 2 * part);
        float from = new Dice(seed + cell).Next(), to = new Dice(seed + cell + 1).Next();
        return from + (to - from) * part;
    }

    /// <summary>-1 to 1.</summary>
    public float Swing() => Next() * 2 - 1;
}
