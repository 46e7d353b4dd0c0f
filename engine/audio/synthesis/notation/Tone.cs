namespace Veyldrift.Engine.Synthesis;

/// <summary>What a word of a pattern sounds: a note, a tone of the chord of the bar (1 is the lowest), all of it, or a plain hit.</summary>
internal readonly record struct Tone(ToneKind Kind, int Value);
