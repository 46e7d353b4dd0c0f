/*
 * Drives one hero through one room by stepping the simulated session. Things gives the usable
 * objects in a repeatable order, so that the runs of different doers can be matched. Settle is the
 * main loop: it steps, answers what is asked, and at intervals lets Slay and Collect act, until a
 * quiet spell or the time limit ends it. WalkThrough crosses the room cell by cell. All durations
 * are counted in session time.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Dungeon;
using Veyldrift.Meta;

namespace Veyldrift.Playtest;

/// <summary>What whoever does it does in one room: uses its things, answers, wins its fights and takes all that lies about.</summary>
internal sealed class Errand(Session session, Players players, RoomController room)
{
    private const double QuietSeconds = 2.5;
    private const double LongestSeconds = 60;
    private const double GlanceSeconds = 0.4;
    private const double StepsPerSecond = 5;
    private const float Deadly = 1e7f;
    private const float AtDoor = 1f;

    /// <summary>
    /// Pairs a pickup with its place, so one that stays lying there is tried once and cannot keep
    /// Settle busy; if it has moved, it counts as new.
    /// </summary>
    private readonly HashSet<(PickupBase, Vector2)> m_Tried = [];

    /// <summary>What can be used here, in the same order on every visit.</summary>
    public List<IInteractable> Things()
    {
        // The list is filled before the turn ends, so CanInteract is asked while the hero is the
        // one acting.
        using var turn = Party.Act(players.Hero);
        return [.. HandSights.ThingsAround(room.Center).Where(IsForUse).OrderBy(static thing => thing.SceneObject.Name)
            .ThenBy(static thing => thing.Transform.Position.X).ThenBy(static thing => thing.Transform.Position.Y)];
    }

    /// <summary>From one door to the farthest other one, as fast as a hero runs.</summary>
    public void WalkThrough()
    {
        var doors = room.Plan.Doorways.Where(static door => !door.Sealed).Select(static door => door.WorldCenter).ToList();
        var ways = new Ways();
        if (doors.Count > 0)
            ways.Spread(room.Floor.Grid, doors[0]);
        // Without doors the ordering never calls its lambda, so doors[0] is not touched, and the
        // count check below returns.
        var goal = doors.OrderByDescending(door => Vector2.Distance(door, doors[0])).FirstOrDefault();
        if (doors.Count < 2 || ways.Nearest(cell => Vector2.Distance(CellGrid.CellCenter(cell), goal) < AtDoor) is not { } last)
            return;

        foreach (var cell in ways.To(last))
        {
            players.Hero.Teleport(CellGrid.CellCenter(cell));
            players.Wait(1 / StepsPerSecond);
        }
    }

    /// <summary>Until nothing more happens.</summary>
    /// <param name="card">The place of the answer on the table.</param>
    public void Settle(int card)
    {
        double end = session.Seconds + LongestSeconds;
        double quietAt = session.Seconds + QuietSeconds;
        double nextGlance = session.Seconds + GlanceSeconds;
        while (session.Seconds < Math.Min(end, quietAt))
        {
            session.Step();
            bool isBusy = players.Answer(card) || !InputFocus.IsInWorld || GameServices.Get<ITimeService>() is { IsPaused: true };
            if (session.Seconds >= nextGlance)
            {
                nextGlance = session.Seconds + GlanceSeconds;
                // The single bar makes both run: with a double one, a slain foe would put off
                // collecting to a later glance.
                isBusy |= Slay() | Collect() || room.InCombat;
            }

            if (isBusy)
                quietAt = session.Seconds + QuietSeconds;
        }
    }

    private bool IsHere(Vector2 place) => room.Bounds.Contains(CellGrid.WorldToCell(place));

    /// <summary>Neither the host's loot, nor a way off the floor.</summary>
    private bool IsForUse(IInteractable thing)
    {
        // Loot that is not the party's belongs to one side. Alone, pickups with IsFriends set are
        // left out; for a friend or guest, those without it are.
        bool isHosts = thing is PickupBase { IsPartys: false } loot && loot.IsFriends == (players.Doer == Doer.Alone);
        return thing.CanInteract && IsHere(thing.Transform.Position) && !isHosts && !thing.SceneObject.GetInParents<Portal>().Exists();
    }

    private bool Slay()
    {
        var foes = GameServices.Get<IEnemyService>()?.Alive.ToList() ?? [];
        var blow = DamageInfo.Simple(Deadly, Team.Player, players.Hero.SceneObject);
        foreach (var foe in foes)
            foe.Health.TakeDamage(blow);
        if (GameServices.Get<IBossService>()?.Active.OrNone() is { IsAlive: true } boss)
            boss.Health.TakeDamage(blow);
        return foes.Count > 0;
    }

    private bool Collect()
    {
        var loot = new List<PickupBase>();
        Scene.FindAll(loot);
        // Add stands last, so a pickup is noted as tried only once it has passed the other tests.
        var next = loot.Find(pickup => pickup.Live && pickup is not (WeaponPickup or PotionPickup)
            && IsHere(pickup.FloorPosition) && m_Tried.Add((pickup, pickup.FloorPosition)));
        if (!next.Exists())
            return false;

        players.Hero.Teleport(next.FloorPosition);
        return true;
    }
}
