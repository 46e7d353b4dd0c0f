using System.IO.Compression;
using System.Security.Cryptography;
using System.Text;

namespace Veyldrift.Save;

/// <summary>
/// A profile as bytes. Packed: its JSON, gzipped. Sealed: header, IV, the packed form under AES-CBC, and an HMAC of all that.
/// </summary>
internal static class SaveFormat
{
    private const int HeaderBytes = 4;
    private const int IvBytes = 16;
    private const int MacBytes = HMACSHA256.HashSizeInBytes;

    // A cloud copy comes from outside, and a few kilobytes of gzip can unpack to gigabytes.
    private const int MaxUnpackedBytes = 64 << 20;

    private static ReadOnlySpan<byte> Magic => "VDS\u0001"u8;

    public static byte[] Pack(SaveData data) => Pack(Json.WriteBytes(data));

    public static byte[] Seal(SaveData data) => Seal(Json.WriteBytes(data));

    public static byte[] Seal(byte[] json)
    {
        using var aes = Cipher();
        byte[] iv = RandomNumberGenerator.GetBytes(IvBytes);
        byte[] body = [.. Magic, .. iv, .. aes.EncryptCbc(Pack(json), iv)];
        return [.. body, .. HMACSHA256.HashData(SaveKeys.Mac, body)];
    }

    public static SaveData? Unpack(byte[] packed)
    {
        using var gzip = new GZipStream(new MemoryStream(packed), CompressionMode.Decompress);
        using var text = new MemoryStream();
        Span<byte> block = stackalloc byte[4096];
        while (gzip.Read(block) is > 0 and var count)
        {
            if (text.Length + count > MaxUnpackedBytes)
                throw new InvalidDataException("The profile unpacks to more than any profile can be.");
            text.Write(block[..count]);
        }

        return Json.Read<SaveData>(Encoding.UTF8.GetString(text.GetBuffer(), 0, (int)text.Length));
    }

    /// <summary>None for a file that is not ours or was changed; a signed file that still cannot be read throws.</summary>
    public static SaveData? Unseal(ReadOnlySpan<byte> file)
    {
        if (file.Length < HeaderBytes + IvBytes + MacBytes || !file.StartsWith(Magic))
            return null;

        var body = file[..^MacBytes];
        if (!CryptographicOperations.FixedTimeEquals(HMACSHA256.HashData(SaveKeys.Mac, body), file[^MacBytes..]))
        {
            Log.Warning("[Profile] Save signature mismatch (tampered/corrupt).");
            return null;
        }

        using var aes = Cipher();
        return Unpack(aes.DecryptCbc(body[(HeaderBytes + IvBytes)..], body.Slice(HeaderBytes, IvBytes)));
    }

    private static byte[] Pack(byte[] json)
    {
        using var packed = new MemoryStream();
        using (var gzip = new GZipStream(packed, CompressionLevel.Optimal))
            gzip.Write(json);
        return packed.ToArray();
    }

    private static Aes Cipher()
    {
        var aes = Aes.Create();
        aes.Key = SaveKeys.Cipher;
        return aes;
    }
}
