/*
 * Supplies the server's half of a pre-shared-key handshake: limits, version and cipher come from
 * LinkRules, and the key from keyOf by the identity that the client sent.
 */
using System.Text;
using Org.BouncyCastle.Tls;

namespace Veyldrift.Engine;

/// <summary>How the server shakes hands.</summary>
internal sealed class LinkAnswerer(Func<string, byte[]?> keyOf) : PskTlsServer(LinkRules.Crypto, new Keys(keyOf))
{
    /// <summary>
    /// Has a value only once the handshake has taken in the client's identity, so SecureLink.Answer
    /// reads it after Accept.
    /// </summary>
    public string Identity => Encoding.ASCII.GetString(m_context.SecurityParameters.PskIdentity);

    /// <summary>
    /// LinkPipe depends on this: its bad_record_mac alert for an empty pipe must not end the link.
    /// </summary>
    public override bool IgnoreCorruptDtlsRecords => true;

    public override int GetHandshakeTimeoutMillis() => LinkRules.HandshakeMilliseconds;

    public override int GetHandshakeResendTimeMillis() => LinkRules.ResendMilliseconds;

    protected override ProtocolVersion[] GetSupportedVersions() => LinkRules.Versions;

    protected override int[] GetSupportedCipherSuites() => LinkRules.Ciphers;

    private sealed class Keys(Func<string, byte[]?> keyOf) : TlsPskIdentityManager
    {
        public byte[]? GetHint() => null;

        /// <summary>The encryption wipes what it is given.</summary>
        public byte[]? GetPsk(byte[] identity) => keyOf(Encoding.ASCII.GetString(identity))?.ToArray();
    }
}
