/*
 * Measures loudness over two spans: Level over 800 samples, a count that runs on across frame
 * borders, and the speech decision over each frame by itself. Its default value is the starting
 * state, silent and without speech.
 */
namespace Veyldrift.Engine;

/// <summary>Tells how loud a stream of speech frames is, and whether somebody speaks in it.</summary>
internal struct SpeechMeter
{
    private const int SamplesPerReading = SpeechFrame.Rate / 20;
    private const float RangeDecibels = 60f;
    private const float SpeechLevel = 0.35f;
    private const float SilenceLevel = 0.3f;
    private const int FramesToSpeech = 60 / SpeechFrame.Milliseconds;
    private const int FramesToSilence = 400 / SpeechFrame.Milliseconds;

    private double m_Energy;
    private int m_Counted;
    private int m_FramesAgainst;

    /// <summary>0 at -60 dB and below, 1 at full scale; renewed 20 times a second.</summary>
    public float Level { get; private set; }

    public bool IsSpeech { get; private set; }

    public void Hear(ReadOnlySpan<short> frame)
    {
        double frameEnergy = 0;
        foreach (short sample in frame)
        {
            frameEnergy += sample * sample;
            m_Energy += sample * sample;
            if (++m_Counted == SamplesPerReading)
                (Level, m_Energy, m_Counted) = (LevelOf(m_Energy / SamplesPerReading), 0, 0);
        }

        float level = LevelOf(frameEnergy / frame.Length);
        // Counts the frames in a row that contradict the present state; one that doesn't sets it
        // back to 0. Speech begins after 3 frames above 0.35 (-39 dB) and ends after 20 below 0.3
        // (-42 dB), so levels between the two change nothing.
        m_FramesAgainst = (IsSpeech ? level < SilenceLevel : level > SpeechLevel) ? m_FramesAgainst + 1 : 0;
        if (m_FramesAgainst == (IsSpeech ? FramesToSilence : FramesToSpeech))
            (IsSpeech, m_FramesAgainst) = (!IsSpeech, 0);
    }

    private static float LevelOf(double power)
    {
        // Pure silence gives minus infinity here, which the clamp turns into 0.
        double decibels = 20 * Math.Log10(Math.Sqrt(power) / ClipSamples.FullScale);
        return Maths.Clamp01((float)(decibels + RangeDecibels) / RangeDecibels);
    }
}
