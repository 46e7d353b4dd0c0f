/*
 * Builds one 256 by 256 texture that packs four noise fields into its colour channels. Build sums
 * gradient noise for clouds and banks, derives the relief from the half-finished clouds, and bends
 * scattered cells by further noise for the billows. Fields are flat arrays in row order, which At
 * reads with wrap-around. Each passes through Normalize before it becomes a channel.
 */
using Veyldrift.Gfx;

namespace Veyldrift.Dungeon;

/// <summary>The noise that mist is made of. Every field in it is seamless by its making.</summary>
public static class FogArt
{
    private const int Side = 256;
    private const int Billows = 6;

    private static readonly Vector2 s_TowardLight = new(-0.6f, 0.8f);
    private static readonly Drawn<Texture> s_Texture = new(Build);

    /// <summary>Red holds the clouds, green their relief lit from the upper left, blue broad banks, alpha small billows.</summary>
    public static Texture Texture => s_Texture.Value;

    /// <summary>Stretches the field in place to 0..1, cutting off its lowest and highest hundredth.</summary>
    internal static float[] Normalize(float[] field)
    {
        // Sorts a copy, since the field's order is its layout. For 65536 values, low is entry 655
        // and high entry 64880, so a few extremes cannot flatten the contrast. An empty field
        // throws.
        float[] sorted = [.. field];
        Array.Sort(sorted);
        float low = sorted[sorted.Length / 100], high = sorted[^(1 + sorted.Length / 100)];
        foreach (ref float value in field.AsSpan())
            value = Maths.InverseLerp(low, high, value);
        return field;
    }

    private static Texture Build()
    {
        var clouds = new float[Side * Side];
        float[] relief = [];
        for (int octave = 0; octave < 5; octave++)
        {
            // Cells double from 4 to 64 while the amplitude falls from 1 to about 0.07. The clouds
            // must stay raw until the loop ends, since normalizing them in between would change
            // the weights of the octaves.
            AddOctave(clouds, cells: 4 << octave, seed: 40503 + 81 * octave, amplitude: MathF.Pow(0.52f, octave));

            // The finer octaves would turn the lit and shaded sides into speckle.
            if (octave == 1)
                relief = Normalize(Relief(clouds));
        }

        Normalize(clouds);
        var banks = Normalize(TwoOctaves(cells: 2, seed: 32586, fineSeed: 32637, fineAmplitude: 0.45f));
        var billows = Normalize(BillowField(bend: Normalize(TwoOctaves(cells: 12, seed: 7467, fineSeed: 7490, fineAmplitude: 0.5f))));
        return new PixelCanvas(Side, Side)
            .Fill((x, y) => new Color(At(clouds, x, y), At(relief, x, y), At(banks, x, y), At(billows, x, y)))
            .ToTexture("fog_noise", TextureFilter.Bilinear, TextureWrap.Repeat);
    }

    /// <summary>
    /// The mask wraps only because Side is a power of two: -1 becomes 255 and 256 becomes 0, which
    /// lets callers read past the edges.
    /// </summary>
    private static float At(float[] field, int x, int y) => field[(y & (Side - 1)) * Side + (x & (Side - 1))];

    private static float[] FieldOf(Func<int, int, float> valueAt)
    {
        var field = new float[Side * Side];
        for (int i = 0; i < field.Length; i++)
            field[i] = valueAt(i % Side, i / Side);
        return field;
    }

    private static float Hash(int x, int y, int seed)
    {
        uint hash = (uint)x * 0x8DA6B343 ^ (uint)y * 0xD8163841 ^ (uint)seed * 0xCB1AB31F;
        hash = (hash ^ (hash >> 13)) * 0x5BD1E995;
        // At most 2^24 - 1 over 2^24, so 1 never comes out, unlike in ProceduralArt.Hash.
        return ((hash & 0xFFFFFF) ^ (hash >> 15)) / (float)(1 << 24);
    }

    private static float[] TwoOctaves(int cells, int seed, int fineSeed, float fineAmplitude)
    {
        var field = new float[Side * Side];
        AddOctave(field, cells, seed, amplitude: 1f);
        AddOctave(field, 2 * cells, fineSeed, fineAmplitude);
        return field;
    }

    /// <summary>Gradient noise on a lattice that repeats with the field.</summary>
    private static void AddOctave(float[] field, int cells, int seed, float amplitude)
    {
        var gradients = new Vector2[cells * cells];
        for (int i = 0; i < gradients.Length; i++)
            gradients[i] = Vector2.FromAngle(360f * Hash(i % cells, i / cells, seed));

        // One table serves columns and rows, as the field is square. The loops below go row by
        // row, which keeps index in step with the layout that At expects.
        var places = Array.ConvertAll([.. Enumerable.Range(0, Side)], (int pixel) => LatticePlace.Of(pixel, cells));
        int index = 0;
        foreach (var y in places)
        {
            foreach (var x in places)
            {
                float below = Across(x, y.Cell * cells, y.Offset), above = Across(x, y.NextCell * cells, y.Offset - 1f);
                field[index++] += amplitude * Maths.LerpUnclamped(below, above, y.Blend);
            }
        }

        float Across(LatticePlace x, int rowStart, float offsetY)
        {
            Vector2 left = gradients[rowStart + x.Cell], right = gradients[rowStart + x.NextCell];
            return Maths.LerpUnclamped(left.X * x.Offset + left.Y * offsetY, right.X * (x.Offset - 1f) + right.Y * offsetY, x.Blend);
        }
    }

    /// <summary>
    /// Differences between the neighbours on both sides give the slope; the minus sign makes ground
    /// that falls toward the light positive, and so bright.
    /// </summary>
    private static float[] Relief(float[] height) => FieldOf((x, y) =>
        -Vector2.Dot(s_TowardLight, new Vector2(At(height, x + 1, y) - At(height, x - 1, y), At(height, x, y + 1) - At(height, x, y - 1))));

    /// <summary>Round cells, bright in the middle, bent out of shape and roughened by another field.</summary>
    private static float[] BillowField(float[] bend)
    {
        const int Seed = 45237;
        var cells = new ScatteredCells(Billows, (x, y) =>
            Vector2.One * 0.05f + 0.9f * new Vector2(Hash(x, y, Seed), Hash(x, y, Seed ^ 0x5A5A)));
        var distances = Normalize(FieldOf((x, y) =>
        {
            // Reads the second component 51 and 85 pixels away, as the same value twice would bend
            // only along the diagonal. A normalized bend shifts the lookup by up to 0.45 of a cell
            // each way.
            var shift = new Vector2(At(bend, x, y), At(bend, x + 51, y + 85)) - Vector2.Half;
            return cells.DistancesFrom(new Vector2(x + 0.5f, y + 0.5f) * Billows / Side + 0.9f * shift).First;
        }));
        return FieldOf((x, y) => 0.7f * (1f - At(distances, x, y)) + 0.3f * At(bend, x, y));
    }

    /// <summary>Where the middle of a pixel lies between two lattice lines.</summary>
    private readonly record struct LatticePlace(int Cell, int NextCell, float Offset, float Blend)
    {
        public static LatticePlace Of(int pixel, int cells)
        {
            // Pixel 255 with 4 cells lies at 3.99: cell 3, whose next cell is 0, and this wrap
            // makes the noise repeat. The blend curve is flat at 0 and 1, so no creases show along
            // lattice lines.
            float place = cells * (pixel + 0.5f) / Side, offset = place % 1f;
            return new((int)place, ((int)place + 1) % cells, offset, offset * offset * offset * (offset * (6f * offset - 15f) + 10f));
        }
    }
}
