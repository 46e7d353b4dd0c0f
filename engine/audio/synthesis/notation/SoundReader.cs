/*
 * Turns one section into a Sound: the header gives length and takes, and each further line is
 * either a setting or a layer. Read offers a line to Setting first and hands it to LayerReader
 * only when Setting declines. Rules that concern the sound as a whole are checked after the last
 * line, because settings and layers may come in any order. A broken rule is thrown as an error
 * carrying the line.
 */
namespace Veyldrift.Engine.Synthesis;

/// <summary>Reads an effect: "sound KEY SECONDS", then settings and up to eight layers.</summary>
internal static class SoundReader
{
    private const int MostLayers = 8;

    public static Sound Read(string key, Section section)
    {
        var header = section.Header;
        float seconds = header.Number("length", 0.01f, 30);
        int takes = 1;
        if (header.More)
        {
            if (header.Word("takes") != "takes")
                throw header.Error("after the length only \"takes\" and their number may follow");
            takes = (int)header.Number("takes", 1, 20);
        }
        // Length is counted in samples, with the fraction cut off, while layers are read with the
        // length in seconds.
        var sound = new Sound { Key = key, Takes = takes, Length = (int)(seconds * Block.Rate) };
        var layers = new List<Layer>();
        foreach (var line in section.Lines)
        {
            if (!Setting(line, sound))
                layers.Add(LayerReader.Read(line, seconds));
            line.End();
        }
        // A gain above 0 is what marks a room or an echo as in use.
        if (sound.Room.Gain > 0 && sound.Echo.Gain > 0)
            throw header.Error("a sound has a room or an echo, not both");
        if (layers.Count is 0 or > MostLayers)
            throw header.Error($"a sound has 1 to {MostLayers} layers, not {layers.Count}");
        sound.Layers = [.. layers];
        return sound;
    }

    private static bool Setting(Line line, Sound sound)
    {
        // The first word is only looked at here and taken inside a case, so a line that is no
        // setting reaches LayerReader with all its words unread.
        switch (line.First)
        {
            case "volume":
                line.Word("volume");
                sound.Volume = line.Number("volume", 0, 1);
                return true;
            case "press":
                line.Word("press");
                sound.Press = line.Number("amount");
                return true;
            case "vary":
                line.Word("vary");
                sound.VaryPitch = line.Number("semitones");
                // Written in per cent, kept as a fraction: 5 becomes 0.05.
                sound.VaryTime = line.Number("per cent of time") / 100;
                return true;
            case "room":
                line.Word("room");
                sound.Room = (line.Number("seconds", 0.05f, 20), line.Number("brightness", 100, 20_000), line.Level());
                return true;
            case "echo":
                line.Word("echo");
                sound.Echo = (line.Number("seconds", 0.01f, 5), line.Number("repeat", 0, 0.95f), line.Level());
                return true;
            default:
                return false;
        }
    }
}
