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
        var dice = new Dice(Dice.Seed(Hash(Key), (uint)take));
        var touch = new Touch(MiddleC, 0, 1, dice.NextSeed())
        {
            Bend = MathF.Pow(2, VaryPitch * dice.Swing() / 12),
            Stretch = 1 + VaryTime * dice.Swing(),
            Loose = 1,
        };
        var performer = new Performer(new VoicePool());
        performer.Play(Layers, touch);

        var samples = new float[(Length + Block.Size - 1) / Block.Size * Block.Size];
        Span<float> unheard = new float[Block.Size];
        for (int at = 0; at < samples.Length; at += Block.Size)
            performer.Next(samples.AsSpan(at, Block.Size), unheard);
        if (Room.Gain > 0)
        {
            var room = new Room(Room.Seconds, Room.Bright, RoomSize);
            AddAnswer(samples, Room.Gain, room.Answer);
        }
        if (Echo.Gain > 0)
        {
            var echo = new Echo(Echo.Seconds, Echo.Again);
            AddAnswer(samples, Echo.Gain, echo.Answer);
        }
        if (Press > 0 && samples.Max(MathF.Abs) is > 0 and var peak)
            Voice.Saturate(samples, Press / peak);
        return Finish(samples[..Length]);
    }

    private static void AddAnswer(float[] samples, float gain, Answer answer)
    {
        Span<float> left = new float[Block.Size], right = new float[Block.Size];
        for (int at = 0; at < samples.Length; at += Block.Size)
        {
            var block = samples.AsSpan(at, Block.Size);
            left.Clear();
            right.Clear();
            answer(block, block, left, right);
            Block.Mix(left, gain, block);
            Block.Mix(right, gain, block);
        }
    }

    private static float[] Finish(float[] samples)
    {
        int fade = Math.Min(samples.Length / 6, Block.Rate / 12);
        for (int i = 0; i < fade; i++)
            samples[^(i + 1)] *= (float)i / fade;
        float peak = samples.Max(MathF.Abs);
        float gain = peak > 0 ? Peak / peak : 0;
        foreach (ref float sample in samples.AsSpan())
            sample *= gain;
        return samples;
    }

    private static uint Hash(string text) => text.Aggregate(2166136261u, (hash, letter) => (hash ^ letter) * 16777619u);
}
