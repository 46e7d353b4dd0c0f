using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;

namespace Veyldrift.Server;

/// <summary>The certificate that the server makes for itself. Players know it by its fingerprint, so it is kept.</summary>
internal static class Certificate
{
    private const string FileName = "certificate.pfx";
    private const int Years = 20;

    public static X509Certificate2 LoadOrMake(string folder)
    {
        string path = Path.Combine(folder, FileName);
        if (!File.Exists(path))
        {
            using var key = ECDsa.Create(ECCurve.NamedCurves.nistP256);
            var now = DateTimeOffset.UtcNow;
            var request = new CertificateRequest("CN=Veyldrift", key, HashAlgorithmName.SHA256);
            using var made = request.CreateSelfSigned(now.AddDays(-1), now.AddYears(Years));
            PrivateFiles.Write(path, made.Export(X509ContentType.Pfx));
        }

        try
        {
            return X509CertificateLoader.LoadPkcs12FromFile(path, password: null);
        }
        catch (CryptographicException failure)
        {
            throw new IOException($"{path} is damaged. Put a copy back, or remove it: then the server makes a new one, and players need its new address.", failure);
        }
    }

    public static string FingerprintOf(X509Certificate2 certificate) => certificate.GetCertHashString(HashAlgorithmName.SHA256);
}
