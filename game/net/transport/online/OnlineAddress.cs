using System.Diagnostics.CodeAnalysis;

namespace Veyldrift.Net;

/// <summary>Where the server is, and by which certificate it is known; without one, the system must trust the server's.</summary>
public sealed record OnlineAddress(Uri Url, string? Fingerprint)
{
    private const int FingerprintLength = 64;

    /// <summary>Reads an address as the server prints it: "https://HOST:PORT#FINGERPRINT".</summary>
    public static bool TryParse(string text, [NotNullWhen(true)] out OnlineAddress? address, out string error)
    {
        (address, error) = (null, "");
        if (!Uri.TryCreate(text.Trim(), UriKind.Absolute, out var url) || url.Host == "" || url.UserInfo + url.Query != "" || url.AbsolutePath != "/")
            error = $"'{text}' is not an address such as https://example.org:47790.";
        else if (url.Scheme != Uri.UriSchemeHttps && !(url.Scheme == Uri.UriSchemeHttp && url.IsLoopback))
            error = "The server must be spoken to by https.";
        else if (url.Fragment.Length > 1 && (url.Fragment.Length != FingerprintLength + 1 || !url.Fragment[1..].All(char.IsAsciiHexDigit)))
            error = $"The fingerprint after # must have {FingerprintLength} digits from 0 to F.";
        else
            address = new(new Uri(url.GetLeftPart(UriPartial.Authority)), url.Fragment.Length > 1 ? url.Fragment[1..].ToUpperInvariant() : null);
        return address is not null;
    }
}
