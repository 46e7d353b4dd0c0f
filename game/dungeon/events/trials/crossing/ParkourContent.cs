using Veyldrift.Contracts;

namespace Veyldrift.Dungeon;

/// <summary>A way over traps and pits to the glowing heart of the room, which pays each hero once.</summary>
[Event(RoomVariant.EventParkour, Width = 17, Height = 13, SpareWidth = 4, SpareHeight = 2, FromAct = 1)]
internal class ParkourContent : TrialContent
{
    private const float Reach = 1.3f;
    private const float SmallestHurt = 0.01f;

    private static readonly Color s_SigilColor = new(1f, 0.82f, 0.45f, 0.35f);
    private static readonly Color s_Light = new(1f, 0.8f, 0.45f);

    private bool m_IsHostPaid;
    private bool m_IsMatePaid;
    private bool m_WasMateHit;
    private float m_MateHealth;

    protected Vector2 Heart => CellGrid.CellCenter(CenterCell);

    public override void Reserve() => ReserveCell(CenterCell);

    public override void Build()
    {
        RoomKit.Circle(Room, Heart, s_SigilColor, width: 1.3f);
        var heart = new SceneObject("CrossingHeart", Room.SceneObject, Heart);
        DungeonLights.Attach(heart, s_Light, intensity: 0.8f, radius: 3.2f, flicker: true);
    }

    public override void Tick(float deltaTime)
    {
        WatchMate(CoopState.Companion);
        m_IsHostPaid = m_IsHostPaid || PayIfThere(PlayerRef.Host, WasHit);
        m_IsMatePaid = m_IsMatePaid || PayIfThere(CoopState.Companion, m_WasMateHit);
    }

    protected bool IsInside(IPlayer? hero) => hero.Exists() && Plan.Rect.Contains(CellGrid.WorldToCell(hero.Position));

    /// <summary>The room is told only of the hits of this device's hero.</summary>
    private void WatchMate(IPlayer? mate)
    {
        float health = mate.Exists() && mate.Health.Exists() ? mate.Health.Current : 0f;
        m_WasMateHit |= health < m_MateHealth - SmallestHurt && IsInside(mate);
        m_MateHealth = health;
    }

    private bool PayIfThere(IPlayer? hero, bool wasHit)
    {
        if (!hero.Exists() || !hero.IsAlive || (hero.Position - Heart).LengthSquared > Reach * Reach)
            return false;

        using (CoopSeat.Act(hero))
            Pay(Heart, 4 * Floor.GlobalFloor + 12, withGear: !wasHit);
        return true;
    }
}
