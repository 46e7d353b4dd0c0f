using Veyldrift.Contracts;
using Veyldrift.Data;

namespace Veyldrift.Playtest;

/// <summary>Whatever can be used in the town, and every button of the panels that it opens: both players read the same of their own hero.</summary>
internal sealed class TownDeeds(Players players, PlayOptions options)
{
    public const string Town = "town ";

    private const int MostClicks = 25;
    private const double OpeningSeconds = 1;
    private const double ReadingSeconds = 0.4;

    // Each player chooses a hero in another way, and the host alone begins a run, at the gate and with the gravedigger.
    private static readonly string[] s_Left = ["Statue", "Portal", "gravedigger"];

    public void Play(Action<string, Func<Outcome>> keep)
    {
        players.FreeAll();
        players.Enrich(ContentDB.Classes.All[0].Id);
        players.Enrich(ContentDB.Classes.All[^1].Id);
        players.GoHome();
        foreach (var thing in HandSights.ThingsAround(Vector2.Zero).Where(IsForUse).OrderBy(static thing => thing.SceneObject.Name))
        {
            string name = Town + thing.SceneObject.Name;
            if (ParityPlay.IsWanted(options, name))
                keep(name, () => new Outcome(ReadAll(thing), []));
        }
    }

    private static bool IsForUse(IInteractable thing) => thing.CanInteract && !s_Left.Any(thing.SceneObject.Name.Contains);

    private Dictionary<string, double> ReadAll(IInteractable thing)
    {
        players.Use(thing);
        players.Wait(OpeningSeconds);
        var read = players.ReadScreen();
        for (int i = 0; i < MostClicks && players.ClickNext(); i++)
        {
            players.Wait(ReadingSeconds);
            foreach (string text in players.ReadScreen().Keys)
                read[text] = 1;
        }

        players.LeaveScreens();
        return read;
    }
}
