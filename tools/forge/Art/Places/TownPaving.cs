namespace Forge.Art;

/// <summary>What is laid over the town's cobbles: the round place about the hearth, and the flagstones of its ways.</summary>
sealed class TownPaving : IArtwork
{
    const int Width = 174, Height = 126;
    const float Flatness = 0.72f;                                                // the place is seen from above and a little from the south
    const float RingWidth = 9.5f, Rings = 9;
    const int Kerb = 8, Inlay = 5;

    static readonly Ramp
        flags = new("342c30 4c4242 685a56 7e6e66 918076 a29084 b2a092 cebea8"),
        embers = new("2c1c22 4a2a2c 6e3a32 8a4a3a a05c44 b46e50 c88462 e0a884");

    public IEnumerable<Picture> Pictures =>
    [
        Flat("prop.town_place", Place),
        .. Enumerable.Range(1, 5).Select(n => Flat($"prop.town_flags_{n}", () => Flags(n))),
    ];

    /// <summary>Rings of stones about the fire, a band of red ones among them, and a kerb that has lost some of its own.</summary>
    static Canvas Place()
    {
        var canvas = new Canvas(Width, Height);
        for (int y = 0; y < Height; y++)
            for (int x = 0; x < Width; x++)
            {
                float dx = x + 0.5f - Width / 2f, dy = (y + 0.5f - Height / 2f) / Flatness, distance = MathF.Sqrt(dx * dx + dy * dy);
                int ring = (int)(distance / RingWidth);
                if (ring >= Rings) continue;

                // Each ring has its own number of stones, and begins elsewhere.
                int stones = Math.Max(5, (int)(2 * MathF.PI * (ring + 0.5f) * 0.72f));
                float turn = (MathF.Atan2(dy, dx) / (2 * MathF.PI) + 1 + 0.37f * ring) % 1 * stones, within = turn - MathF.Floor(turn);
                int stone = (int)turn;
                float inward = distance - ring * RingWidth, aside = Math.Min(within, 1 - within) * 2 * MathF.PI * (ring + 0.5f) * RingWidth / stones;
                if (ring == Kerb && Noise.Hash(stone, ring, 7) < 0.22f) continue;

                float tone = Noise.Hash(stone, ring, 3);
                int body = tone < 0.2f ? 3 : tone > 0.82f ? 5 : 4;
                bool isJoint = inward < 1.1f || aside < 0.75f, isLit = dy < 0 ? inward > RingWidth - 2.2f : inward < 2.3f;
                int step = isJoint ? 1 : isLit ? body + 1 : body;
                if (!isJoint && Noise.Hash(x / 2, y, 5) < 0.05f) step--;
                canvas[x, y] = (ring == Inlay ? embers : flags)[step];
            }
        return canvas;
    }

    /// <summary>One to three flagstones that do not touch the cell's border, so that the cobbles show all around them.</summary>
    static Canvas Flags(int number)
    {
        (float X, float Y, float RX, float RY)[] stones = number switch
        {
            1 => [(7.6f, 7.6f, 7.3f, 6.6f)],
            2 => [(4.6f, 5.2f, 4.3f, 4.6f), (11.6f, 9.2f, 3.9f, 5.4f)],
            3 => [(7.8f, 4f, 7f, 3.6f), (5f, 11.8f, 4.6f, 3.4f), (12.6f, 11.6f, 2.8f, 3.2f)],
            4 => [(5.8f, 8f, 5.4f, 6.4f), (13.4f, 5.4f, 2f, 3.2f)],
            _ => [(9.4f, 9.6f, 5.2f, 4.4f)],
        };
        var canvas = new Canvas(16, 16);
        foreach (var (i, (left, top, rx, ry)) in stones.Index())
        {
            float tone = Noise.Hash(i, number, 11);
            int body = tone < 0.35f ? 3 : 4;
            for (int y = 0; y < 16; y++)
                for (int x = 0; x < 16; x++)
                {
                    // Between a circle and a box, as feet and wheels leave it.
                    float u = MathF.Abs(x + 0.5f - left) / rx, v = MathF.Abs(y + 0.5f - top) / ry, edge = MathF.Pow(u, 5) + MathF.Pow(v, 5);
                    if (edge > 1) continue;
                    bool isUpper = y + 0.5f < top, isRim = MathF.Pow(u * rx / (rx - 1), 5) + MathF.Pow(v * ry / (ry - 1), 5) > 1;
                    canvas[x, y] = flags[isRim ? isUpper ? body + 1 : 1 : Noise.Hash(x / 3, y, number) < 0.08f ? body - 1 : body];
                }
        }
        return canvas;
    }
}
