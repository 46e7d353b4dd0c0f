namespace Veyldrift.Net.Mirror;

/// <summary>How both messages of the scene mirror begin.</summary>
/// <param name="Tick">Only to tell ticks apart when looking at a recording.</param>
/// <param name="Stamp">The host's real time in milliseconds.</param>
public readonly record struct MirrorHeader(byte Message, uint Tick, uint Stamp)
{
    private const double StampsPerSecond = 1000;

    /// <summary>The host's real time.</summary>
    public double Seconds => Stamp / StampsPerSecond;

    public static uint StampOf(double seconds) => (uint)(long)(seconds * StampsPerSecond);

    public static MirrorHeader Read(NetReader reader)
    {
        byte message = reader.Byte();
        uint tick = reader.VarUInt();
        return new MirrorHeader(message, tick, reader.VarUInt());
    }

    public void Write(NetWriter writer)
    {
        writer.Byte(Message);
        writer.VarUInt(Tick);
        writer.VarUInt(Stamp);
    }
}
