/*
 * Renders one take of an effect into a borrowed mono buffer: the layers are played once, then
 * room, echo and saturation work on the buffer in place, and the end is faded and the peak
 * levelled. The steps build on each other, so the echo also repeats the room, and the levelling
 * comes last. The same key and take number lead to the same random choices.
 */
using System.Buffers;

namespace Veyldrift.Engine.Synthesis;

/// <summary>A short effect in one or more takes that differ a little.</summary>
internal sealed class Sound
{
    private const float Peak = 0.85f, MiddleC = 261.63f;
    private const float RoomSize = 0.4f;

    private delegate void Answer(ReadOnlySpan<float> left, ReadOnlySpan<float> right, Span<float> toLeft, Span<float> toRight);

    public required string Key { get; init; }
    public required int Takes { get; init; }
    public required int Length { get; init; }
    public float Volume { get; set; } = 1;

    public Layer[] Layers { get; set; } = [];
    public float VaryPitch { get; set; }
    public float VaryTime { get; set; }
    public float Press { get; set; }
    public (float Seconds, float Bright, float Gain) Room { get; set; }
    public (float Seconds, float Again, float Gain) Echo { get; set; }

    /// <summary>One take as mono samples at 48,000 Hz, its loudest sample at 0.85.</summary>
    public float[] Render(int take)
    {
        // Borrowed, because the hundreds of effects at the start would leave enough garbage for several full collections.
        int wholeBlocks = (Length + Block.Size - 1) / Block.Size * Block.Size;
        // A rented array may be longer than asked for and hold old samples, hence the slice and
        // the clearing. Length is rounded up because performers fill whole blocks: 1000 samples
        // need 1024.
        float[] borrowed = ArrayPool<float>.Shared.Rent(wholeBlocks);
        var samples = borrowed.AsSpan(0, wholeBlocks);
        samples.Clear();

        Perform(take, samples);
        if (Room.Gain > 0)
            AddAnswer(samples, Room.Gain, new Room(Room.Seconds, Room.Bright, RoomSize).Answer);
        if (Echo.Gain > 0)
            AddAnswer(samples, Echo.Gain, new Echo(Echo.Seconds, Echo.Again).Answer);
        // Dividing by the peak makes the drive independent of how loud the layers are. Silence is
        // skipped, as its peak would be a division by zero.
        if (Press > 0 && Block.Peak(samples) is > 0 and var peak)
            Voice.Saturate(samples, Press / peak);
        Finish(samples);

        float[] finished = [.. samples[..Length]];
        ArrayPool<float>.Shared.Return(borrowed);
        return finished;
    }

    private void Perform(int take, Span<float> samples)
    {
        // The order of the draws matters: another one in between changes every take of every
        // sound.
        var dice = new Dice(Dice.Seed(Hash(Key), (uint)take));
        var touch = new Touch(MiddleC, 0, 1, dice.NextSeed())
        {
            Bend = MathF.Pow(2, VaryPitch * dice.Swing() / 12),
            Stretch = 1 + VaryTime * dice.Swing(),
            Loose = 1,
        };
        var performer = new Performer(new VoicePool());
        performer.Play(Layers, touch);

        Span<float> unheard = new float[Block.Size];
        for (int at = 0; at < samples.Length; at += Block.Size)
            performer.Next(samples.Slice(at, Block.Size), unheard);
    }

    /// <summary>
    /// The answer must hear the block before its own sound is added to it. It keeps its state from
    /// block to block, so one instance serves the whole sound.
    /// </summary>
    private static void AddAnswer(Span<float> samples, float gain, Answer answer)
    {
        Span<float> left = new float[Block.Size], right = new float[Block.Size];
        for (int at = 0; at < samples.Length; at += Block.Size)
        {
            var block = samples.Slice(at, Block.Size);
            left.Clear();
            right.Clear();
            answer(block, block, left, right);
            Block.Mix(left, gain, block);
            Block.Mix(right, gain, block);
        }
    }

    private void Finish(Span<float> samples)
    {
        samples[Length..].Clear();
        // At most a twelfth of a second, less for short sounds: 12,000 samples fade over 2000. The
        // last sample becomes exactly 0, and the peak is measured afterwards, on what is really
        // heard.
        int fade = Math.Min(Length / 6, Block.Rate / 12);
        for (int i = 0; i < fade; i++)
            samples[Length - 1 - i] *= (float)i / fade;
        float gain = Block.Peak(samples) is > 0 and var peak ? Peak / peak : 0;
        foreach (ref float sample in samples)
            sample *= gain;
    }

    /// <summary>
    /// FNV-1a over the letters. string.GetHashCode would differ from one run to the next, and the
    /// takes with it.
    /// </summary>
    private static uint Hash(string text) => text.Aggregate(2166136261u, (hash, letter) => (hash ^ letter) * 16777619u);
}
