using Org.BouncyCastle.Tls;

namespace Veyldrift.Engine;

/// <summary>One side of an encrypted link over datagrams. It belongs to one thread at a time.</summary>
public sealed class SecureLink
{
    /// <summary>The longest datagram that is looked at; the longest that is sent is 1,232 bytes.</summary>
    public const int BufferBytes = 2048;

    private readonly DtlsTransport m_Dtls;
    private readonly LinkPipe m_Pipe;

    /// <summary>The other side may not have heard the end of the handshake, and then repeats its own.</summary>
    private bool m_MayRepeatHandshake;

    private SecureLink(DtlsTransport dtls, LinkPipe pipe, bool mayRepeatHandshake)
    {
        (m_Dtls, m_Pipe, m_MayRepeatHandshake) = (dtls, pipe, mayRepeatHandshake);
        pipe.EndHandshake();
    }

    /// <summary>This side or the other has ended it.</summary>
    public bool IsClosed => m_Pipe.IsClosed;

    /// <summary>Takes a seat at the server. It blocks for up to 10 seconds and throws if the server does not want to.</summary>
    /// <exception cref="IOException">The handshake failed.</exception>
    public static SecureLink Call(LinkSeat seat, IDatagramWay way)
    {
        var pipe = new LinkPipe(way);
        return new(new DtlsClientProtocol().Connect(new LinkCaller(seat), pipe), pipe, mayRepeatHandshake: false);
    }

    /// <summary>The server's side of <see cref="Call"/>, for a hello whose sender has proved its address.</summary>
    /// <param name="keyOf">The key of a seat that is still free, by its identity.</param>
    /// <param name="identity">The seat that the caller has proved to hold.</param>
    /// <exception cref="IOException">The handshake failed.</exception>
    public static SecureLink Answer(DtlsRequest hello, Func<string, byte[]?> keyOf, IDatagramWay way, out string identity)
    {
        var pipe = new LinkPipe(way);
        var answerer = new LinkAnswerer(keyOf);
        var dtls = new DtlsServerProtocol().Accept(answerer, pipe, hello);
        identity = answerer.Identity;
        return new(dtls, pipe, mayRepeatHandshake: true);
    }

    /// <summary>The length of the message in a datagram, or none: whatever else comes is dropped and changes nothing.</summary>
    /// <param name="message">At least <see cref="BufferBytes"/> long.</param>
    public int? Read(ReadOnlySpan<byte> datagram, Span<byte> message)
    {
        if (IsClosed || datagram.Length > BufferBytes)
            return null;
        if (!LinkRecords.IsSealed(datagram) && !(m_MayRepeatHandshake && LinkRecords.IsHandshake(datagram)))
            return null;

        try
        {
            m_Pipe.Put(datagram);
            int length = m_Dtls.Receive(message, waitMillis: 1);
            m_MayRepeatHandshake &= length < 0;
            return length < 0 ? null : length;
        }
        catch (IOException)
        {
            // The other side has said that it broke off.
            m_Pipe.Close();
            return null;
        }
    }

    public void Send(ReadOnlySpan<byte> message)
    {
        if (!IsClosed)
            m_Dtls.Send(message);
    }

    /// <summary>Tells the other side.</summary>
    public void Close() => m_Dtls.Close();
}
