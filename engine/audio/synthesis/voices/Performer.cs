/*
 * Play turns layers into started voices on a list, each with a wait counted in blocks. Next counts
 * the waits down, mixes the voices that are due and hands finished ones back to the pool. The
 * voices render in turn into one scratch block, so each has to be mixed before the next one runs.
 */
namespace Veyldrift.Engine.Synthesis;

/// <summary>Plays the layers of one sound or one track and mixes what is sounding.</summary>
internal sealed class Performer(VoicePool pool)
{
    // What each side gets of a layer in the middle: half its power.
    private const float Shared = 0.7f;

    private readonly List<Playing> m_Playing = [];
    private readonly float[] m_Block = new float[Block.Size];

    public bool Silent => m_Playing.Count == 0;

    /// <summary>Strikes every layer once, or as often as the layer asks for.</summary>
    public void Play(Layer[] layers, Touch touch)
    {
        var dice = new Dice(touch.Seed);
        foreach (var layer in layers)
        {
            float at = layer.At * touch.Stretch;
            for (int strike = 0; strike < layer.Strikes; strike++)
            {
                float place = layer.Strikes > 1 ? strike / (layer.Strikes - 1f) : 0;
                // The sum is in decibels: a StrikeFade of -12 brings the last strike to 10^-0.6,
                // about 0.25.
                float softer = (layer.StrikeFade * place + 2 * touch.Loose * dice.Swing()) / 20;
                float bend = MathF.Pow(2, layer.Scatter * dice.Swing() / 12);
                Begin(layer, Block.Count(at), MathF.Pow(10, softer), touch with { Bend = touch.Bend * bend, Seed = dice.NextSeed() });
                // The time adds up from strike to strike, so a chance shift in one gap moves all
                // later strikes too.
                if (strike + 1 < layer.Strikes)
                    at += layer.Gap.At(place) * touch.Stretch * (1 + 0.5f * dice.Swing());
            }
        }
    }

    private void Begin(Layer layer, int wait, float gain, Touch touch)
    {
        gain *= layer.Gain;
        if (!layer.Wide)
        {
            gain *= Shared;
            // With a gain of 1, a pan of 0.5 gives 0.35 left and 0.7 right: the far side drops
            // while the near side stays.
            m_Playing.Add(new(Start(touch), wait, gain * MathF.Min(1, 1 - layer.Pan), gain * MathF.Min(1, 1 + layer.Pan)));
            return;
        }
        m_Playing.Add(new(Start(touch), wait, gain, 0));
        // Another seed lets the two sides differ; equal voices would be heard as one in the
        // middle.
        m_Playing.Add(new(Start(touch with { Seed = touch.Seed + 1 }), wait, 0, gain));

        Voice Start(Touch side)
        {
            var voice = pool.Take(layer);
            voice.Start(side);
            return voice;
        }
    }

    /// <summary>Adds the next block of everything that sounds.</summary>
    public void Next(Span<float> left, Span<float> right)
    {
        // Runs backwards because a finished voice is replaced by the last entry, which has then
        // already had its turn.
        for (int i = m_Playing.Count - 1; i >= 0; i--)
        {
            var playing = m_Playing[i];
            if (playing.Wait > 0)
            {
                m_Playing[i] = playing with { Wait = playing.Wait - 1 };
                continue;
            }
            if (!playing.Voice.Next(m_Block))
            {
                pool.Return(playing.Voice);
                m_Playing[i] = m_Playing[^1];
                m_Playing.RemoveAt(m_Playing.Count - 1);
                continue;
            }
            if (playing.Left > 0)
                Block.Mix(m_Block, playing.Left, left);
            if (playing.Right > 0)
                Block.Mix(m_Block, playing.Right, right);
        }
    }

    private readonly record struct Playing(Voice Voice, int Wait, float Left, float Right);
}
