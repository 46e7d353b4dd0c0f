using Veyldrift.Save;
using Veyldrift.Stats;

namespace Veyldrift.Meta;

/// <summary>One way in which the alchemist improves the flask, for gold and for good.</summary>
public sealed class FlaskUpgrade
{
    private const float PlainHeal = 0.35f;
    private const float StrengthPerLevel = 0.1f;

    /// <summary>Charges on top of the hero's own.</summary>
    public static readonly FlaskUpgrade Charges = new("alchemist.flask_charges", [500, 1500, 4000]);

    public static readonly FlaskUpgrade Potency = new("alchemist.flask_potency", [400, 1600, 3600, 6400, 10_000]);

    private readonly string m_Counter;
    private readonly int[] m_Prices;

    private FlaskUpgrade(string counter, int[] prices)
    {
        m_Counter = counter;
        m_Prices = prices;
    }

    /// <summary>What each charge heals on top, as a share of what it heals by itself.</summary>
    public static float Strength => StrengthPerLevel * Potency.Level;

    /// <summary>What every hero of this profile has of it.</summary>
    public static IEnumerable<StatMod> Bonuses => new[]
    {
        StatMod.Flat(StatType.FlaskCharges, Charges.Level),
        StatMod.Flat(StatType.FlaskStrength, Strength),
    }.Where(static bonus => bonus.Value > 0f);

    public int MaxLevel => m_Prices.Length;

    public int Level => (int)Math.Clamp(Profile.Data.Counter(m_Counter), 0, MaxLevel);

    /// <summary>The price of the next level; none at the highest.</summary>
    public int? Price => Level < MaxLevel ? m_Prices[Level] : null;

    /// <summary>What one charge of so strong a flask heals, as a share of full health.</summary>
    public static float HealAt(float strength) => (1f + strength) * PlainHeal;

    public bool TryBuy()
    {
        int next = Level + 1;
        if (Price is not { } gold || !Profile.TrySpend("gold", gold, "alchemist"))
            return false;

        Profile.Data.Counters[m_Counter] = next;
        Profile.MarkDirty();
        return true;
    }
}
