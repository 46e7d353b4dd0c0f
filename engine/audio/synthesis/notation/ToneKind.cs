/*
 * Tells TakeReader.Sounding how to find a tone's pitches; only Note takes the value itself as the
 * pitch.
 */
namespace Veyldrift.Engine.Synthesis;

internal enum ToneKind { Note, ChordTone, WholeChord, Hit }
