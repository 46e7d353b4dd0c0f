using System.Buffers.Binary;

namespace Veyldrift.Engine;

/// <summary>What stands at the head of everything that goes through a link: a kind, and the number of the partner it is for or from.</summary>
/// <remarks>
/// A status goes on with one byte, whether that partner is there, and the name under which the partner talks.
/// </remarks>
public readonly record struct LinkMessage(LinkMessageKind Kind, ushort Partner)
{
    public const int HeaderBytes = 3;

    /// <summary>With the head and the encryption it makes a datagram that passes through every network unbroken.</summary>
    public const int MaxPayload = 1192;

    /// <summary>The partner of every guest in a relayed game. Guests are counted up from the next number.</summary>
    public const ushort HostNumber = 1;

    public static bool TryRead(ReadOnlySpan<byte> message, out LinkMessage head)
    {
        bool isWhole = message.Length >= HeaderBytes;
        head = isWhole ? new((LinkMessageKind)message[0], BinaryPrimitives.ReadUInt16LittleEndian(message[1..])) : default;
        return isWhole;
    }

    public void Write(Span<byte> message)
    {
        message[0] = (byte)Kind;
        BinaryPrimitives.WriteUInt16LittleEndian(message[1..], Partner);
    }
}
