using System.Net.Security;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;
using System.Text;

namespace Veyldrift.Server;

/// <summary>The certificate by which players know the server. A renewed one is taken within a minute.</summary>
/// <param name="path">PEM or PFX.</param>
/// <param name="keyPath">Where the key of a PEM file stands, if not in the same one.</param>
internal sealed class Certificate(string path, string? keyPath, string? password, TimeProvider time, ILogger log)
{
    public const string Section = "Kestrel:Certificates:Default";

    private const string OwnFile = "certificate.pfx";
    private const int Years = 20;

    private static readonly TimeSpan s_LookAgain = TimeSpan.FromMinutes(1);

    private readonly Lock m_Lock = new();
    private byte[] m_Content = [];
    private SslStreamCertificateContext? m_Current;
    private long m_LastLook;

    public string Fingerprint => Current.TargetCertificate.GetCertHashString(HashAlgorithmName.SHA256);

    /// <exception cref="IOException">There is none yet that can be used.</exception>
    public SslStreamCertificateContext Current
    {
        get
        {
            lock (m_Lock)
            {
                if (m_Current is null || time.GetElapsedTime(m_LastLook) > s_LookAgain)
                    Look();
                return m_Current!;
            }
        }
    }

    /// <summary>The operator's, or the one that the server has made for itself. Players know that by its fingerprint, so it is kept.</summary>
    /// <exception cref="FormatException">The operator's has no file.</exception>
    public static Certificate Of(IServiceProvider services)
    {
        var wanted = services.GetRequiredService<IConfiguration>().GetSection(Section);
        if (wanted.Exists() && string.IsNullOrEmpty(wanted["Path"]))
            throw new FormatException($"--{Section}:Path: It is missing, and names the file of the certificate.");

        string path = wanted["Path"] ?? MakeOwn(services.GetRequiredService<ServerSettings>().Data);
        return new(path, wanted["KeyPath"], wanted["Password"], services.GetRequiredService<TimeProvider>(), services.GetRequiredService<ILogger<Certificate>>());
    }

    private static string MakeOwn(string folder)
    {
        string path = Path.Combine(folder, OwnFile);
        if (File.Exists(path))
            return path;

        using var key = ECDsa.Create(ECCurve.NamedCurves.nistP256);
        var now = DateTimeOffset.UtcNow;
        var request = new CertificateRequest("CN=Veyldrift", key, HashAlgorithmName.SHA256);
        using var made = request.CreateSelfSigned(now.AddDays(-1), now.AddYears(Years));
        PrivateFiles.Write(path, made.Export(X509ContentType.Pfx));
        return path;
    }

    private void Look()
    {
        m_LastLook = time.GetTimestamp();
        try
        {
            byte[] content = keyPath is null ? File.ReadAllBytes(path) : [.. File.ReadAllBytes(path), (byte)'\n', .. File.ReadAllBytes(keyPath)];
            if (m_Current is not null && content.AsSpan().SequenceEqual(m_Content))
                return;

            var all = Read(content);
            var own = all.FirstOrDefault(static certificate => certificate.HasPrivateKey)
                ?? throw new CryptographicException($"it has no private key. --{Section}:KeyPath names the file with the key.");
            all.Remove(own);
            m_Current = SslStreamCertificateContext.Create(own, all, offline: true);
            m_Content = content;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException or CryptographicException or ArgumentException)
        {
            string message = $"The certificate {path} cannot be used: {failure.Message}";
            if (m_Current is null)
                throw new IOException(message, failure);

            // In the middle of a renewal the key may not fit yet.
            log.LogWarning("{Message} The one before it is still used.", message);
        }
    }

    private X509Certificate2Collection Read(byte[] content)
    {
        string text = Encoding.Latin1.GetString(content);
        if (!text.Contains("-----BEGIN", StringComparison.Ordinal))
            return X509CertificateLoader.LoadPkcs12Collection(content, password);

        var all = new X509Certificate2Collection();
        all.ImportFromPem(text);
        if (!text.Contains("PRIVATE KEY-----", StringComparison.Ordinal))
            return all;

        // Some systems only serve with a key that has been in a PFX.
        using var own = password is null ? X509Certificate2.CreateFromPem(text, text) : X509Certificate2.CreateFromEncryptedPem(text, text, password);
        all[0] = X509CertificateLoader.LoadPkcs12(own.Export(X509ContentType.Pfx), password: null);
        return all;
    }
}
