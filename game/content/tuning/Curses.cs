using Veyldrift.Stats;

namespace Veyldrift.Data;

/// <summary>The weaknesses that chests and pilgrims lay upon a hero until the run ends.</summary>
public static class Curses
{
    public static readonly (StatMod Weakness, string TextKey) Straw = (StatMod.Pct(StatType.Damage, -0.15f), "ui.dungeon.event.curse.weak");

    public static IReadOnlyList<(StatMod Weakness, string TextKey)> All { get; } =
    [
        (StatMod.Flat(StatType.MoveSpeed, -0.6f),   "ui.dungeon.event.curse.slow"),
        Straw,
        (StatMod.Flat(StatType.LightRadius, -0.4f), "ui.dungeon.event.curse.dark"),
        (StatMod.Pct(StatType.MaxShield, -0.3f),    "ui.dungeon.event.curse.frail"),
    ];

    /// <summary>The text that names it; none for a weakness that is not among them.</summary>
    public static string? TextKeyOf(StatMod weakness) => All.FirstOrDefault(curse => curse.Weakness.Stat == weakness.Stat).TextKey;
}
