using Veyldrift.Contracts;

namespace Veyldrift.Dungeon;

/// <summary>
/// A ring under each hero who fights, in the colour of its player. It tells who is in combat when two heroes stand in different rooms.
/// </summary>
public sealed class HeroCombatRing : Component
{
    private readonly CombatMark?[] m_Marks = new CombatMark?[Party.MostMembers];
    private FloorInstance? m_Floor;
    private Func<bool>? m_IsOwnFighting;

    public static HeroCombatRing? Build(FloorInstance? floor)
    {
        if (floor is null || !floor.Root.Exists())
            return null;

        var ring = new SceneObject(nameof(HeroCombatRing), floor.Root).Add<HeroCombatRing>();
        ring.m_Floor = floor;
        return ring;
    }

    /// <summary>For an online guest, whose device has no rooms of its own: the ring of its own hero.</summary>
    public static HeroCombatRing BuildOwn(SceneObject? parent, Func<bool> fighting)
    {
        var ring = new SceneObject("HeroCombatRing (own)", parent).Add<HeroCombatRing>();
        ring.m_IsOwnFighting = fighting;
        return ring;
    }

    /// <summary>After the heroes have moved.</summary>
    protected override void OnLateTick(float deltaTime)
    {
        if (m_IsOwnFighting is null)
        {
            Track(0, Party.Own.Hero, deltaTime);
            Track(1, Party.Friend.Hero, deltaTime);
        }
        else
        {
            Track(1, Party.Own.Hero, deltaTime);
        }
    }

    private void Track(int seat, IPlayer? hero, float deltaTime)
    {
        if (!hero.Exists() || !hero.IsAlive)
        {
            m_Marks[seat]?.Hide();
            return;
        }

        // The guest draws the ring of its own hero.
        var mark = m_Marks[seat] ??= new CombatMark(SceneObject, isFriend: seat == 1);
        mark.IsHostOnly = seat == 1 && m_Floor is not null && Party.Friend.IsOnline;
        mark.Follow(hero, IsFighting(hero.Position), deltaTime);
    }

    private bool IsFighting(Vector2 feet)
    {
        if (m_IsOwnFighting is not null)
            return DRefs.Guard.Ask(m_IsOwnFighting, static isFighting => isFighting(), "ring.fighting", neutral: false);
        if (m_Floor is null)
            return false;

        var (x, y) = CellGrid.WorldToCell(feet);
        return m_Floor.Room(m_Floor.Grid.RoomAt(x, y)).OrNone() is { InCombat: true };
    }
}
