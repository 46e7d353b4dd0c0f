namespace Forge.Art;

/// <summary>What lies round a hero's feet for a whole run, and shows how far it reaches: flat, calm and seen from above.</summary>
sealed class Wreaths : IArtwork
{
    static readonly Ramp
        bramble = new("140e0c 140e0c 3a2618 5a3c22 7c5430 a2763e 5c8c34 98c458"),
        fumes = new("0c1a08 16300e 24501a 387424 549c30 78c040 a0e05c d0ff94");

    public IEnumerable<Picture> Pictures =>
    [
        Flat("fx.wreath_thorns", () => Thorns(29)),
        Flat("fx.wreath_smoke", () => Fumes(35)),
    ];

    /// <summary>Two stems wind round each other, with thorns to both sides and a few leaves.</summary>
    static Canvas Thorns(int radius)
    {
        var wreath = new EffectFrame(2 * radius, 2 * radius);
        float way = radius - 5;
        for (int stem = 0; stem < 2; stem++)
        {
            float turn = MathF.PI * stem;
            wreath.Light((x, y) =>
            {
                float far = MathF.Sqrt(x * x + y * y), off = MathF.Abs(far - way - 1.9f * MathF.Sin(7 * MathF.Atan2(y, x) + turn));
                return off > 1.7f ? 0 : off > 0.9f ? 2 : -0.5f * x - 0.8f * y > 0.2f * far ? 5 : 4;
            });
        }

        for (int i = 0; i < 28; i++)
        {
            float angle = (i + 0.5f * Noise.Hash(i, 1)) * MathF.Tau / 28, from = way + 1.9f * MathF.Sin(7 * angle), to = from + (i % 2 == 0 ? 4.5f : -4.5f);
            var (x, y) = (MathF.Cos(angle), MathF.Sin(angle));
            bool isLeaf = i % 7 == 3;
            wreath.Spike(from * x, from * y, to * x + (isLeaf ? 2 * y : 0), to * y - (isLeaf ? 2 * x : 0), isLeaf ? 4 : 2, isLeaf ? 7 : 5, shade: 1);
        }
        return wreath.Paint(bramble);
    }

    /// <summary>Low puffs in a ring.</summary>
    static Canvas Fumes(int radius)
    {
        const int Puffs = 22;
        var wreath = new EffectFrame(2 * radius, 2 * radius);
        for (int i = 0; i < Puffs; i++)
        {
            float angle = (i + 0.4f * Noise.Hash(i, 1)) * MathF.Tau / Puffs, way = radius - 6 - 3 * Noise.Hash(i, 2);
            wreath.Puff(way * MathF.Cos(angle), way * MathF.Sin(angle), 2.6f + 2.4f * Noise.Hash(i, 3), 4);
        }
        return wreath.Tear(0.3f, 3, 5).Paint(fumes);
    }
}
