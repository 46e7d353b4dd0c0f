/*
 * Checks the arithmetic of a StatSheet: its defaults, how flat, added and multiplied modifiers
 * combine, where the limits lie, and how sources are added, replaced and removed. The later tests
 * cover the change event, taking over sources from another sheet, the status power that StatRules
 * derives from a sheet, and that recomputing allocates nothing. xUnit makes a new instance for
 * each case, so each one starts with an unmodified sheet.
 */
using Veyldrift.Combat;
using Veyldrift.Stats;
using static Veyldrift.Stats.StatMod;
using static Veyldrift.Stats.StatType;

namespace Veyldrift.Tests;

public sealed class StatSheetTests
{
    private const float Tolerance = 1e-4f;

    private readonly StatSheet m_Sheet = new();

    [Fact]
    public void ANewSheetHoldsTheDefaults()
    {
        (StatType, float)[] expected =
        [
            (MaxHealth, 1f), (ShieldRegenPerSec, 1f), (ShieldRegenDelay, 3f), (CritChance, 0.05f), (CritDamage, 1.5f),
            (MaxEnergy, 100f), (EnergyRegenPerSec, 2f), (MoveSpeed, 4.9f), (PickupRadius, 2.8f), (FlaskCharges, 1f),
        ];

        // Only stats other than zero are compared, so a stat that is missing from the list is
        // thereby proven to be zero. The list has to follow the order of the enum.
        Assert.Equal(expected, Enum.GetValues<StatType>().Where(stat => m_Sheet.Get(stat) != 0f).Select(stat => (stat, m_Sheet.Get(stat))));
    }

    /// <summary>
    /// Stats with a base scale it: energy gives (100 + 10) * 1.5 * 1.2 = 198. Damage starts at
    /// zero, so flat and added amounts are summed: (0.1 + 0.2) * 2 = 0.6. Limits come last for
    /// speed, where 4.9 * 1.5 * 1.5 is cut to 9. For AreaSize and LightRadius the gains are capped
    /// before losses are taken off: 0.7 is cut to 0.5, and less 0.2 leaves 0.3.
    /// </summary>
    [Theory]
    //          stat             flat   added  multiplied  value
    [InlineData(MaxEnergy,       10f,   0.5f,  0.2f,       198f)]
    [InlineData(Damage,          0.1f,  0.2f,  0f,         0.3f)]
    [InlineData(Damage,          0.1f,  0.2f,  1f,         0.6f)]
    [InlineData(Damage,          -2f,   0f,    0f,         -0.9f)]
    [InlineData(AttackSpeed,     -2f,   0f,    0f,         -0.8f)]
    [InlineData(CritChance,      0f,    1f,    0f,         0.1f)]
    [InlineData(MoveSpeed,       0f,    0.5f,  0.5f,       9f)]
    [InlineData(DamageReduction, 0.9f,  0f,    0f,         0.75f)]
    [InlineData(DamageReduction, -0.2f, 0f,    0f,         0f)]
    [InlineData(AreaSize,        0.4f,  0.3f,  0f,         0.5f)]
    [InlineData(AreaSize,        0.7f,  -0.2f, 0f,         0.3f)]
    [InlineData(LightRadius,     -0.3f, 1.5f,  0f,         0.7f)]
    [InlineData(MaxShield,       10f,   0f,    -1.2f,      0f)]
    [InlineData(Luck,            -5f,   0f,    0f,         -5f)]
    public void ModifiersStackAndStop(StatType stat, float flat, float added, float multiplied, float value)
    {
        m_Sheet.AddMods("ring", Flat(stat, flat), Mult(stat, multiplied));
        m_Sheet.AddMods("boon", Pct(stat, added));

        Assert.Equal(value, m_Sheet.Get(stat), Tolerance);
    }

    [Fact]
    public void EveryChangeIsAnnouncedOnceWithTheNewValueReady()
    {
        var seen = new List<float>();
        // The handler reads the stat during the event, so a sheet that announced before its values
        // were up to date would record the old number.
        m_Sheet.Changed += () => seen.Add(m_Sheet.Get(Luck));

        m_Sheet.AddMods("dice", Flat(Luck, 1));
        // Another string object with the same text: sources are matched by equality, so this adds
        // to the first one and gives 3.
        m_Sheet.AddMods(new string("dice"), Flat(Luck, 2));
        m_Sheet.SetMods("dice", Flat(Luck, 5));
        m_Sheet.SetBase(Luck, 10);
        Assert.False(m_Sheet.RemoveSource("stranger") || m_Sheet.RemoveSource(null));
        // An empty set takes the modifiers away but keeps the source. Removing it afterwards is
        // announced too, although the value stays at 10, hence the second 10 in the list.
        m_Sheet.SetMods("dice");
        Assert.True(m_Sheet.HasSource("dice") && m_Sheet.RemoveSource("dice"));
        m_Sheet.AddMods("coin", Flat(Luck, 1));

        Assert.Equal([1, 3, 5, 15, 10, 10, 11], seen);
        Assert.Equal("source", Assert.Throws<ArgumentNullException>(() => m_Sheet.SetMods(null!)).ParamName);
    }

    [Fact]
    public void GearIsTakenOverFromAnotherSheetAsCopies()
    {
        var fresh = new StatSheet();
        fresh.AddMods("gear.new", Flat(Luck, 1));
        fresh.AddMods("class", Flat(Luck, 1000));
        m_Sheet.AddMods("gear.old", Flat(Luck, 100));
        m_Sheet.AddMods("boon", Flat(Luck, 10));

        m_Sheet.ReplaceSources(fresh, source => source is string text && text.StartsWith("gear."));
        // Changing the other sheet afterwards must not reach this one. The 11 is 1 from the new
        // gear and 10 from the boon, and a shared list would make it 12.
        fresh.AddMods("gear.new", Flat(Luck, 1));

        Assert.Equal(11, m_Sheet.Get(Luck));
    }

    /// <summary>
    /// The pool is 1 + damage + the status's own element, so Burn has 1 + 0.2 + 0.3 = 1.5. Bleed
    /// has no element here and stops at 0.1, because Damage itself goes no lower than -0.9. Freeze
    /// draws on neither and stays at 1.
    /// </summary>
    [Theory]
    [InlineData(StatusType.Burn,   0.2f,   1.5f)]
    [InlineData(StatusType.Poison, 0.2f,   1.6f)]
    [InlineData(StatusType.Shock,  0.2f,   1.7f)]
    [InlineData(StatusType.Bleed,  -0.95f, 0.1f)]
    [InlineData(StatusType.Freeze, 0.2f,   1f)]
    public void AStatusDrawsOnGeneralDamageAndItsOwnElement(StatusType status, float damage, float pool)
    {
        m_Sheet.AddMods("gear", Pct(Damage, damage), Pct(FireDamage, 0.3f), Pct(PoisonDamage, 0.4f), Pct(LightningDamage, 0.5f));
        m_Sheet.AddMods("gear", Pct(StatusPower, 0.5f));

        Assert.Equal(4f * 1.5f * pool, StatRules.HeroStatusPower(m_Sheet, status, 4f), Tolerance);
        // Without a sheet the power passes through unchanged.
        Assert.Equal(4f, StatRules.HeroStatusPower(null, status, 4f));
    }

    [Fact]
    public void RecomputingAllocatesNothing()
    {
        m_Sheet.AddMods("gear", Flat(MaxHealth, 10), Pct(Damage, 0.1f));

        Assert.Equal(0, Allocation.Of(() =>
        {
            // Changing the base makes the next read work the value out again, while the modifiers
            // were added outside the measured part.
            m_Sheet.SetBase(MaxHealth, 50);
            m_Sheet.Get(MaxHealth);
        }));
    }
}
