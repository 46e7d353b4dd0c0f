/*
 * Writes a clip as an uncompressed WAV file: a header of 44 bytes, then the samples.
 */
using System.Text;

namespace Veyldrift.SoundTool;

internal static class WavFile
{
    /// <summary>Writes 16-bit samples; one array is mono, two are left and right.</summary>
    public static void Write(string path, float[][] channels)
    {
        // Every channel must be at least as long as the first, which sets the number of frames.
        int frames = channels[0].Length, bytes = frames * channels.Length * 2;
        using var writer = new BinaryWriter(File.Create(path), Encoding.ASCII);
        writer.Write("RIFF"u8);
        // The size of all that follows this field: 36 more bytes of header and the samples, so
        // 1000 stereo frames give 4036.
        writer.Write(36 + bytes);
        writer.Write("WAVEfmt "u8);
        writer.Write(16);
        writer.Write((short)1);
        // The casts matter, since the type decides how many bytes are written.
        writer.Write((short)channels.Length);
        writer.Write(Block.Rate);
        writer.Write(Block.Rate * channels.Length * 2);
        writer.Write((short)(channels.Length * 2));
        writer.Write((short)16);
        writer.Write("data"u8);
        writer.Write(bytes);
        // Samples are interleaved, left before right within each frame.
        for (int i = 0; i < frames; i++)
            foreach (float[] channel in channels)
                writer.Write(ClipSamples.Quantise(channel[i]));
    }
}
