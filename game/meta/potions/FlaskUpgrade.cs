using Veyldrift.Save;

namespace Veyldrift.Meta;

/// <summary>One way in which the alchemist improves the flask, for gold and for good.</summary>
public sealed class FlaskUpgrade
{
    private const float PlainHeal = 0.35f;
    private const float HealPerPotency = 0.1f;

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

    /// <summary>What one charge heals, as a share of full health.</summary>
    public static float Heal => (1f + HealPerPotency * Potency.Level) * PlainHeal;

    public int MaxLevel => m_Prices.Length;

    public int Level => (int)Math.Clamp(Profile.Data.Counter(m_Counter), 0, MaxLevel);

    /// <summary>The price of the next level; none at the highest.</summary>
    public int? Price => Level < MaxLevel ? m_Prices[Level] : null;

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
