/*
 * Supplies the player's half of the handshake: identity and key come from the seat, the rest from
 * LinkRules, so that version and cipher match what LinkAnswerer accepts.
 */
using System.Text;
using Org.BouncyCastle.Tls;

namespace Veyldrift.Engine;

/// <summary>How a player shakes hands.</summary>
internal sealed class LinkCaller(LinkSeat seat) : PskTlsClient(LinkRules.Crypto, Encoding.ASCII.GetBytes(seat.Identity), seat.Key)
{
    public override bool IgnoreCorruptDtlsRecords => true;

    public override int GetHandshakeTimeoutMillis() => LinkRules.HandshakeMilliseconds;

    public override int GetHandshakeResendTimeMillis() => LinkRules.ResendMilliseconds;

    protected override ProtocolVersion[] GetSupportedVersions() => LinkRules.Versions;

    protected override int[] GetSupportedCipherSuites() => LinkRules.Ciphers;
}
