/*
 * Holds the settings that LinkAnswerer and LinkCaller both return, so that the two sides agree on
 * version and cipher.
 */
using Org.BouncyCastle.Security;
using Org.BouncyCastle.Tls;
using Org.BouncyCastle.Tls.Crypto;
using Org.BouncyCastle.Tls.Crypto.Impl.BC;

namespace Veyldrift.Engine;

/// <summary>What both sides of a handshake keep to.</summary>
internal static class LinkRules
{
    public const int HandshakeMilliseconds = 10_000;
    public const int ResendMilliseconds = 250;

    /// <summary>
    /// One instance, made once, serves every handshake in the process.
    /// </summary>
    public static TlsCrypto Crypto { get; } = new BcTlsCrypto(new SecureRandom());

    public static ProtocolVersion[] Versions { get; } = [ProtocolVersion.DTLSv12];

    public static int[] Ciphers { get; } = [CipherSuite.TLS_PSK_WITH_AES_128_GCM_SHA256];
}
