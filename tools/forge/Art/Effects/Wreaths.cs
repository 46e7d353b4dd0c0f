namespace Forge.Art;

/// <summary>What lies round a hero's feet for a whole run, and shows how far it reaches: flat, calm and seen from above.</summary>
sealed class Wreaths : IArtwork
{
    static readonly Ramp
        bramble = new("140e0c 140e0c 3a2618 5a3c22 7c5430 a2763e 5c8c34 98c458"),
        fumes = new("182010 2c3c20 466434 68904a 90bc5c b4d87c d0ec9c ecffc4");

    public IEnumerable<Picture> Pictures =>
    [
        Flat("fx.wreath_thorns", () => Thorns(29)),
        Effect("fx.wreath_smoke", 70, 70, 10, 8, fumes, Fumes, loops: true),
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

    /// <summary>A low haze that drifts round and never lies still. Whole waves in a round and in a loop let it close.</summary>
    static void Fumes(EffectFrame wreath, float time) => wreath.Light((x, y) =>
    {
        float far = MathF.Sqrt(x * x + y * y), angle = MathF.Atan2(y, x), turn = MathF.Tau * time;
        float haze = MathF.Sin(5 * angle + turn + 0.3f * far) + 0.8f * MathF.Sin(9 * angle - turn - 0.5f * far)
            + 0.7f * MathF.Sin(14 * angle + 2 * turn + 0.8f * far);
        float off = (far - 28) / (far > 28 ? 5.5f : 9), thick = haze + 1.1f - 2.6f * off * off;
        return far > 35 || thick < 0 ? 0 : thick < 0.5f ? 2 : thick < 1.5f ? 3 : 4;
    });
}
