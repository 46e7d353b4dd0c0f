namespace Veyldrift.Net.Mirror;

/// <summary>How much of something a host may make its guest spend, roughly counted. No real game comes near it.</summary>
internal sealed class MirrorBudget(double most)
{
    private double m_Taken;

    public bool TryTake(double amount)
    {
        if (m_Taken + amount > most)
            return false;

        m_Taken += amount;
        return true;
    }

    /// <summary>To be asked before the memory is reserved.</summary>
    public void Take(long bytes)
    {
        if (!TryTake(bytes))
            throw new NetReadException();
    }

    public void GiveBack(double amount) => m_Taken -= amount;
}
