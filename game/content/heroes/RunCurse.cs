using Veyldrift.Stats;

namespace Veyldrift.Data;

/// <summary>A weakness that stays with a hero for the rest of the run.</summary>
/// <param name="TextKey">Says which it is, and what it takes.</param>
public sealed record RunCurse(StatMod Weakness, string TextKey)
{
    /// <summary>What is caught by robbing a pilgrim.</summary>
    public static RunCurse Straw { get; } = new(StatMod.Pct(StatType.Damage, -0.15f), "ui.dungeon.event.curse.weak");

    public static IReadOnlyList<RunCurse> All { get; } =
    [
        new(StatMod.Flat(StatType.MoveSpeed, -0.6f),   "ui.dungeon.event.curse.slow"),
        Straw,
        new(StatMod.Flat(StatType.LightRadius, -0.4f), "ui.dungeon.event.curse.dark"),
        new(StatMod.Pct(StatType.MaxShield, -0.3f),    "ui.dungeon.event.curse.frail"),
    ];

    /// <summary>Runs remember only the weakness.</summary>
    public static RunCurse? Of(StatMod weakness) => All.FirstOrDefault(curse => curse.Weakness.Stat == weakness.Stat);
}
