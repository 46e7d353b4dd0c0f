/*
 * Steers a hero over a floor, or through the town when there is none. Explore is meant to be
 * called again and again: it plans every half second, or at once after a throw, then uses a goal
 * in reach or lets the legs follow m_Way. Plan first spreads m_Ways from the hero's feet, because
 * WayTo asks that spread for the nearest fitting cell, and m_Goal is set only when the way leads
 * to a thing. Counted tries rule out things that were pressed often enough, but not exits. GoTo
 * shares m_Way and m_NextPlan with Explore.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Dungeon;
using Veyldrift.Meta;
using Veyldrift.Player;

namespace Veyldrift.Playtest;

/// <summary>Finds its way over a floor: to whoever still fights, to all that can be used, into every room, and out.</summary>
internal sealed class Explorer(Session session, Hands hands, Legs legs, Rng rng)
{
    private const double PlanSeconds = 0.5;
    private const double PressGapSeconds = 0.5;
    private const float ReachOfHand = 1.1f;
    private const float LongestReach = 1.35f;

    // Of what is as broad as a cage, and may cover all cells around its middle.
    private const float ReachAcross = 1.6f;

    private const float ClearLead = 0.15f;
    private const int MostTries = 3;
    private const float WatchChance = 0.3f;
    private const float LongestWatchSeconds = 3f;

    // Whoever is farther away since the last thought has fallen, or was thrown.
    private const float LongestStep = 0.8f;

    private const double PatienceSeconds = 4;
    private const double SecondsLeftToPartner = 6;

    private readonly Ways m_Ways = new();
    private readonly List<Collider> m_Found = [];
    private readonly Dictionary<(int Thing, Vector2Int Cell), int> m_Tries = [];
    private readonly Dictionary<(int Thing, Vector2Int Cell), double> m_LeftUntil = [];
    private List<Vector2Int> m_Way = [];
    private IInteractable? m_Goal;
    private Vector2 m_LastFeet;
    private double m_WatchUntil;
    private double m_NextPlan;
    private double m_NextPress;
    /// <summary>
    /// Infinity means that no wait is running, so Math.Min in TryUse takes the first moment as it
    /// is.
    /// </summary>
    private double m_ArrivedAt = double.PositiveInfinity;

    /// <summary>What it is about, for a finding.</summary>
    public string Intent { get; private set; } = "";

    /// <summary>Visits everybody in the town before it leaves, instead of going straight to the gate.</summary>
    public bool GoesRoundTown { get; set; }

    /// <summary>Leaves every second thing to its partner, and uses it only if nobody does.</summary>
    public bool Shares { get; set; }

    public void Explore(PlayerController hero, CellGrid grid, FloorInstance? floor)
    {
        // A dash keeps its direction, and a step more might lead into the next pit.
        if (hero.IsDashing)
        {
            legs.Stand();
            // The way was laid from where the dash began, so a new one is due as soon as it ends.
            Replan();
            return;
        }

        // Whoever has fallen looks at the tide now and then, or it would fall at the same place at the same time for ever.
        bool wasMoved = Vector2.Distance(hero.Position, m_LastFeet) > LongestStep;
        if (wasMoved && rng.Chance(WatchChance))
            m_WatchUntil = session.Seconds + rng.Range(0f, LongestWatchSeconds);
        if (session.Seconds >= m_NextPlan || wasMoved)
        {
            m_NextPlan = session.Seconds + PlanSeconds;
            Plan(hero, grid, floor);
        }

        // Not reached during a dash, so the first call afterwards measures from where the dash
        // began and mostly counts as a move.
        m_LastFeet = hero.Position;
        // This reaches 1.7 units, a little beyond the widest goal cells, so TryUse is asked before
        // the hero stands still. Using a thing also goes before watching.
        if (m_Goal.Exists() && Vector2.Distance(hero.Position, m_Goal.Transform.Position) < ReachOfHand + 0.6f && TryUse(hero, m_Goal))
            return;

        if (session.Seconds < m_WatchUntil)
            legs.Stand();
        else
            legs.Follow(hero, grid, m_Way);
    }

    /// <summary>Straight to a place, whatever else there is to do.</summary>
    public void GoTo(PlayerController hero, CellGrid grid, Vector2 goal, float within)
    {
        if (Vector2.Distance(hero.Position, goal) <= within)
        {
            legs.Stand();
            return;
        }

        if (session.Seconds >= m_NextPlan)
        {
            m_NextPlan = session.Seconds + PlanSeconds;
            m_Ways.Spread(grid, hero.Position);
            // At least one unit, because a smaller circle might hold no cell's middle: with a
            // within of 0.3, cells less than 1 away still count as the goal.
            m_Way = WayTo(cell => Vector2.Distance(CellGrid.CellCenter(cell), goal) < MathF.Max(within, 1f)) ?? [];
        }

        legs.Follow(hero, grid, m_Way);
    }

    /// <summary>
    /// Zero is already past, so the next call of Explore or GoTo that gets as far as planning does
    /// so at once.
    /// </summary>
    public void Replan() => m_NextPlan = 0;

    /// <summary>
    /// The cell is part of the key, so a thing that has moved to another cell starts again with no
    /// tries.
    /// </summary>
    private static (int, Vector2Int) KeyOf(IInteractable thing) =>
        (thing.SceneObject.GetHashCode(), CellGrid.WorldToCell(thing.Transform.Position));

    /// <summary>
    /// A portal that is not the rift of the present floor counts as an exit, and so does any portal
    /// when there is no floor, as in the town.
    /// </summary>
    private static Turn TurnOf(IInteractable thing) => thing.SceneObject.GetInParents<Portal>() switch
    {
        var portal when !portal.Exists() => Turn.First,
        var portal when GameServices.Get<IDungeonService>() is DungeonService { Floor: { } floor } && floor.RiftPortal == portal => Turn.Rift,
        _ => Turn.Exit,
    };

    private void Plan(PlayerController hero, CellGrid grid, FloorInstance? floor)
    {
        m_Ways.Spread(grid, hero.Position);
        // Cleared first, so that a plan for a partner, a foe or a room leaves no thing behind for
        // Explore to use.
        m_Goal = null;
        // Only null passes the turn on. An empty way means that the hero already stands at that
        // goal, and it ends the chain there.
        m_Way = WayToPartner() ?? WayToFoe(floor) ?? WayToThing(hero, grid, Turn.First) ?? WayToRoom(grid, floor)
            ?? WayToThing(hero, grid, Turn.Rift) ?? WayToThing(hero, grid, Turn.Exit) ?? [];
        if (m_Way.Count == 0 && !m_Goal.Exists())
            Intent = "has nowhere to go";
    }

    /// <summary>Whoever stands close helps a fallen partner up.</summary>
    private List<Vector2Int>? WayToPartner()
    {
        if (Party.Friend.Hero.OrNone() is not { IsAlive: false } partner)
            return null;

        Intent = "helps its partner";
        return WayTo(cell => Vector2.Distance(CellGrid.CellCenter(cell), partner.Position) < ReachOfHand);
    }

    private List<Vector2Int>? WayToFoe(FloorInstance? floor)
    {
        if (floor is null || !floor.Rooms.Exists(static room => room.InCombat))
            return null;

        var foes = GameServices.Get<IEnemyService>()?.Alive ?? [];
        var boss = GameServices.Get<IBossService>()?.Active;
        Intent = "looks for a foe";
        // The goal is a cell near the foe, not the foe's own: within 3 units of a boss, or 1.5 of
        // a foe that counts for the room.
        return WayTo(cell =>
        {
            var middle = CellGrid.CellCenter(cell);
            if (boss.Exists() && Vector2.Distance(boss.Transform.Position, middle) < 3f)
                return true;

            foreach (var foe in foes)
            {
                if (foe.CountsForRoom && Vector2.Distance(foe.Transform.Position, middle) < 1.5f)
                    return true;
            }

            return false;
        });
    }

    private List<Vector2Int>? WayToRoom(CellGrid grid, FloorInstance? floor)
    {
        if (floor is null)
            return null;

        var way = WayTo(cell =>
            floor.Room(grid.RoomAt(cell.X, cell.Y)).OrNone() is { } room && (!room.Visited || room.StartsFightOnEntry)
            && room.Bounds.Grown(-2).Contains(cell));
        // Told only on success, or the intent would name a room while the hero heads for a portal.
        if (way is not null)
            Intent = "goes to a new room";
        return way;
    }

    /// <summary>
    /// Takes the thing with the shortest way among those whose turn it is. The search fills m_Found
    /// for the whole grid, and IsNearest reads the same list for rivals, so the list has to be
    /// filled first.
    /// </summary>
    private List<Vector2Int>? WayToThing(PlayerController hero, CellGrid grid, Turn turn)
    {
        var area = new Rect(grid.Bounds.XMin, grid.Bounds.YMin, grid.Width, grid.Height);
        Physics.FindInRect(area, Layers.Mask(Layers.Interactable), m_Found);
        int fewest = int.MaxValue;
        List<Vector2Int>? best = null;
        foreach (var collider in m_Found)
        {
            var thing = collider.SceneObject.GetInParents<IInteractable>();
            if (!thing.Exists() || TurnOf(thing) != turn || !IsWorthIt(hero, thing, turn))
                continue;

            var at = thing.Transform.Position;
            // A thing that was tried before and is still wanted may be hidden by a neighbour, so a
            // cell where it is clearly the nearest comes first. Without such a cell the usual
            // reach serves, and then the wider one.
            var side = m_Tries.ContainsKey(KeyOf(thing)) ? WayTo(cell => IsNearest(thing, CellGrid.CellCenter(cell))) : null;
            // With ways of 7, 5 and 5 cells the second thing wins, as an equal length does not
            // replace it.
            if ((side ?? WayWithin(ReachOfHand) ?? WayWithin(ReachAcross)) is not { } way || way.Count >= fewest)
                continue;

            (fewest, best, m_Goal) = (way.Count, way, thing);

            List<Vector2Int>? WayWithin(float reach) => WayTo(cell => Vector2.Distance(CellGrid.CellCenter(cell), at) < reach);
        }

        if (m_Goal.Exists())
            Intent = $"goes to {m_Goal.SceneObject.Name}";
        return best;
    }

    /// <summary>Something else may lie before it, and be offered instead: then it can be used from another side.</summary>
    private bool IsNearest(IInteractable thing, Vector2 place)
    {
        float distance = Vector2.Distance(thing.Transform.Position, place);
        // With the thing 1.0 away, a rival at 1.1 rules the cell out, while one at 1.2 does not.
        return distance < LongestReach
            && !m_Found.Exists(other => other.SceneObject.GetInParents<IInteractable>() is var rival && rival.Exists() && rival != thing
                && Vector2.Distance(rival.Transform.Position, place) < distance + ClearLead);
    }

    private bool IsWorthIt(PlayerController hero, IInteractable thing, Turn turn)
    {
        // In the town the limit is 0 for whoever goes straight to the gate, which rules out all
        // but exits, since 0 tries already reach it. A limit of 1 allows one use of each.
        int mostTries = !hero.IsHubMode ? MostTries : GoesRoundTown ? 1 : 0;
        // Held to the end of the method, so that the checks of use, price and weapon all run
        // within it.
        using var mine = Party.Act(hero);
        if (turn != Turn.Exit && (!thing.CanInteract || m_Tries.GetValueOrDefault(KeyOf(thing)) >= mostTries))
            return false;

        // A weapon must be strictly better than the one in hand. Without a run the gold is null,
        // the comparison is false, and nothing is bought.
        return thing switch
        {
            WeaponPickup found => Worth(found.Weapon) > Worth(hero.Weapons.Current),
            ShopStand stand    => stand.Price <= hero.Run?.Gold && (stand.WeaponForSale is not { } ware || Worth(ware) > Worth(hero.Weapons.Current)),
            _                  => true,
        };
    }

    /// <summary>
    /// For example, 10 damage at 2 attacks a second with 3 projectiles is worth 60, and an empty
    /// hand 0.
    /// </summary>
    private static float Worth(Data.WeaponDef? weapon) => weapon is null ? 0f : weapon.Damage * weapon.AttacksPerSecond * weapon.ProjectileCount;

    /// <summary>False while it is not yet in reach of the hand.</summary>
    private bool TryUse(PlayerController hero, IInteractable thing)
    {
        if (hero.CurrentInteractable != thing)
        {
            m_ArrivedAt = Math.Min(m_ArrivedAt, session.Seconds);
            // After four seconds without the offer a try is counted though nothing was pressed.
            // That leads the next plan to another side, and in the end to giving the thing up.
            if (session.Seconds - m_ArrivedAt > PatienceSeconds)
            {
                m_ArrivedAt = double.PositiveInfinity;
                Count(thing);
            }

            return false;
        }

        m_ArrivedAt = double.PositiveInfinity;
        legs.Stand();
        if (session.Seconds < m_NextPress || !hero.IsUseReady)
            return true;

        // Asked before the press is counted, so waiting for the partner costs no tries. True keeps
        // the hero standing there.
        if (Shares && IsPartners(thing))
            return true;

        m_NextPress = session.Seconds + PressGapSeconds;
        // Count has to run for each press, as it also keeps the tally. Only the first three tries
        // are noted as progress, so pressing an exit over and over does not pass for getting on.
        if (Count(thing) <= MostTries)
            session.Progress.Note();
        hands.Do(Deed.Interact);
        // The next plan waits half a second, so that the press can take effect before the thing is
        // judged again.
        m_NextPlan = session.Seconds + PressGapSeconds;
        return true;
    }

    private bool IsPartners(IInteractable thing)
    {
        var key = KeyOf(thing);
        // The count is read before the new entry goes in. The first thing, met at second 10, is
        // left until 16; the second gets 0, which is past, and is used at once; the third waits
        // again.
        if (!m_LeftUntil.TryGetValue(key, out double until))
            m_LeftUntil[key] = until = m_LeftUntil.Count % 2 == 0 ? session.Seconds + SecondsLeftToPartner : 0;
        return session.Seconds < until;
    }

    private int Count(IInteractable thing) => m_Tries[KeyOf(thing)] = m_Tries.GetValueOrDefault(KeyOf(thing)) + 1;

    /// <summary>
    /// Null when no cell of the last spread fits. Call Spread first, or the way starts from an old
    /// place.
    /// </summary>
    private List<Vector2Int>? WayTo(Predicate<Vector2Int> isGoal) => m_Ways.Nearest(isGoal) is { } cell ? m_Ways.To(cell) : null;

    /// <summary>When a thing's turn has come: what leads off the floor waits until nothing else is left.</summary>
    private enum Turn { First, Rift, Exit }
}
