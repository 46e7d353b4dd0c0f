using System.Security.Cryptography;

namespace Veyldrift.Net;

// A public game with a password is closed to the local network as well. Whoever comes through the relay knew the code.
public sealed partial class CoopNetHost
{
    private const string WrongPassword = "ui.net.wrong_password";
    private const string Busy = "ui.net.refused_busy";

    // Nobody gets to try many passwords.
    private const double PauseAfterWrongSeconds = 2;

    private Task<byte[]>? m_PasswordKey;
    private double m_NextPasswordAt;

    /// <summary>Why the guest that is connecting does not get in yet; none once it has shown the password, or needs none.</summary>
    private string? m_PasswordRefusal;

    private static bool IsPasswordAsked => ListPublic && !string.IsNullOrEmpty(ListPassword);

    private string? FirstPasswordRefusal =>
        m_PasswordKey is null || m_GuestLink != m_Udp ? null : Clock.PreciseRealTime < m_NextPasswordAt ? Busy : WrongPassword;

    private void OnPassword()
    {
        if (m_PasswordRefusal is null || m_PasswordKey is null)
            return;

        m_PasswordRefusal = FirstPasswordRefusal;
        if (m_PasswordRefusal == Busy)
            return;

        m_In.Need(GamePassword.KeyBytes);
        if (CryptographicOperations.FixedTimeEquals(m_In.Rest, m_PasswordKey.Result))
            m_PasswordRefusal = null;
        else
            m_NextPasswordAt = Clock.PreciseRealTime + PauseAfterWrongSeconds;
    }
}
