using System.Security.Cryptography;
using System.Text;

namespace Veyldrift.Save;

/// <summary>
/// The keys of the profile file. They keep a curious player from editing it, no more. A build can set its own values in the program's
/// runtime configuration; files written under other values are then unreadable.
/// </summary>
internal static class SaveKeys
{
    public const string PhraseSetting = "Veyldrift.Save.Phrase";
    public const string CipherLabelSetting = "Veyldrift.Save.CipherLabel";
    public const string MacLabelSetting = "Veyldrift.Save.MacLabel";

    private const string DefaultPhrase = "veyldrift::ash-keeps-what-dawn-forgot::v1";
    private const byte DefaultCipherLabel = 0x43;
    private const byte DefaultMacLabel = 0x4D;

    public static byte[] Cipher => Derive(CipherLabelSetting, DefaultCipherLabel);

    public static byte[] Mac => Derive(MacLabelSetting, DefaultMacLabel);

    private static byte[] Derive(string labelSetting, byte defaultLabel)
    {
        string phrase = AppContext.GetData(PhraseSetting)?.ToString() ?? DefaultPhrase;
        byte label = byte.TryParse(AppContext.GetData(labelSetting)?.ToString(), out byte set) ? set : defaultLabel;
        return SHA256.HashData([.. Encoding.UTF8.GetBytes(phrase), label]);
    }
}
