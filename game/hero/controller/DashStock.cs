namespace Veyldrift.Player;

/// <summary>How many dashes a hero has ready, and how near the next one is.</summary>
internal sealed class DashStock
{
    private const int MostCharges = 4;

    private float m_Recharge;

    public int Ready { get; private set; }

    /// <summary>What effects grant on top of the one dash that every hero has.</summary>
    public int Bonus { get; set; }

    public int Max => Math.Clamp(1 + Bonus, 1, MostCharges);

    /// <summary>The share of the next charge that is still missing; 0 while one is ready.</summary>
    public float Missing01(float secondsPerCharge) => Ready > 0 ? 0f : 1f - Maths.Clamp01(m_Recharge / secondsPerCharge);

    public void Tick(float deltaTime, float secondsPerCharge)
    {
        DropExcess();
        if (Ready < Max)
            m_Recharge += deltaTime;
        for (; Ready < Max && m_Recharge >= secondsPerCharge; Ready++)
            m_Recharge -= secondsPerCharge;
        if (Ready == Max)
            m_Recharge = 0f;
    }

    /// <summary>The count of an online guest's dashes may lag a little behind its own game's.</summary>
    public void Spend() => Ready = Math.Max(0, Ready - 1);

    public void Fill() => Ready = Max;

    public void DropExcess() => Ready = Math.Min(Ready, Max);

    /// <summary>New charges come ready.</summary>
    public void AddBonus(int delta)
    {
        int before = Max;
        Bonus = Math.Max(0, Bonus + delta);
        Ready = Math.Min(Max, Ready + Math.Max(0, Max - before));
    }

    /// <summary>False when none was missing.</summary>
    public bool Refund(int count)
    {
        if (count <= 0 || Ready >= Max)
            return false;

        Ready = Math.Min(Max, Ready + count);
        return true;
    }
}
