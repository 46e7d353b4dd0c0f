/*
 * Collects the interleaved samples that SimulatedSound hands out while a test steps, and splits
 * them into Left and Right. Index 0 of either is the start of the audio clock, so tests compare by
 * index what they hear with what they expect. The static helpers make signals and voices for that.
 */
using System.Runtime.InteropServices;

namespace Veyldrift.Engine.Tests;

/// <summary>A test that keeps all that is mixed, by the sample of the audio clock.</summary>
public abstract class ListeningTest : HostedTest
{
    protected const int Rate = SoundSystem.Rate;

    /// <summary>What rounding to 16 bits may change.</summary>
    protected const float Grain = 1f / short.MaxValue;

    private readonly List<float> m_Mixed = [];

    protected ListeningTest(HostOptions? options = null) : base(options) => SimulatedSound.Mixed += samples => m_Mixed.AddRange(samples);

    protected float[] Left => Channel(0);

    protected float[] Right => Channel(1);

    protected static float[] Sine(float hertz, int count, float size = 0.5f, int rate = Rate) =>
        [.. Enumerable.Range(0, count).Select(i => size * (float)Math.Sin(Math.Tau * hertz * i / rate))];

    protected static SoundClip Steady(float level, float seconds = 2f) =>
        new("steady", [.. Enumerable.Repeat(level, (int)(seconds * Rate))], Rate);

    protected static SoundVoice VoiceFor(SoundClip? clip)
    {
        var voice = new SceneObject("Voice").Add<SoundVoice>();
        voice.Clip = clip;
        return voice;
    }

    /// <summary>
    /// Needs at least two samples, since Max throws when there is no pair.
    /// </summary>
    protected static float LargestJump(float[] samples) => samples.Zip(samples.Skip(1), (from, to) => MathF.Abs(to - from)).Max();

    protected void Pass(double seconds) => Step(1, seconds);

    private float[] Channel(int channel)
    {
        // The delay counts pairs of left and right, so twice as many floats are dropped. Whoever
        // reads Left or Right gets a new array, best kept in a local.
        var mixed = CollectionsMarshal.AsSpan(m_Mixed)[(2 * SimulatedSound.Delay)..];
        var samples = new float[mixed.Length / 2];
        for (int i = 0; i < samples.Length; i++)
            samples[i] = mixed[2 * i + channel];
        return samples;
    }
}
