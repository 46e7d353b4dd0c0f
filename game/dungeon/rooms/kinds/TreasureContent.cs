/*
 * Puts a chest in the middle of a treasure room, with a light, a circle and perhaps a captive.
 * Build chooses the tier, asks the loot service for the chest and, in a cursed room, listens for
 * opened chests. OnChestOpened picks out the room's own chest by its position and lays one random
 * weakness on the acting hero. Teardown ends the listening.
 */
using Veyldrift.Contracts;
using Veyldrift.Stats;

namespace Veyldrift.Dungeon;

/// <summary>A chest, and sometimes a captive beside it. Whoever opens a cursed chest pays with a weakness.</summary>
internal sealed class TreasureContent : RoomContent
{
    /// <summary>
    /// Squared, because it is compared with LengthSquared: 2.25 stands for a distance of 1.5.
    /// </summary>
    private const float ReachSquared = 1.5f * 1.5f;

    private static readonly Color s_Gold = new(1f, 0.8f, 0.45f);
    private static readonly Color s_Cursed = new(0.75f, 0.4f, 1f);
    private static readonly Color s_CurseLight = new(0.7f, 0.3f, 1f);

    /// <summary>
    /// One entry is drawn with equal chance. Each weakness stands beside the key of the text that
    /// is passed along with it.
    /// </summary>
    private static readonly (StatMod Weakness, string TextKey)[] s_Curses =
    [
        (StatMod.Flat(StatType.MoveSpeed, -0.6f),   "ui.dungeon.event.curse.slow"),
        (StatMod.Pct(StatType.Damage, -0.15f),      "ui.dungeon.event.curse.weak"),
        (StatMod.Flat(StatType.LightRadius, -0.4f), "ui.dungeon.event.curse.dark"),
        (StatMod.Pct(StatType.MaxShield, -0.3f),    "ui.dungeon.event.curse.frail"),
    ];

    private readonly Subscriptions m_Heard = new();
    private bool m_IsCurseLaid;

    private bool IsCursed => Plan.Variant == RoomVariant.TreasureCursed;

    private Vector2 ChestSpot => CellGrid.CellCenter(CenterCell);

    public override bool IsDiscovery => IsCursed;

    public override void Reserve() => ReserveRect(RectInt.Around(CenterCell, 1));

    public override void Build()
    {
        string tier = IsCursed ? CursedTier() : DrawTier();
        var color = IsCursed ? s_Cursed : s_Gold;
        PropFactory.Circle(Room.SceneObject, ChestSpot, color.WithAlpha(IsCursed ? 0.5f : 0.35f), new Vector2(1.4f, 1f));
        // The light is placed relative to the room's object, so Room.Center is taken off; the
        // circle above takes the spot as it is.
        FloorDecorator.AddLight(
            Room.SceneObject, ChestSpot + new Vector2(0f, 0.6f) - Room.Center, color, intensity: 0.8f, radius: 3.2f);

        if (RescueCage.ForTreasure(Floor) is { } captive)
            RescueCage.Spawn(Room.SceneObject, Floor.Theme, ChestSpot + new Vector2(-2.5f, 0.2f), captive);
        string? nameKey = IsCursed ? "ui.dungeon.event.name.cursed_chest" : null;
        DRefs.Try((ChestSpot, tier, nameKey), static it => DRefs.Loot?.SpawnChest(it.ChestSpot, it.tier, nameKey: it.nameKey), "loot.treasure");
        if (IsCursed)
            m_Heard.Listen<ChestOpenedEvent>(OnChestOpened);
    }

    /// <summary>
    /// Without this, the handler would still answer to chests opened after the room is gone.
    /// </summary>
    public override void Teardown() => m_Heard.Clear();

    /// <summary>
    /// Iron up to floor 3, gold from floor 4. Nothing is drawn from Rng here.
    /// </summary>
    private string CursedTier() => Floor.GlobalFloor > 3 ? "gold" : "iron";

    /// <summary>
    /// The draws come one after another, so each chance applies to what the earlier ones left. From
    /// floor 7 on that makes 6% mimic, about 28% gold (0.94 * 0.3), about 39% iron and the rest
    /// wood. Floors 1 and 2 give a mimic or wood, and lower ones wood without a draw.
    /// </summary>
    private string DrawTier()
    {
        if (Floor.GlobalFloor < 1)
            return "wood";
        if (Rng.Chance(0.06f))
            return "mimic";
        if (Floor.GlobalFloor >= 7 && Rng.Chance(0.3f))
            return "gold";
        return Floor.GlobalFloor >= 3 && Rng.Chance(0.6f) ? "iron" : "wood";
    }

    /// <summary>Only the room's own chest is cursed; others may have been dropped beside it.</summary>
    private void OnChestOpened(ChestOpenedEvent chest)
    {
        if (m_IsCurseLaid || (chest.Position - ChestSpot).LengthSquared > ReachSquared)
            return;

        // Set before the hero is looked up, so the room's curse is spent by the first opening,
        // even if no hero is found.
        m_IsCurseLaid = true;
        if (Party.Acting.Hero.OrNone() is { } hero)
            Curse(hero);
    }

    private void Curse(IPlayer hero)
    {
        var (weakness, textKey) = s_Curses[Rng.Range(0, s_Curses.Length)];
        RoomKit.Curse(hero, "event.chest.curse", weakness, textKey);
        Cue.LightFlash(hero.Position, s_CurseLight, intensity: 1.5f, radius: 4f, seconds: 0.5f);
        Cue.Sfx("sfx.ui_error", hero.Position);
    }
}
