/*
 * Peoples a floor's rooms with critters and drives them from one tick. Build adds the component
 * and calls Populate, which sets the floor, the kinds and Rng that everything else relies on, then
 * makes one den per suitable room. OnTick renews the view and the hero positions first, because
 * the fight check, the alarm and the newcomers read them. Critters that are gone stay in
 * m_Critters as spares, and TakeSpare hands them out again before it creates more.
 */
using Veyldrift.Contracts;
using Veyldrift.FX;

namespace Veyldrift.Dungeon;

/// <summary>
/// The beetles, moths and fireflies of a floor. Out of the player's sight they stand still, and newcomers replace those that fled.
/// </summary>
public sealed class RoomCritters : Component
{
    private const int CrowdSalt = 0x5C17;
    private const int MotionSalt = 0x3E9B;
    private const int SmallestRoom = 4;
    private const int CellsPerCritter = 14;
    private const int SpotTries = 20;
    private const float MainKindShare = 0.65f;
    /// <summary>
    /// A longer frame counts as this much, so after a half-second hitch they move on by 0.1 seconds
    /// only.
    /// </summary>
    private const float LongestStep = 0.1f;
    private const float FightCheckEvery = 0.1f;
    private const float ViewMargin = 1.5f;
    private const int Clearance = 3;
    private const float CompanyRadius = 1.6f;

    private readonly List<Critter> m_Critters = new(64);
    private readonly List<CritterDen> m_Dens = [];
    private readonly List<Vector2> m_Heroes = new(2);
    private FloorInstance m_Floor = null!;
    private CritterKind[] m_Kinds = [];
    private Interval m_FightCheck = new(FightCheckEvery);
    private Interval m_Respawn;
    /// <summary>
    /// Null while no view is known; then every critter counts as seen, and a newcomer may appear in
    /// any den.
    /// </summary>
    private Rect? m_View;

    internal CellGrid Grid => m_Floor.Grid;

    internal Rng Rng { get; private set; } = null!;

    /// <summary>Seconds for which they have been moving.</summary>
    internal float Time { get; private set; }

    /// <summary>Peoples a floor. None if nothing found a place there.</summary>
    public static RoomCritters? Build(FloorInstance? floor)
    {
        if (floor is null || !floor.Root.Exists() || floor.Mode == RunMode.Tutorial)
            return null;

        var critters = new SceneObject("Critters", floor.Root).Add<RoomCritters>();
        critters.Populate(floor);
        // A critter can only come from a den, so a component that survives this check has at least
        // one den for BringNewcomer to draw from.
        if (critters.m_Critters.Count > 0)
            return critters;

        critters.SceneObject.Destroy();
        return null;
    }

    /// <summary>
    /// Searches the positions gathered in this tick by squared distance. Of two equally near heroes
    /// the earlier one wins, and without heroes the result is null.
    /// </summary>
    internal Vector2? NearestHero(Vector2 from)
    {
        Vector2? nearest = null;
        foreach (var hero in m_Heroes)
        {
            if (nearest is not { } known || (hero - from).LengthSquared < (known - from).LengthSquared)
                nearest = hero;
        }

        return nearest;
    }

    protected override void OnTick(float deltaTime)
    {
        if (deltaTime <= 0f)
            return;

        deltaTime = MathF.Min(deltaTime, LongestStep);
        Time += deltaTime;
        m_View = FxView.TryGetViewRect(out var view, ViewMargin) ? view : null;
        m_Heroes.Clear();
        foreach (var member in Party.Members)
        {
            if (member.Hero.OrNone() is { } hero)
                m_Heroes.Add(hero.Position);
        }

        if (m_FightCheck.Tick(deltaTime))
            WatchFights();

        foreach (var critter in m_Critters)
        {
            if (!critter.IsGone)
                Tick(critter, deltaTime);
        }

        // Newcomers wait until the loop is over, since TakeSpare may add to m_Critters and a list
        // must not grow while it is enumerated.
        if (m_Respawn.Tick(deltaTime))
        {
            // The next wait is drawn whether or not a den can take anyone, so a failed attempt
            // costs a full wait.
            WaitForNewcomer();
            BringNewcomer();
        }
    }

    private void Populate(FloorInstance floor)
    {
        m_Floor = floor;
        m_Kinds = CritterTraits.KindsFor(floor.BiomeId);
        Rng = new Rng(floor.Seed ^ MotionSalt);
        // Placement draws from its own sequence, so the number of draws made here, which varies
        // with the quality tier, does not shift what Rng yields later.
        var rng = new Rng(floor.Seed ^ CrowdSalt);
        foreach (var room in floor.Plan.Rooms)
        {
            if (room.Hidden || room.Rect.Width < SmallestRoom || room.Rect.Height < SmallestRoom)
                continue;

            // The area sets a ceiling by integer division: a 4 by 4 room allows 16 / 14 + 1 = 2, a
            // 7 by 6 room 42 / 14 + 1 = 4.
            int count = Thin(Math.Min(rng.Range(2, 6), room.Rect.Width * room.Rect.Height / CellsPerCritter + 1), rng);
            var den = new CritterDen(room, rng.Pick(m_Kinds), count);
            m_Dens.Add(den);
            for (int i = 0; i < count; i++)
                Settle(den, fadesIn: false, rng);
        }

        WaitForNewcomer();
    }

    private static int Thin(int count, Rng rng) => QualityTier.Current switch
    {
        0 => Math.Min(count, rng.Chance(0.5f) ? 1 : 2),
        1 => Math.Min(count, 3),
        _ => count,
    };

    /// <summary>
    /// Tries random cells of the den's rectangle and gives up quietly after SpotTries, so a den may
    /// hold fewer than planned. The second pick can also yield the main kind, whose share is
    /// therefore at least 0.65.
    /// </summary>
    private void Settle(CritterDen den, bool fadesIn, Rng rng)
    {
        var kind = rng.Chance(MainKindShare) ? den.Main : rng.Pick(m_Kinds);
        for (int attempt = 0; attempt < SpotTries; attempt++)
        {
            int x = rng.Range(den.Room.Rect.XMin, den.Room.Rect.XMax), y = rng.Range(den.Room.Rect.YMin, den.Room.Rect.YMax);
            // Lying in the rectangle is not enough: the grid must also assign the cell to this
            // very room.
            if (!Grid.IsSpawnable(x, y) || Grid.RoomAt(x, y) != den.Room.Index)
                continue;

            var spot = new Vector2(x + rng.Range(0.2f, 0.8f), y + rng.Range(0.2f, 0.8f));
            TakeSpare(kind).Appear(den, spot, fadesIn, rng);
            return;
        }
    }

    private Critter TakeSpare(CritterKind kind)
    {
        foreach (var critter in m_Critters)
        {
            if (critter.IsGone && critter.Kind == kind)
                return critter;
        }

        m_Critters.Add(CritterArt.Sheet(kind).Flies ? new FlyingCritter(this, kind) : new CrawlingCritter(this, kind));
        return m_Critters[^1];
    }

    private void Tick(Critter critter, float deltaTime)
    {
        if (m_View is { } view && !view.Contains(critter.Position))
        {
            // One that is already fleeing disappears as soon as it leaves the view, while a calm
            // one just stops being ticked.
            if (!critter.IsCalm)
                critter.Vanish();
            return;
        }

        if (critter.IsCalm)
            LookOut(critter);
        critter.Tick(deltaTime);
    }

    /// <summary>Whoever sees a hero come near takes its neighbours along.</summary>
    private void LookOut(Critter critter)
    {
        foreach (var hero in m_Heroes)
        {
            // The first hero in range decides the direction of flight, even if another is nearer.
            if (Vector2.Distance(hero, critter.Position) >= critter.AlarmDistance)
                continue;

            critter.Startle(hero, Rng.Range(0f, 0.08f));
            foreach (var other in m_Critters)
            {
                // Comparing dens keeps the alarm from spreading to critters in the next room. The
                // longer delay lets neighbours start after the one that saw the hero.
                if (other.IsCalm && other.Den == critter.Den && Vector2.Distance(other.Position, critter.Position) <= CompanyRadius)
                    other.Startle(hero, Rng.Range(0.1f, 0.3f));
            }

            return;
        }
    }

    private void WatchFights()
    {
        foreach (var den in m_Dens)
        {
            bool isFighting = m_Floor.Room(den.Room.Index).OrNone() is { InCombat: true };
            // Only the start of a fight scatters them; the stored flag also keeps newcomers away
            // until it ends.
            if (isFighting && !den.IsFighting)
                Scatter(den);
            den.IsFighting = isFighting;
        }
    }

    private void Scatter(CritterDen den)
    {
        foreach (var critter in m_Critters)
        {
            if (critter.IsCalm && critter.Den == den)
                critter.Startle(NearestHero(critter.Position) ?? den.Room.WorldCenter, Rng.Range(0f, 0.45f));
        }
    }

    private void WaitForNewcomer() => m_Respawn.DueIn(QualityTier.Current == 0 ? Rng.Range(30f, 50f) : Rng.Range(20f, 40f));

    /// <summary>Newcomers appear one at a time, and only where nobody looks.</summary>
    private void BringNewcomer()
    {
        int first = Rng.Range(0, m_Dens.Count);
        // Starts at a random den and goes round once: with five dens and first = 3 the order is 3,
        // 4, 0, 1, 2.
        for (int i = 0; i < m_Dens.Count; i++)
        {
            var den = m_Dens[(first + i) % m_Dens.Count];
            Rect area = den.Room.Rect.Grown(Clearance);
            if (den.IsFighting || den.Count >= den.Capacity || (m_View is { } view && view.Overlaps(area)))
                continue;

            Settle(den, fadesIn: true, Rng);
            return;
        }
    }
}
