/*
 * Rewards a hero who reaches the chest without having been hurt. Build lays the circle, the lamp
 * and the chest, OnHeroHurt gathers the hurt members in m_Hurt, and Tick looks for a standing hero
 * who is close enough and not among them. The first one found triggers Pay, and m_HasPaid then
 * closes the prize for the whole party.
 */
using Veyldrift.Contracts;
using Veyldrift.Localization;

namespace Veyldrift.Dungeon;

/// <summary>A chest inside rings of timed spikes, which the floor lays by itself. Whoever gets there unhurt finds gold beside it.</summary>
[Event(RoomVariant.EventTraps, Width = 15, Height = 15, Weight = 0.9f)]
internal sealed class TrapsContent : EventContent
{
    private const int GoldChestAfterFloor = 7;
    private const float Reach = 1.7f;

    private static readonly Color s_CircleColor = new(1f, 0.8f, 0.4f, 0.35f);
    private static readonly Color s_ChestLight = new(1f, 0.8f, 0.45f);
    private static readonly Color s_FlawlessToast = new(1f, 0.95f, 0.5f);

    private MemberSet m_Hurt;
    private bool m_HasPaid;

    public override bool CameraWide => true;

    private Vector2 ChestSpot => CellGrid.CellCenter(CenterCell);

    public override void Reserve() => ReserveRect(new RectInt(CenterCell.X - 1, CenterCell.Y - 1, 3, 3));

    public override void Build()
    {
        RoomKit.Circle(Room, ChestSpot, s_CircleColor, width: 1.4f);
        var lamp = new SceneObject("ChestLight", Room.SceneObject, ChestSpot + new Vector2(0f, 0.6f));
        DungeonLights.Attach(lamp, s_ChestLight, intensity: 0.9f, radius: 3.4f, flicker: true);

        string tier = Floor.GlobalFloor > GoldChestAfterFloor ? "gold" : "iron";
        DRefs.Try((ChestSpot, tier), static it => DRefs.Loot?.SpawnChest(it.ChestSpot, it.tier), "event.traps.chest");
    }

    /// <summary>
    /// Nobody is taken out of the set again: one hit costs that member the prize for good, while
    /// the others can still earn it.
    /// </summary>
    public override void OnHeroHurt(Member member) => m_Hurt.Add(member);

    public override void Tick(float deltaTime)
    {
        foreach (var hero in Party.Standing)
        {
            // m_HasPaid is asked for each hero, since Pay may set it in the middle of this loop
            // and two could arrive in the same tick.
            if (!m_HasPaid && !m_Hurt.Has(Party.Of(hero)) && (hero.Position - ChestSpot).LengthSquared <= Reach * Reach)
                Pay();
        }
    }

    private void Pay()
    {
        m_HasPaid = true;
        RoomKit.DropGold(ChestSpot + Vector2.Down, 5 * Floor.GlobalFloor + 25);
        Cue.Toast(Loc.T("ui.dungeon.event.traps.flawless"), color: s_FlawlessToast);
        Cue.Sfx("sfx.ui_reward");
    }
}
