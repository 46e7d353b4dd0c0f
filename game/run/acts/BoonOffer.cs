using Veyldrift.Data;

namespace Veyldrift.Run;

/// <summary>Boons as they were shown to one player, who may answer once, and only with one of them.</summary>
internal sealed class BoonOffer(BlessingDef?[] boons)
{
    private bool m_IsAnswered;

    public BlessingDef?[] Boons => boons;

    /// <summary>False for every answer after the first.</summary>
    public bool TryAnswer()
    {
        bool isFirst = !m_IsAnswered;
        m_IsAnswered = true;
        return isFirst;
    }

    public bool Has(BlessingDef? boon) => boon is not null && boons.Contains(boon);
}
