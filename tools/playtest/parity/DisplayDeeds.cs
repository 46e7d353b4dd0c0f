/*
 * Puts the player's hero or run into one state after another and records what the display shows
 * then. Play wraps each wanted deed so that it is done, given two seconds to show, and read
 * through players.Display.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Stats;

namespace Veyldrift.Playtest;

/// <summary>What the display shows of the player's own hero and of the run, in the moments that change it.</summary>
internal sealed class DisplayDeeds(Players players, PlayOptions options)
{
    private const double ShowSeconds = 2;
    private const double IntroSeconds = 8;

    /// <summary>
    /// The deeds need a run in progress, as nothing here checks for null.
    /// </summary>
    private static RunState Run => GameServices.Get<IRunService>()!.HostRun!;

    public void Play(Action<string, Func<Outcome>> keep)
    {
        foreach (var (name, deed) in Deeds().Where(deed => ParityPlay.IsWanted(options, $"display {deed.Name}")))
        {
            keep($"display {name}", () =>
            {
                deed();
                players.Wait(ShowSeconds);
                return new Outcome(players.Display(), [], IsShow: true, SameWithin: 1.01);
            });
        }
    }

    /// <summary>
    /// Nothing here takes a deed back, so keep the order in mind: keys, potion or curse may still
    /// be there when a later deed is shown.
    /// </summary>
    private IEnumerable<(string Name, Action Do)> Deeds()
    {
        yield return ("at rest", static () => { });
        yield return ("with keys and gold", () => (players.Seat.Keys, players.Seat.Gold) = (3, 500));
        yield return ("with a potion", () => players.Seat.PotionId = ContentDB.Potions.All[0].Id);
        // Needs at least six weapons in the content, since the index is 5.
        yield return ("with a second weapon", () => players.Hero.Weapons.SetSlot(1, ContentDB.Weapons.All[5]));
        yield return ("with a boon", () =>
        {
            using var turn = Party.Act(players.Hero);
            GameServices.Get<IBlessingService>()!.Apply(ContentDB.Blessings.All[0]);
        });
        yield return ("with a curse", () => players.Seat.Curses["playtest"] = [StatMod.Pct(StatType.Damage, -0.1f)]);
        yield return ("badly hurt", () => players.Hero.Health.SetShare(0.1f));
        // The lock is raised to at least 1 and a higher count is kept. With the intro's 8 seconds
        // and the usual 2, the display is read about 10 seconds after the command.
        yield return ("beside a lord", () =>
        {
            // Whoever fell there would have no run for the deeds that follow.
            players.Hero.Health.InvulnerableLocks = Math.Max(1, players.Hero.Health.InvulnerableLocks);
            players.Do("boss");
            players.Wait(IntroSeconds);
        });
        yield return ("with a sigil", static () => Run.Sigils = 1);
    }
}
