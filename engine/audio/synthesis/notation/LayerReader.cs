/*
 * Turns one recipe line into a Layer. The first word picks a factory for a fresh layer with its
 * defaults, an optional pitch curve follows, and the properties then overwrite single values in
 * the order written. Curves need the layer's whole span, which depends on start, hold and release,
 * so they are collected as actions and run once the line is used up. Errors in them still name the
 * line.
 */
namespace Veyldrift.Engine.Synthesis;

/// <summary>Reads one layer: a wave, its pitch, then properties in any order.</summary>
internal static class LayerReader
{
    /// <summary>
    /// Factories, not layers, because Read changes what it gets. The function given to Tone is the
    /// strength of overtone n: a triangle has 1, 0, 1/9 for the first three, and a pulse of width
    /// 0.5 loses its even ones.
    /// </summary>
    private static readonly Dictionary<string, Func<Layer>> s_Waves = new()
    {
        ["sine"] = () => Tone<Sine>((_, n) => n == 1 ? 1 : 0),
        ["triangle"] = () => Tone<Triangle>((_, n) => n % 2 == 1 ? 1f / (n * n) : 0),
        ["saw"] = () => Tone<Saw>((_, n) => 1f / n),
        ["pulse"] = () => Tone<Pulse>((layer, n) => MathF.Abs(MathF.Sin(MathF.PI * n * layer.PulseWidth)) / n),
        ["metal"] = () => Noise((_, _) => Oscillator<Pulse>.Metal()),
        ["white"] = () => Noise((_, _) => new WhiteNoise()),
        ["pink"] = () => Noise((_, _) => new PinkNoise()),
        ["crackle"] = () => Noise((_, _) => new Crackle()),
        ["fm"] = () => Plain((layer, _) => new FrequencyModulation(layer.Ratio, layer.Depth)),
        ["string"] = () => Ringing((layer, _) => new PluckedString(layer.Ring, layer.Bright), 2, 0.0015f),
    };

    private static string Known => string.Join(", ", s_Waves.Keys.Concat(Body.All.Keys));

    private static Layer Tone<TWave>(Func<Layer, int, float> overtones) where TWave : struct, IWave => new()
    {
        // Chosen when the wave is made, not here, so that spread, group and width count although
        // they are read later.
        Wave = (layer, tables) => layer.Spread > 0
            ? new Ensemble(layer, tables)
            : Oscillator<TWave>.Group(layer.Players, layer.Detune, layer.PulseWidth),
        Overtone = overtones,
    };

    private static Layer Plain(Func<Layer, EnsembleTables, Source> wave) => new() { Wave = wave };

    private static Layer Noise(Func<Layer, EnsembleTables, Source> wave) => new() { Wave = wave, Pitched = false };

    private static Func<Layer, EnsembleTables, Source> Struck(Body body) => (layer, _) => new StruckBody(body, layer.Ring, layer.Bright);

    /// <summary>
    /// The release of 0 is a mark: Read takes it as the sign of a wave that dies away by itself.
    /// </summary>
    private static Layer Ringing(Func<Layer, EnsembleTables, Source> wave, float ring, float attack)
    {
        var layer = Plain(wave);
        layer.Ring = ring;
        layer.Attack = attack;
        layer.Release = 0;
        return layer;
    }

    /// <param name="length">Length of the sound in seconds; 0 for an instrument, whose notes decide.</param>
    public static Layer Read(Line line, float length)
    {
        string name = line.Word("wave");
        // A wave hides a body of the same name.
        var layer = s_Waves.TryGetValue(name, out var make) ? make()
            : Body.All.TryGetValue(name, out var body) ? Ringing(Struck(body), body.Ring, 0)
            : throw line.Error($"unknown wave \"{name}\"; known are {Known}");
        // Has to be asked before the properties, since env may set another release.
        bool rings = layer.Release == 0;
        // The pitch may be left out; the word is then taken as the first property.
        string? pitch = Pitches.IsCurve(line.Peek) ? line.Word("pitch") : null;

        // A curve is spread over the layer's length, which is known only at the end of the line.
        var curves = new List<Action<float>>();
        while (line.More)
            Property(line, layer, curves);

        // Only now is the ring final, as a property may have changed it. A release given by env is
        // kept.
        if (rings && layer.Release == 0)
            (layer.Decay, layer.Release) = (layer.Ring, layer.Ring);
        // A hold written in the line wins. Otherwise a ringing layer lasts for its ring, and any
        // other fills what the sound leaves: length 0.5, start 0.1 and release 0.3 give 0.1 s,
        // never less than 0.01. For an instrument it stays 0.
        if (layer.Hold == 0 && rings)
            layer.Hold = layer.Ring;
        else if (layer.Hold == 0 && length > 0)
            layer.Hold = MathF.Max(0.01f, length - layer.At - layer.Release);
        // Start, hold and release must be settled by here, because every curve is stretched over
        // this span.
        float span = Voice.Span(layer);
        if (pitch != null)
            layer.Pitch = Pitches.Curve(line, pitch, span);
        foreach (var curve in curves)
            curve(span);
        return layer;
    }

    private static void Property(Line line, Layer layer, List<Action<float>> curves)
    {
        string word = line.Word("property");
        switch (word)
        {
            case "at": layer.At = line.Number("start", 0, 60); break;
            case "hold": layer.Hold = line.Number("length", 0.001f, 60); break;
            // Two numbers are enough: "env 0.01 0.3" falls to nothing and has a release of 0.3
            // like its decay. With a sustain of 0.6 and no fourth number the release is 0.05.
            case "env":
                layer.Attack = line.Number("attack", 0, 60);
                layer.Decay = line.Number("decay", 0, 60);
                layer.Sustain = line.MaybeNumber() ?? 0;
                layer.Release = line.MaybeNumber() ?? (layer.Sustain > 0 ? 0.05f : layer.Decay);
                break;
            case "vibrato":
                layer.VibratoRate = line.Number("rate");
                layer.VibratoCents = line.Number("depth");
                layer.VibratoDelay = line.MaybeNumber() ?? 0;
                break;
            case "waver":
                layer.WaverRate = line.Number("rate");
                layer.WaverCents = line.Number("depth");
                break;
            case "tremble":
                layer.TrembleRate = line.Number("rate");
                layer.TrembleDepth = line.Number("depth");
                break;
            // The word itself is parsed as the FilterKind, so the names in the enum and the recipe
            // have to agree.
            case "low" or "high" or "band":
                Filter(line, layer, Enum.Parse<FilterKind>(word, ignoreCase: true), curves);
                break;
            case "vowel":
                string path = line.Word("vowels");
                // Each letter is one vowel, so a single unknown letter refuses the whole word.
                if (!path.All(Vowel.All.ContainsKey))
                    throw line.Error($"\"{path}\" may only hold the vowels {string.Concat(Vowel.All.Keys)}");
                layer.Vowels = ([.. path.Select(letter => Vowel.All[letter])], line.MaybeNumber() ?? 1);
                break;
            case "group":
                layer.Players = (int)line.Number("players", 1, 16);
                layer.Detune = line.Number("cents");
                break;
            case "spread": layer.Spread = line.Number("cents", 0, 200); break;
            case "width": layer.PulseWidth = line.Number("width"); break;
            case "ratio": layer.Ratio = line.Number("ratio"); break;
            case "depth":
                // The word is taken now, to keep the reading order, and turned into a curve later.
                string depth = line.Word("depth");
                curves.Add(span => layer.Depth = Pitches.Curve(line, depth, span));
                break;
            case "ring": layer.Ring = line.Number("seconds", 0.001f, 60); break;
            case "bright": layer.Bright = line.Number("brightness"); break;
            case "drive": layer.Drive = line.Number("drive"); break;
            case "bits": layer.Bits = line.Number("bits", 1, 16); break;
            case "rate": layer.HoldRate = line.Number("rate", 100, Block.Rate); break;
            case "level": layer.Gain = line.Level(); break;
            case "pan": layer.Pan = line.Number("pan"); break;
            case "wide": layer.Wide = true; break;
            case "times":
                layer.Strikes = (int)line.Number("count", 1, 64);
                // This curve has a span of 1 rather than the layer's length, so it need not wait.
                layer.Gap = Pitches.Curve(line, line.Word("gap"), 1);
                layer.StrikeFade = line.MaybeNumber() ?? 0;
                break;
            case "scatter": layer.Scatter = line.Number("semitones"); break;
            default: throw line.Error($"unknown property \"{word}\"");
        }
    }

    /// <summary>
    /// Cutoff and resonance are read at once, and only the curve waits. The actions run in line
    /// order, so the filters are stored as written.
    /// </summary>
    private static void Filter(Line line, Layer layer, FilterKind kind, List<Action<float>> curves)
    {
        string cutoff = line.Word("cutoff");
        float resonance = line.MaybeNumber() ?? (kind == FilterKind.Band ? 2 : 0.7f);
        if (resonance <= 0)
            throw line.Error("resonance should be above 0");
        curves.Add(span => layer.Filters.Add((kind, Pitches.Curve(line, cutoff, span), resonance)));
    }
}
