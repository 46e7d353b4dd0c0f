namespace Veyldrift.SoundTool;

/// <summary>One take of a key. Its samples are not kept: all music together would fill gigabytes.</summary>
/// <param name="Render">Gives one array a channel.</param>
internal sealed record Clip(string Name, int Take, bool Loop, float Volume, Func<float[][]> Render)
{
    public static IEnumerable<Clip> Of(Piece piece) => piece.Takes.Select((take, index) =>
        new Clip(SoundRecipes.NameOf(piece.Key, index, piece.Takes.Count), index, take.Loop, piece.Volume, () => Stereo(take)));

    public static IEnumerable<Clip> Of(Sound sound) => Enumerable.Range(0, sound.Takes).Select(take =>
        new Clip(SoundRecipes.NameOf(sound.Key, take, sound.Takes), take, Loop: false, sound.Volume, () => [sound.Render(take)]));

    public static float[][] Stereo(Take take)
    {
        var (left, right) = MusicRenderer.Render(take);
        return [left, right];
    }

    public static float[] Mono(float[][] channels) =>
        channels is [var left, var right] ? [.. left.Select((sample, i) => (sample + right[i]) / 2)] : channels[0];
}
