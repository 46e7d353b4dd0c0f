using System.Text.RegularExpressions;

namespace Veyldrift.SoundTool;

/// <summary>Sets the "gain" line of a piece to the value that gives it the loudness of its kind.</summary>
internal static class Fitting
{
    public static void Fit(Studio studio)
    {
        foreach (var (piece, loudness) in studio.Pieces.AsParallel().Select(piece => (piece, LoudnessOf(piece))))
            Change(studio, piece.Key, TargetOf(piece.Key) - loudness);
    }

    /// <summary>Loudness grows from walking over a fight to a lord, and leaves room for the blows.</summary>
    private static double TargetOf(string key) => key switch
    {
        "music.title" or "music.hub" or "music.intro" or "music.victory" or "music.defeat" => -18,
        "music.boss" or "music.boss_final" or "music.boss_reaper" => -19.5,
        "music.combat" or "music.miniboss" or "music.secret_mini" => -21,
        _ => key.EndsWith(".combat") ? -21 : -23,
    };

    /// <summary>An opening may grow out of silence, so the loop after it decides for both.</summary>
    private static double LoudnessOf(Piece piece) =>
        piece.Takes.Where(take => !take.Opening).Average(take => Measures.Of(Clip.Stereo(take)).Loudness);

    private static void Change(Studio studio, string key, double decibels)
    {
        var gainOfPiece = new Regex($@"^music\s+{Regex.Escape(key)}\s(?:(?!\nmusic\s)[\s\S])*?\ngain\s+(-?[\d.]+)", RegexOptions.Multiline);
        foreach (string file in studio.Files)
        {
            string text = File.ReadAllText(file);
            if (gainOfPiece.Match(text).Groups[1] is not { Success: true } number)
                continue;

            double gain = double.Parse(number.Value) + decibels;
            File.WriteAllText(file, $"{text[..number.Index]}{gain:0.0}{text[(number.Index + number.Length)..]}");
            Console.WriteLine($"{key}: gain {gain:0.0}");
            return;
        }

        studio.Complain($"{key}: its recipe needs a line \"gain 0\"");
    }
}
