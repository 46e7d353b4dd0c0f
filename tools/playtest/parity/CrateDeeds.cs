/*
 * Breaks the crates in cleared rooms on the first floor of four acts and reports what the player
 * gained by it. BreakAll takes the account before and after, and Break handles one crate: place
 * the heroes, fire, wait, then step onto the spot.
 */
using Veyldrift.Contracts;
using Veyldrift.Dungeon;

namespace Veyldrift.Playtest;

/// <summary>Crates and urns where nobody fights, struck with the weapon in hand.</summary>
internal sealed class CrateDeeds(Players players, PlayOptions options)
{
    private const string Crates = "crates";
    private const int Acts = 4;
    private const double LongestSeconds = 4;
    private const double PickupSeconds = 0.5;

    /// <summary>
    /// For a crate at (5, 3) the hero stands at (4, 3) and the idle one at (3, 3), behind it.
    /// </summary>
    private static readonly Vector2 s_Beside = new(-1f, 0f);

    private static FloorInstance? Floor => (GameServices.Get<IDungeonService>() as DungeonService).OrNone()?.Floor;

    public void Play(Action<string, Func<Outcome>> keep)
    {
        if (ParityPlay.IsWanted(options, Crates))
            keep(Crates, BreakAll);
    }

    private static bool IsAtPeace(Destructible crate) =>
        Floor?.Rooms.Exists(room => room.Cleared && room.Bounds.Contains(CellGrid.WorldToCell(crate.Transform.Position))) == true;

    private Outcome BreakAll()
    {
        // Comes before the first account, so that what this command changes is not taken for loot.
        players.Do("strong");
        var before = players.Account();
        int broken = 0;
        for (int act = 1; act <= Acts; act++)
        {
            players.Do($"floor {act} 1");
            var crates = new List<Destructible>();
            Scene.FindAll(crates);
            foreach (var crate in crates.FindAll(IsAtPeace))
                broken += Break(crate) ? 1 : 0;
        }

        var changes = Account.Changes(before, players.Account());
        changes[Crates] = broken;
        return new Outcome(changes, []);
    }

    private bool Break(Destructible crate)
    {
        // One that bursts can take its neighbours along.
        if (!crate.Exists())
            return true;

        Vector2 place = crate.Transform.Position;
        players.Idle.OrNone()?.Teleport(place + 2f * s_Beside);
        players.Hero.Teleport(place + s_Beside);
        players.Fire(place);
        // Gives up after 4 seconds, and the crate then does not count as broken.
        players.WaitUntil(() => !crate.Exists() || crate.IsBroken, LongestSeconds);
        players.Rest();
        if (crate.Exists() && !crate.IsBroken)
            return false;

        // Standing on the spot for half a second lets the hero pick up what fell there.
        players.Hero.Teleport(place);
        players.Wait(PickupSeconds);
        return true;
    }
}
