/*
 * On each new floor and each change of game state, saves the loaded profile, reads the file back
 * through the migrations and compares both as JSON text.
 */
using Veyldrift.Contracts;
using Veyldrift.Save;

namespace Veyldrift.Playtest;

/// <summary>A profile that comes back from its file another than it was saved.</summary>
internal sealed class ProfileWatch : Watch
{
    public ProfileWatch(Session session) : base(session)
    {
        Heard.Listen<FloorStartedEvent>(_ => Compare());
        Heard.Listen<GameStateChangedEvent>(_ => Compare());
    }

    private void Compare()
    {
        if (!Profile.IsLoaded)
            return;

        Profile.SaveNow();
        string saved = Json.Write(Profile.Data);
        string read = new SaveFiles().Read() is { } data ? Json.Write(SaveMigrations.Migrate(data)) : "";
        if (read == saved)
            return;

        // Zip ends with the shorter text, so a read that gave nothing counts 0 equal characters,
        // and the finding quotes from 0.
        int same = saved.Zip(read).TakeWhile(static pair => pair.First == pair.Second).Count();
        int from = Math.Max(0, same - 40);
        Report($"The profile differs after saving and loading: ...{Cut(saved, from)}... became ...{Cut(read, from)}...");
    }

    /// <summary>
    /// Both bounds are clamped because one text may end before the other: from 60 in 50 characters
    /// gives an empty string.
    /// </summary>
    private static string Cut(string text, int from) => text.Substring(Math.Min(from, text.Length), Math.Clamp(text.Length - from, 0, 80));
}
