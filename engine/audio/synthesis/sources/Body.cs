/*
 * Keeps a fixed table of struck bodies, looked up by name, each with a ringing time and a list of
 * partials. The table is built once and shared, and a body offers no way to change it. Within each
 * body the partials stand in order of rising ratio, from 6 of them in the bar, wood and bone to 15
 * in the bell. Close pairs are deliberate detail and should not be merged: ratios 1 and 1.0026 at
 * 440 Hz lie about 1.1 Hz apart, which is heard as one slow swell a second.
 */
namespace Veyldrift.Engine.Synthesis;

/// <summary>
/// How a struck thing rings: its partial tones as pitch ratio, loudness and ringing time, each relative to the first.
/// Two partials close together beat slowly, as in cast metal.
/// </summary>
/// <param name="ring">Seconds it rings by itself.</param>
internal sealed class Body(float ring, params (float Ratio, float Gain, float Time)[] partials)
{
    /// <summary>Bodies by the name a recipe uses.</summary>
    public static IReadOnlyDictionary<string, Body> All { get; } = new Dictionary<string, Body>
    {
        ["bell"] = new(5,
            (0.5f, 0.5f, 1), (0.5013f, 0.3f, 0.9f), (1, 0.8f, 0.6f), (1.0026f, 0.5f, 0.55f), (1.183f, 0.7f, 0.5f),
            (1.506f, 0.25f, 0.35f), (2, 0.9f, 0.36f), (2.005f, 0.5f, 0.33f), (2.514f, 0.3f, 0.2f), (2.662f, 0.25f, 0.2f),
            (3.011f, 0.35f, 0.18f), (4.166f, 0.3f, 0.12f), (5.43f, 0.2f, 0.08f), (6.79f, 0.15f, 0.06f), (8.21f, 0.1f, 0.05f)),
        ["bar"] = new(1.5f,
            (1, 1, 1), (1.0015f, 0.2f, 0.9f), (2.756f, 0.45f, 0.35f), (5.404f, 0.35f, 0.18f), (8.933f, 0.2f, 0.09f),
            (13.34f, 0.12f, 0.05f)),
        ["bowl"] = new(4,
            (1, 1, 1), (1.004f, 0.35f, 0.95f), (2.78f, 0.6f, 0.55f), (2.789f, 0.25f, 0.5f), (5.18f, 0.35f, 0.3f), (5.21f, 0.25f, 0.3f),
            (8.16f, 0.18f, 0.16f), (11.6f, 0.1f, 0.1f)),
        ["glass"] = new(0.8f,
            (1, 1, 1), (1.004f, 0.2f, 0.9f), (2.32f, 0.7f, 0.6f), (4.25f, 0.55f, 0.4f), (6.63f, 0.4f, 0.28f), (9.38f, 0.3f, 0.2f),
            (12.6f, 0.2f, 0.14f)),
        ["disc"] = new(0.25f,
            (1, 0.8f, 1), (1.73f, 0.7f, 0.8f), (2.33f, 0.9f, 0.7f), (3.91f, 0.8f, 0.55f), (4.11f, 0.7f, 0.5f), (6.30f, 0.6f, 0.38f),
            (6.71f, 0.5f, 0.35f), (8.95f, 0.35f, 0.25f)),
        ["plate"] = new(0.5f,
            (1, 1, 1), (1.52f, 0.8f, 0.85f), (1.94f, 0.9f, 0.8f), (2.61f, 0.8f, 0.7f), (3.07f, 0.8f, 0.6f), (3.82f, 0.7f, 0.5f),
            (4.43f, 0.7f, 0.45f), (5.36f, 0.6f, 0.36f), (6.29f, 0.5f, 0.3f), (7.58f, 0.45f, 0.24f), (9.17f, 0.35f, 0.18f),
            (11.3f, 0.25f, 0.14f)),
        ["gong"] = new(4,
            (1, 1, 1), (1.003f, 0.8f, 0.95f), (1.47f, 0.7f, 0.9f), (1.478f, 0.5f, 0.9f), (2.09f, 0.8f, 0.8f), (2.33f, 0.6f, 0.75f),
            (2.56f, 0.6f, 0.7f), (2.93f, 0.6f, 0.6f), (3.41f, 0.5f, 0.5f), (3.97f, 0.5f, 0.42f), (4.71f, 0.4f, 0.35f),
            (5.63f, 0.35f, 0.28f), (6.87f, 0.25f, 0.2f)),
        ["wood"] = new(0.09f,
            (1, 1, 1), (2.57f, 0.6f, 0.6f), (4.38f, 0.45f, 0.42f), (6.21f, 0.35f, 0.3f), (8.14f, 0.25f, 0.22f), (10.6f, 0.15f, 0.16f)),
        ["bone"] = new(0.07f,
            (1, 1, 1), (1.87f, 0.7f, 0.8f), (3.14f, 0.6f, 0.6f), (4.62f, 0.5f, 0.45f), (6.81f, 0.35f, 0.3f), (9.27f, 0.2f, 0.2f)),
        ["stone"] = new(0.08f,
            (1, 1, 1), (1.41f, 0.8f, 0.9f), (1.93f, 0.8f, 0.75f), (2.61f, 0.6f, 0.6f), (3.34f, 0.5f, 0.5f), (4.13f, 0.4f, 0.4f),
            (5.24f, 0.3f, 0.3f), (6.73f, 0.2f, 0.22f)),
        ["skin"] = new(0.6f,
            (1, 1, 1), (1.594f, 0.6f, 0.55f), (2.136f, 0.5f, 0.42f), (2.296f, 0.35f, 0.4f), (2.653f, 0.35f, 0.32f),
            (2.918f, 0.25f, 0.28f), (3.156f, 0.25f, 0.25f), (3.60f, 0.2f, 0.2f), (4.06f, 0.15f, 0.16f)),
    };

    /// <summary>
    /// The measure for the times of the partials, which are shares and not seconds: in the bell,
    /// with a ring of 5, a time of 0.36 stands for 1.8 s.
    /// </summary>
    public float Ring => ring;

    /// <summary>
    /// A view of the body's own array, not a copy, so reading it allocates nothing and callers
    /// cannot write to the shared table. The bell's list begins an octave below ratio 1, so its
    /// first partial is not the one at the note's pitch.
    /// </summary>
    public ReadOnlySpan<(float Ratio, float Gain, float Time)> Partials => partials;
}
