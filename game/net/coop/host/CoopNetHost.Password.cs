using System.Security.Cryptography;

namespace Veyldrift.Net;

// A game with a password is closed to the local network as well, listed or not. Whoever comes through the relay knew the code.
public sealed partial class CoopNetHost
{
    private const string WrongPassword = "ui.net.wrong_password";
    private const string TooManyTries = "ui.net.too_often";

    // Friends mistype it a few times in a row, but nobody gets to try many. After a minute all tries are there again.
    private const int PasswordTries = 10;
    private const double PasswordTriesPerSecond = PasswordTries / 60.0;

    /// <summary>By the machine from which they come, so that nobody uses up the tries of others.</summary>
    private readonly Dictionary<uint, PeerAllowance> m_PasswordTries = [];

    private Task<byte[]>? m_PasswordKey;

    /// <summary>Why the guest that is connecting does not get in yet; none once it has shown the password, or needs none.</summary>
    private string? m_PasswordRefusal;

    private string? FirstPasswordRefusal => m_PasswordKey is null || m_GuestLink != m_Udp ? null : WrongPassword;

    private void OnPassword()
    {
        if (m_PasswordRefusal is null || m_PasswordKey is null)
            return;

        m_In.Need(GamePassword.KeyBytes);
        if (!TriesOf(m_Udp.HostOf(m_Guest)).TryTake(1))
            m_PasswordRefusal = TooManyTries;
        else
            m_PasswordRefusal = CryptographicOperations.FixedTimeEquals(m_In.Rest, m_PasswordKey.Result) ? null : WrongPassword;
    }

    private PeerAllowance TriesOf(uint machine)
    {
        if (!m_PasswordTries.TryGetValue(machine, out var tries))
            m_PasswordTries.Add(machine, tries = new PeerAllowance(PasswordTries, PasswordTriesPerSecond));
        return tries;
    }
}
