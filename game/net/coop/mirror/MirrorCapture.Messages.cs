/*
 * Collects what a tick has to tell: operations in a reliable message, states of nodes in an
 * unreliable one. Tick starts both with Begin, Open and WriteState append to them and send a full
 * one on the way, and Tick sends the rest at its end. Sending does not empty a buffer, so Begin
 * has to run before the next write.
 */
namespace Veyldrift.Net.Mirror;

// Puts the two messages together. Each becomes several where it would grow too long.
public sealed partial class MirrorCapture
{
    private readonly NetWriter m_Reliable = new(4096);
    private readonly NetWriter m_State = new(1400);
    private readonly NetWriter m_Record = new(512);
    private IMirrorSink m_Sink = null!;
    private int m_HeaderLength;

    public long BytesReliable { get; set; }

    public long BytesUnreliable { get; set; }

    private bool IsFull => m_Reliable.Length >= MirrorLimits.FullReliableBytes;

    private void Begin(NetWriter message, byte id)
    {
        message.Reset();
        new MirrorHeader(id, m_Tick, Stamp).Write(message);
        m_HeaderLength = message.Length;
    }

    /// <summary>The next operation of the reliable message, which may become another message between two of them.</summary>
    private NetWriter Open(MirrorOperation operation)
    {
        // Checked only between operations, so a message can pass the limit by the length of its
        // last one.
        if (IsFull)
        {
            SendReliable();
            Begin(m_Reliable, reliableMessage);
        }

        m_Reliable.Byte((byte)operation);
        return m_Reliable;
    }

    private void SendReliable()
    {
        // Nothing but a header means nothing to tell.
        if (m_Reliable.Length <= m_HeaderLength)
            return;

        m_Sink.SendReliable(m_Reliable.Buffer, m_Reliable.Length);
        BytesReliable += m_Reliable.Length;
    }

    private void SendState()
    {
        if (m_State.Length <= m_HeaderLength)
            return;

        m_Sink.SendUnreliable(m_State.Buffer, m_State.Length);
        BytesUnreliable += m_State.Length;
    }

    private void WriteState(Node node, NodeFields fields)
    {
        // Room for the node's number and the record's length, which both vary in size.
        const int LongestEntryHead = 8;

        m_Record.Reset();
        // Written aside because its length goes before it and decides whether it still fits: 1200
        // bytes and a record of 60 are tested as 1268.
        WriteFields(m_Record, node, fields);
        if (m_State.Length + m_Record.Length + LongestEntryHead > PacketTransport.MaxUnit)
        {
            SendState();
            Begin(m_State, stateMessage);
        }

        m_State.VarUInt((uint)node.Id);
        m_State.VarUInt((uint)m_Record.Length);
        m_State.Raw(m_Record.Written);
    }
}
