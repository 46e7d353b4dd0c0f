namespace Veyldrift.Net;

/// <summary>What the host asks of the guest's bag, and for which item.</summary>
public static class NetBagOp
{
    public const byte Salvage = 1;
    public const byte Take = 2;

    /// <summary>The smith of the run has improved the item.</summary>
    public const byte RunUpgrade = 3;

    public static void WriteUid(NetWriter writer, long uid)
    {
        writer.VarUInt((uint)uid);
        writer.VarUInt((uint)(uid >> 32));
    }

    public static long ReadUid(NetReader reader)
    {
        uint low = reader.VarUInt();
        return low | (long)reader.VarUInt() << 32;
    }
}
