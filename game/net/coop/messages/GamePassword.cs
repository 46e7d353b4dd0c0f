using System.Security.Cryptography;
using System.Text;

namespace Veyldrift.Net;

/// <summary>The password of a hosted game, in the form in which it travels and is compared.</summary>
internal static class GamePassword
{
    public const int KeyBytes = 32;

    private const int Rounds = 100_000;

    /// <summary>Takes some ten milliseconds, on a thread of its own.</summary>
    public static Task<byte[]> KeyOf(string password) => Task.Run(() => Rfc2898DeriveBytes.Pbkdf2(
        password, Encoding.UTF8.GetBytes($"veyldrift:{NetProtocol.TransportId:x8}"), Rounds, HashAlgorithmName.SHA256, KeyBytes));
}
