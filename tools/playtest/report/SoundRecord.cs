using System.Globalization;
using System.Runtime.InteropServices;

namespace Veyldrift.Playtest;

/// <summary>Writes down all that is to be heard: the mix as plain samples, and which sound began where. "sound -- heard" reads both.</summary>
internal sealed class SoundRecord : IDisposable
{
    private readonly BinaryWriter m_Mix;
    private readonly StreamWriter m_Sounds;
    private short[] m_Samples = [];

    public SoundRecord(string folder)
    {
        Directory.CreateDirectory(folder);
        m_Mix = new BinaryWriter(File.Create(Path.Combine(folder, "mix.raw")));
        m_Sounds = new StreamWriter(Path.Combine(folder, "sounds.tsv"));
        SimulatedSound.Mixed += Write;
        SimulatedSound.Played += Write;
    }

    public void Dispose()
    {
        m_Mix.Dispose();
        m_Sounds.Dispose();
    }

    // Left and right as one.
    private void Write(ReadOnlySpan<float> samples)
    {
        Array.Resize(ref m_Samples, samples.Length / 2);
        for (int i = 0; i < m_Samples.Length; i++)
            m_Samples[i] = (short)((samples[2 * i] + samples[2 * i + 1]) / 2 * short.MaxValue);
        m_Mix.Write(MemoryMarshal.AsBytes<short>(m_Samples));
    }

    private void Write(SoundVoice voice, SoundClip clip)
    {
        long place = (long)(SoundSystem.Time * SoundSystem.Rate) + SimulatedSound.Delay;
        m_Sounds.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{place}\t{clip.Name}\t{voice.Volume:0.0000}"));
    }
}
