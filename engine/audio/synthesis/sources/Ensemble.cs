namespace Veyldrift.Engine.Synthesis;

/// <summary>
/// Many players or singers on one note. Each overtone is not a line but a narrow hill in the spectrum, with random
/// phases; turned into sound once, that gives three seconds of ensemble which repeat without a seam.
/// </summary>
internal sealed class Ensemble(Layer layer, EnsembleTables tables) : Source
{
    private const int TableNotes = 2;   // one table serves two semitones
    private const int Wrap = EnsembleTables.Size - 1;

    private float[] m_Table = [];
    private float m_TableStep;
    private double m_Position;

    public override void Start(float step, float strength, uint seed)
    {
        int note = (int)MathF.Round(12 * MathF.Log2(step * Block.Rate / 440) / TableNotes) * TableNotes;
        // A whole number of periods fits the table, so every overtone meets its place in the spectrum exactly.
        float periods = MathF.Round(440 * MathF.Pow(2, note / 12f) / Block.Rate * EnsembleTables.Size);
        m_TableStep = MathF.Max(1, periods) / EnsembleTables.Size;
        m_Table = tables.For(layer, note, m_TableStep);
        m_Position = new Dice(seed).Next() * EnsembleTables.Size;
    }

    public override void Fill(Span<float> block, float from, float to)
    {
        float speed = from / m_TableStep, bend = (to - from) / m_TableStep / (2 * Block.Size);
        int start = (int)m_Position;
        float part = (float)(m_Position - start);
        for (int i = 0; i < block.Length; i++)
        {
            float at = part + i * (speed + i * bend);
            int whole = (int)at;
            float low = m_Table[(start + whole) & Wrap], high = m_Table[(start + whole + 1) & Wrap];
            block[i] = low + (high - low) * (at - whole);
        }
        m_Position = (m_Position + Block.Size * (speed + Block.Size * bend)) % EnsembleTables.Size;
    }
}
