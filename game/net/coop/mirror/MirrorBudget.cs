namespace Veyldrift.Net.Mirror;

/// <summary>How much memory a host may make its guest use, in bytes and roughly counted. No real game comes near it.</summary>
internal sealed class MirrorBudget
{
    private const long Most = 256L << 20;

    private long m_Taken;

    /// <summary>To be asked before the memory is reserved.</summary>
    public void Take(long bytes)
    {
        if (m_Taken + bytes > Most)
            throw new NetReadException();
        m_Taken += bytes;
    }

    public void GiveBack(long bytes) => m_Taken -= bytes;
}
