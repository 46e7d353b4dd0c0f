/*
 * Marks the middle cell of a room with a circle and a flickering light, and pays each standing
 * hero who comes within 1.3 units of it. Tick measures the distance and m_Paid keeps who has been
 * paid; TrialContent's Pay drops the gold, and gear for the unhurt.
 */
using Veyldrift.Contracts;

namespace Veyldrift.Dungeon;

/// <summary>A way over traps and pits to the glowing heart of the room, which pays each hero once.</summary>
[Event(RoomVariant.EventParkour, Width = 17, Height = 13, SpareWidth = 4, SpareHeight = 2, FromAct = 1)]
internal class ParkourContent : TrialContent
{
    private const float Reach = 1.3f;

    private static readonly Color s_SigilColor = new(1f, 0.82f, 0.45f, 0.35f);
    private static readonly Color s_Light = new(1f, 0.8f, 0.45f);

    private MemberSet m_Paid;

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
        foreach (var hero in Party.Standing)
        {
            // The distance comes first because Add also records the hero; the other way round they
            // would count as paid while still far away.
            if ((hero.Position - Heart).LengthSquared > Reach * Reach || !m_Paid.Add(Party.Of(hero)))
                continue;

            // Pay looks at the acting member to see who was hurt, so the hero has to act here.
            // Floor 10 gives 52 gold.
            using (Party.Act(hero))
                Pay(Heart, 4 * Floor.GlobalFloor + 12);
        }
    }

    protected bool IsInside(IPlayer? hero) => hero.Exists() && Plan.Rect.Contains(CellGrid.WorldToCell(hero.Position));
}
