using System.Buffers.Binary;

namespace Veyldrift.Engine;

/// <summary>Tells what may be handed to a finished link: anybody can send it datagrams, and some that are broken would end it.</summary>
internal static class LinkRecords
{
    private const int HeaderBytes = 13;
    private const int SealBytes = 24;
    private const int Version = 0xFEFD;
    private const byte CipherChange = 20;
    private const byte Alert = 21;
    private const byte Handshake = 22;
    private const byte Data = 23;

    /// <summary>Exactly one sealed record.</summary>
    public static bool IsSealed(ReadOnlySpan<byte> datagram) =>
        datagram.Length > 0 && LengthOfFirst(datagram) == datagram.Length && datagram[0] is Alert or Data && IsSealedRecord(datagram);

    /// <summary>Nothing but whole records such as a handshake may end with.</summary>
    public static bool IsHandshake(ReadOnlySpan<byte> datagram)
    {
        do
        {
            int length = LengthOfFirst(datagram);
            if (length == 0 || datagram[0] is not (CipherChange or Handshake) || (EpochOf(datagram) > 0 && !IsSealedRecord(datagram[..length])))
                return false;

            datagram = datagram[length..];
        }
        while (datagram.Length > 0);

        return true;
    }

    private static bool IsSealedRecord(ReadOnlySpan<byte> record) => EpochOf(record) == 1 && record.Length >= HeaderBytes + SealBytes;

    private static int EpochOf(ReadOnlySpan<byte> record) => BinaryPrimitives.ReadUInt16BigEndian(record[3..]);

    /// <summary>0 if there is no whole record of the right version.</summary>
    private static int LengthOfFirst(ReadOnlySpan<byte> datagram)
    {
        if (datagram.Length < HeaderBytes || BinaryPrimitives.ReadUInt16BigEndian(datagram[1..]) != Version)
            return 0;

        int length = HeaderBytes + BinaryPrimitives.ReadUInt16BigEndian(datagram[11..]);
        return length <= datagram.Length ? length : 0;
    }
}
