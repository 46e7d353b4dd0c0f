namespace Veyldrift.Net;

/// <summary>The third byte of every datagram.</summary>
internal enum PacketKind : byte
{
    Connect = 1,
    Accept = 2,
    Refuse = 3,
    Bye = 4,
    Ping = 5,
    Pong = 6,
    Reliable = 7,
    Ack = 8,
    Unreliable = 9,
}
