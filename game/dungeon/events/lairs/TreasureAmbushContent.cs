/*
 * Springs a fight when the bait is opened. Build spawns the chest and subscribes to chest
 * openings; OnChestOpened picks out its own chest by distance and begins the encounter, and Reward
 * pays out the gold. Teardown ends the subscription.
 */
using Veyldrift.Contracts;
using Veyldrift.Localization;

namespace Veyldrift.Dungeon;

/// <summary>A lone chest that is bait: whoever opens it has to fight for the rest of the gold.</summary>
internal sealed class TreasureAmbushContent : CombatContent
{
    private const int FirstGoldFloor = 7;
    /// <summary>
    /// Squared so that the distance can be compared without a root: 1.5 * 1.5 = 2.25.
    /// </summary>
    private const float ReachSquared = 1.5f * 1.5f;

    private static readonly Color s_SigilColor = new(1f, 0.45f, 0.3f, 0.4f);
    private static readonly Color s_Light = new(1f, 0.6f, 0.35f);
    private static readonly Color s_Alarm = new(1f, 0.45f, 0.4f);

    private readonly Subscriptions m_Heard = new();
    /// <summary>
    /// Set once and never reset. It stops a second opening nearby from starting the fight again,
    /// and it spends the circle.
    /// </summary>
    private bool m_IsSprung;

    private Vector2 ChestSpot => CellGrid.CellCenter(CenterCell);

    public override bool IsDiscovery => true;

    public override void Reserve() => ReserveRect(RectInt.Around(CenterCell, 1));

    public override void Build()
    {
        RoomKit.Circle(Room, ChestSpot, s_SigilColor, width: 1.5f).SpendWhen(() => m_IsSprung);
        // The light is placed relative to the room, hence the subtraction, whereas the circle and
        // the chest take the spot as it is.
        FloorDecorator.AddLight(Room.SceneObject, ChestSpot + new Vector2(0f, 0.6f) - Room.Center, s_Light, intensity: 0.9f, radius: 3.4f);

        string tier = Floor.GlobalFloor >= FirstGoldFloor ? "gold" : "iron";
        DRefs.Try((ChestSpot, tier), static it => DRefs.Loot?.SpawnChest(it.ChestSpot, it.tier), "event.ambush.chest");
        m_Heard.Listen<ChestOpenedEvent>(OnChestOpened);
    }

    /// <summary>The fight waits for the chest.</summary>
    public override void OnFirstEnter() { }

    public override void Teardown()
    {
        // Before the base tears down, so that a chest opened later cannot reach this content any
        // more.
        m_Heard.Clear();
        base.Teardown();
    }

    protected override void Reward()
    {
        // One pile for each member, at their own place but kept inside the room. On global floor 7
        // each holds 12 + 3 * 7 = 33.
        foreach (var member in Party.Each)
            RoomKit.DropGold(ClampInside(PlaceOf(member)), 12 + 3 * Floor.GlobalFloor);
    }

    /// <summary>Other chests may lie in the room.</summary>
    private void OnChestOpened(ChestOpenedEvent chest)
    {
        // The event carries only a position to go by, so the nearest thing to an identity is lying
        // within 1.5 units of the chest's spot.
        if (m_IsSprung || (chest.Position - ChestSpot).LengthSquared > ReachSquared)
            return;

        m_IsSprung = true;
        Cue.Toast(Loc.T("ui.dungeon.event.ambush.start"), color: s_Alarm);
        Cue.Shake(0.3f);
        BeginEncounter();
    }
}
