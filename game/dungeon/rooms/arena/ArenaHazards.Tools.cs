using Veyldrift.Combat;
using Veyldrift.Contracts;

namespace Veyldrift.Dungeon;

// What all hazards need: heroes to aim at and to hit, free floor, and a floor that does not shake all the time.
public sealed partial class ArenaHazards
{
    private const CellFlags Taken = CellFlags.AnyHazard | CellFlags.Blocked | CellFlags.Doorway;
    private const float WeakShake = 0.2f;
    private const float WeakShakePause = 0.12f;

    private readonly List<(SceneObject? Mark, double Until)> m_Warnings = [];
    private double m_NextWeakShakeAt;

    /// <summary>The room's cells that were free when the fight began.</summary>
    internal List<Vector2Int> Cells { get; }

    /// <summary>The box around the <see cref="Cells"/>.</summary>
    internal Rect Area { get; }

    internal Vector2 Center { get; }

    internal Vector2 BossPosition => m_Boss.OrNone()?.Transform.Position ?? Center;

    internal Color StoneTint => Color.Lerp(new Color(0.78f, 0.74f, 0.7f), Floor.Theme.FloorTint, 0.4f);

    private static bool IsAnyHeroAlive => Party.Own.LivingHero.Exists() || Party.Friend.LivingHero.Exists();

    /// <summary>Ignored when the hero dashed through it.</summary>
    public static DamageResult HitHero(IPlayer? hero, DamageInfo hit) =>
        hero.OrNone() is { IsDashing: false, IsAlive: true } body ? body.Health.TakeDamage(hit) : new DamageResult { Ignored = true };

    /// <summary>Where the living hero nearest to the point is, or the middle of the room.</summary>
    internal Vector2 HeroNear(Vector2 from, out Vector2 velocity)
    {
        var hero = Party.Nearest(from);
        velocity = hero.OrNone()?.Velocity ?? Vector2.Zero;
        return hero.OrNone()?.Position ?? Center;
    }

    /// <summary>A hit of the arena. It grows with the enemies' damage and always inflicts its status.</summary>
    /// <param name="dot">The hit is one of many that follow each other.</param>
    internal DamageInfo Hit(
        float damage, Element element, StatusType status = StatusType.None, float power = 0f, float duration = 0f, bool dot = false) =>
        DRefs.HazardHit(DRefs.HazardDamage(damage), m_Boss.Exists() ? m_Boss.SceneObject : Root, element, status, power, duration, dot);

    /// <summary>The cell belongs to the room, and nothing stands or lies on it.</summary>
    internal bool IsFree(Vector2Int cell) => IsOpen(cell) && !Floor.Grid.Has(cell.X, cell.Y, Taken);

    internal Vector2 FreePointNear(Vector2 near, float spread)
    {
        for (int i = 0; i < 14; i++)
        {
            var point = near + (i < 10 ? 1f : 0.4f) * spread * Rng.InsideUnitCircle();
            if (IsFree(CellGrid.WorldToCell(point)))
                return point;
        }

        for (int i = 0; i < 20 && Cells.Count > 0; i++)
        {
            var cell = Rng.Pick(Cells);
            if (IsFree(cell))
                return CellGrid.CellCenter(cell);
        }

        return Center;
    }

    /// <summary>Marks a circle for something that comes in so many seconds, unless the fight ends before.</summary>
    internal void WarnAround(Vector2 center, float radius, float seconds, Color color) =>
        Remember(Cue.TelegraphCircle(center, radius, seconds, color), seconds);

    /// <summary>Marks a line for something that comes in so many seconds, unless the fight ends before.</summary>
    internal void WarnAlong(Vector2 from, Vector2 direction, float length, float width, float seconds, Color color) =>
        Remember(Cue.TelegraphLine(from, direction, length, width, seconds, color), seconds);

    /// <summary>Weak shakes come only now and then, or the floor would never rest.</summary>
    internal void Shake(float trauma)
    {
        if (trauma < WeakShake && Clock.PreciseTime < m_NextWeakShakeAt)
            return;

        m_NextWeakShakeAt = Clock.PreciseTime + WeakShakePause;
        Cue.Shake(trauma);
    }

    /// <summary>A mark whose time is over may already warn of something else.</summary>
    private void Remember(SceneObject? mark, float seconds)
    {
        m_Warnings.RemoveAll(static warning => warning.Until <= Clock.PreciseTime);
        m_Warnings.Add((mark, Clock.PreciseTime + seconds));
    }

    private void DropWarnings()
    {
        foreach (var (mark, until) in m_Warnings)
        {
            if (until > Clock.PreciseTime)
                mark.OrNone()?.Active = false;
        }

        m_Warnings.Clear();
    }

    private static Rect AreaOf(RoomPlan plan, List<Vector2Int> cells)
    {
        if (cells.Count == 0)
            return new Rect(plan.Rect.XMin + 1, plan.Rect.YMin + 1, plan.Rect.Width - 2, plan.Rect.Height - 2);

        int left = cells.Min(static cell => cell.X), bottom = cells.Min(static cell => cell.Y);
        return new Rect(left, bottom, cells.Max(static cell => cell.X) - left + 1, cells.Max(static cell => cell.Y) - bottom + 1);
    }

    private bool IsOpen(Vector2Int cell) =>
        Floor.Grid.RoomAt(cell.X, cell.Y) == Plan.Index && Floor.Grid.IsWalkable(cell.X, cell.Y)
        && !Floor.Grid.Has(cell.X, cell.Y, CellFlags.Doorway);
}
