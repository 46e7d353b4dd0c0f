/*
 * Serves an operator's certificate from PEM and PFX files and checks what clients get, how a
 * renewal is picked up and how a bad file is reported. Renew writes every form into one temporary
 * folder, Options turns the file names into command line arguments, and a TestServer or
 * OnlineServerHost.Build then reads them. Renew has to come before the server is built, or the
 * files would not exist. Rereading depends on m_Time, so the tests move that clock instead of
 * waiting.
 */
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;

namespace Veyldrift.Server.Tests;

/// <summary>The operator's own certificate, in the forms in which they are given out.</summary>
public sealed class CertificateTests : IDisposable
{
    private const string Option = "--Kestrel:Certificates:Default:";

    private readonly MovableTime m_Time = new();
    private readonly TempFolder m_Folder = new();

    [Theory]
    [InlineData("chain.pem", "key.pem", null)]
    [InlineData("both.pem", null, null)]
    [InlineData("chain.pem", "locked.pem", "moth")]
    [InlineData("own.pfx", null, "moth")]
    public void EveryFormIsServedAndARenewedOneTakenWithoutARestart(string path, string? key, string? password)
    {
        string first = Renew();
        using var server = new TestServer(m_Time, Options(path, key, password));
        // With an operator's certificate the address carries no fingerprint.
        Assert.Null(server.Address.Fingerprint);
        server.SignIn();
        Assert.Equal(first, server.Get<Certificate>().Fingerprint);

        // The files are replaced at once, but the server goes on with what it has read until the
        // clock has moved 61 seconds.
        string second = Renew();
        Assert.Equal(first, server.Get<Certificate>().Fingerprint);
        m_Time.Advance(61);
        Assert.Equal(second, server.Get<Certificate>().Fingerprint);

        // In the middle of the next renewal.
        File.WriteAllText(m_Folder.PathOf(path), "");
        // An empty file cannot be loaded, so the last good certificate stays in use and the log
        // names the path.
        m_Time.Advance(61);
        Assert.Equal(second, server.Get<Certificate>().Fingerprint);
        Assert.Contains(server.Log.Lines, line => line.Contains(path));
    }

    [Theory]
    [InlineData("chain.pem", null, null)]
    [InlineData("chain.pem", "locked.pem", "flame")]
    [InlineData("chain.pem", "missing.pem", null)]
    [InlineData("own.pfx", null, "flame")]
    [InlineData("missing.pfx", null, null)]
    public void AWrongFileEndsInOneLineThatNamesIt(string path, string? key, string? password)
    {
        // All forms are written correctly first, so each case fails only by its own combination,
        // such as a chain without its key or the password "flame" instead of "moth". The message
        // names the certificate's path even when the key file is at fault.
        Renew();
        string message = Assert.Throws<IOException>(() => OnlineServerHost.Build([.. Options(path, key, password), "--Data", m_Folder.Location])).Message;

        Assert.Contains(path, message);
        Assert.DoesNotContain('\n', message);
    }

    [Fact]
    public void AKeyAloneIsNoCertificate() =>
        Assert.Throws<FormatException>(() => OnlineServerHost.Build([Option + "KeyPath", m_Folder.PathOf("key.pem"), "--Data", m_Folder.Location]));

    [Fact]
    public void ADamagedOneOfTheServersOwnIsNamedAndKept()
    {
        string path = m_Folder.PathOf("certificate.pfx");
        File.WriteAllText(path, "moth");

        Assert.Contains(path, Assert.Throws<IOException>(() => OnlineServerHost.Build(["--Data", m_Folder.Location])).Message);
        Assert.Equal("moth", File.ReadAllText(path));
    }

    public void Dispose() => m_Folder.Dispose();

    /// <summary>
    /// A null leaves its option out: ("own.pfx", null, "moth") gives four arguments, Path and
    /// Password with their values.
    /// </summary>
    private string[] Options(string path, string? key, string? password)
    {
        List<string> options = [Option + "Path", m_Folder.PathOf(path)];
        if (key is not null)
            options.AddRange([Option + "KeyPath", m_Folder.PathOf(key)]);
        if (password is not null)
            options.AddRange([Option + "Password", password]);
        return [.. options];
    }

    /// <summary>Writes a new certificate in all forms.</summary>
    private string Renew()
    {
        // A new key for each call makes each certificate, and thus its fingerprint, a different
        // one.
        using var key = ECDsa.Create(ECCurve.NamedCurves.nistP256);
        var request = new CertificateRequest("CN=play.example.org", key, HashAlgorithmName.SHA256);
        using var made = request.CreateSelfSigned(DateTimeOffset.UtcNow.AddDays(-1), DateTimeOffset.UtcNow.AddDays(90));
        string chain = made.ExportCertificatePem(), plainKey = key.ExportPkcs8PrivateKeyPem();
        File.WriteAllText(m_Folder.PathOf("chain.pem"), chain);
        File.WriteAllText(m_Folder.PathOf("key.pem"), plainKey);
        File.WriteAllText(m_Folder.PathOf("both.pem"), $"{chain}\n{plainKey}\n");
        File.WriteAllText(
            m_Folder.PathOf("locked.pem"),
            key.ExportEncryptedPkcs8PrivateKeyPem("moth", new PbeParameters(PbeEncryptionAlgorithm.Aes256Cbc, HashAlgorithmName.SHA256, 1000)));
        File.WriteAllBytes(m_Folder.PathOf("own.pfx"), made.Export(X509ContentType.Pfx, "moth"));
        return made.GetCertHashString(HashAlgorithmName.SHA256);
    }
}
