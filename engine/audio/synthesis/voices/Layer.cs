/*
 * Holds the settings that Performer and Envelope read when a note starts; the defaults describe
 * one centred strike at the note's own pitch, held at full loudness.
 */
namespace Veyldrift.Engine.Synthesis;

/// <summary>One layer of a sound or instrument, as its recipe line describes it. Times are in seconds.</summary>
internal sealed class Layer
{
    public required Func<Layer, EnsembleTables, Source> Wave { get; init; }

    /// <summary>Loudness of each overtone, for waves that many players can share.</summary>
    public Func<Layer, int, float> Overtone { get; init; } = (_, _) => 0;

    /// <summary>Noise has no pitch that could clash with others.</summary>
    public bool Pitched { get; init; } = true;

    public Curve Pitch { get; set; } = Curve.One;
    public float At { get; set; }
    public float Hold { get; set; }

    /// <summary>
    /// 0 starts the envelope at full loudness.
    /// </summary>
    public float Attack { get; set; } = 0.002f;
    public float Decay { get; set; } = 0.1f;
    /// <summary>
    /// At 1 the level has nowhere to fall, so Decay has no effect.
    /// </summary>
    public float Sustain { get; set; } = 1;
    public float Release { get; set; } = 0.05f;

    public float VibratoRate { get; set; }
    public float VibratoCents { get; set; }
    public float VibratoDelay { get; set; }
    public float WaverRate { get; set; }
    public float WaverCents { get; set; }
    public float TrembleRate { get; set; }
    public float TrembleDepth { get; set; }

    public int Players { get; set; } = 1;
    public float Detune { get; set; }
    public float Spread { get; set; }
    public float PulseWidth { get; set; } = 0.5f;
    public float Ratio { get; set; } = 1;
    public Curve Depth { get; set; } = new((0, 1));
    public float Ring { get; set; } = 1;
    public float Bright { get; set; } = 0.6f;

    public List<(FilterKind Kind, Curve Cutoff, float Resonance)> Filters { get; } = [];
    public (Vowel[] Path, float Size)? Vowels { get; set; }
    public float Drive { get; set; }
    public float Bits { get; set; }
    public float HoldRate { get; set; }
    public float Gain { get; set; } = 1;
    /// <summary>
    /// -1 is left only and 1 is right only; Performer ignores it for a Wide layer.
    /// </summary>
    public float Pan { get; set; }
    public bool Wide { get; set; }

    public int Strikes { get; set; } = 1;
    /// <summary>
    /// Read by progress through the strikes, 0 to 1, not by time; its value is the wait in seconds
    /// before the next strike.
    /// </summary>
    public Curve Gap { get; set; } = new((0, 0.1f));
    /// <summary>
    /// Decibels reached at the last strike, so a negative value fades.
    /// </summary>
    public float StrikeFade { get; set; }
    /// <summary>
    /// In semitones, as Performer divides it by 12 in a power of 2.
    /// </summary>
    public float Scatter { get; set; }
}
