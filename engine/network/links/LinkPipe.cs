using Org.BouncyCastle.Tls;

namespace Veyldrift.Engine;

/// <summary>Between the encryption and the network. After the handshake it holds one datagram at a time and never waits.</summary>
internal sealed class LinkPipe(IDatagramWay way) : DatagramTransport
{
    private readonly byte[] m_Next = new byte[SecureLink.BufferBytes];
    private int m_NextLength;
    private bool m_IsHandshaking = true;

    public bool IsClosed { get; private set; }

    public void EndHandshake() => m_IsHandshaking = false;

    public void Put(ReadOnlySpan<byte> datagram)
    {
        datagram.CopyTo(m_Next);
        m_NextLength = datagram.Length;
    }

    public int GetReceiveLimit() => SecureLink.BufferBytes;

    public int GetSendLimit() => SecureLink.BufferBytes;

    public int Receive(byte[] buf, int off, int len, int waitMillis) => Receive(buf.AsSpan(off, len), waitMillis);

    /// <remarks>
    /// Asked in vain, the encryption would spin until the time is up. This alert counts as one more broken record, and ends the asking.
    /// </remarks>
    public int Receive(Span<byte> buffer, int waitMillis)
    {
        if (m_IsHandshaking)
            return way.Wait(buffer, waitMillis) ?? -1;
        if (m_NextLength == 0)
            throw new TlsFatalAlert(AlertDescription.bad_record_mac);

        int length = m_NextLength;
        m_Next.AsSpan(0, length).CopyTo(buffer);
        m_NextLength = 0;
        return length;
    }

    public void Send(byte[] buf, int off, int len) => way.Send(buf.AsSpan(off, len));

    public void Send(ReadOnlySpan<byte> buffer) => way.Send(buffer);

    public void Close() => IsClosed = true;
}
