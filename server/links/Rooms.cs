using System.Collections.Concurrent;
using System.Net;
using System.Security.Cryptography;

namespace Veyldrift.Server;

/// <summary>Who sits where. Players ask for seats from any thread; the links' own thread is told of every change.</summary>
internal sealed class Rooms(ServerSettings settings, TimeProvider time)
{
    /// <summary>They are easy to read out, and spell no words.</summary>
    public const string CodeLetters = "6789BCDFGHJKLMNPQRTW";

    private const int CodeLength = 8;
    private const int KeyBytes = 32;
    private const int IdentityDigits = 32;
    private const int PlacesPerRoom = 2;

    private static readonly TimeSpan s_UnusedSeat = TimeSpan.FromSeconds(15);

    private readonly Lock m_Lock = new();
    private readonly Dictionary<string, Room> m_Relays = [];
    private readonly Dictionary<string, Room> m_Channels = [];
    private readonly Dictionary<string, Place> m_Places = [];

    /// <summary>Whose partner has come or gone, or whose link is to be closed.</summary>
    public ConcurrentQueue<Place> Changed { get; } = new();

    /// <summary>Where the seats' datagrams go; known once the socket is open.</summary>
    public int UdpPort { get; set; }

    public static bool IsCode(string text) => text.Length == CodeLength && text.All(CodeLetters.Contains);

    public (string Code, LinkSeat Seat) OpenRelay(Visitor host)
    {
        lock (m_Lock)
        {
            if (m_Relays.Count >= settings.Limits.Relays)
                throw new RefusedException(ServerReason.NoRoom);

            var room = new Room { Key = NewCode(), IsVoice = false };
            var place = Seat(room, host, name: "");
            place.Number = room.NextNumber++;
            m_Relays.Add(room.Key, room);
            return (room.Key, place.Seat);
        }
    }

    public LinkSeat JoinRelay(string code, Visitor guest)
    {
        if (!IsCode(code))
            throw new RefusedException(ServerReason.BadRequest);

        lock (m_Lock)
            return m_Relays.TryGetValue(code, out var room) ? Join(room, guest, name: "") : throw new RefusedException(ServerReason.UnknownCode);
    }

    /// <summary>How many have a seat in this relayed game or voice channel.</summary>
    public int CountSeats(string codeOrChannel)
    {
        lock (m_Lock)
            return (m_Relays.GetValueOrDefault(codeOrChannel) ?? m_Channels.GetValueOrDefault(codeOrChannel))?.Places.Count ?? 0;
    }

    /// <summary>Whoever asks first opens the channel.</summary>
    public LinkSeat JoinVoice(string channel, string name, Visitor player)
    {
        lock (m_Lock)
        {
            if (m_Channels.TryGetValue(channel, out var room))
                return Join(room, player, name);
            if (m_Channels.Count >= settings.Limits.Channels)
                throw new RefusedException(ServerReason.NoRoom);

            room = new Room { Key = channel, IsVoice = true };
            var seat = Join(room, player, name);
            m_Channels.Add(channel, room);
            return seat;
        }
    }

    /// <summary>The key of a seat that nobody has taken yet.</summary>
    public byte[]? KeyOf(string identity)
    {
        lock (m_Lock)
            return m_Places.TryGetValue(identity, out var place) && IsFree(place) ? place.Seat.Key : null;
    }

    /// <summary>The place whose seat a link has taken; none if another was quicker.</summary>
    public Place? Take(string identity, PlayerLink link)
    {
        lock (m_Lock)
        {
            if (!m_Places.TryGetValue(identity, out var place) || !IsFree(place))
                return null;

            place.Link = link;
            if (place.Number == 0)
                place.Number = place.Room.NextNumber++;
            if (place.Room.Places.Find(other => other != place && other.Link is not null) is { } partner)
            {
                (place.Partner, partner.Partner) = (partner, place);
                Changed.Enqueue(partner);
            }

            Changed.Enqueue(place);
            return place;
        }
    }

    /// <summary>The host of a relayed game takes the game along.</summary>
    public void Leave(Place place)
    {
        lock (m_Lock)
        {
            var room = place.Room;
            if (!room.Places.Remove(place))
                return;

            m_Places.Remove(place.Seat.Identity);
            place.IsGone = true;
            Changed.Enqueue(place);
            Part(place);
            if (!room.IsVoice && place.Number == LinkMessage.HostNumber)
                room.Places.ToList().ForEach(Leave);
            if (room.Places.Count == 0)
                (room.IsVoice ? m_Channels : m_Relays).Remove(room.Key);
        }
    }

    /// <summary>Sends a host's guest away.</summary>
    public void Drop(Place host, ushort guest)
    {
        lock (m_Lock)
        {
            if (!host.Room.IsVoice && host.Number == LinkMessage.HostNumber && host.Partner is { } partner && partner.Number == guest)
                Leave(partner);
        }
    }

    /// <summary>Gives up the seats that nobody came for.</summary>
    public void Expire()
    {
        lock (m_Lock)
        {
            foreach (var place in m_Places.Values.Where(place => place.Link is null && !IsFree(place)).ToList())
                Leave(place);
        }
    }

    private void Part(Place place)
    {
        if (place.Partner is not { } partner)
            return;

        (place.Partner, partner.Partner) = (null, null);
        (place.LastPartner, partner.LastPartner) = (partner.Number, place.Number);
        Changed.Enqueue(partner);
    }

    private bool IsFree(Place place) => place.Link is null && time.GetTimestamp() < place.Deadline;

    private string NewCode()
    {
        string code;
        do
            code = settings.CodePrefix + RandomNumberGenerator.GetString(CodeLetters, CodeLength - settings.CodePrefix.Length);
        while (m_Relays.ContainsKey(code));
        return code;
    }

    /// <summary>Somebody who comes back, perhaps after a crash, takes over the own place.</summary>
    private LinkSeat Join(Room room, Visitor player, string name)
    {
        var old = room.Places.Find(place => place.Player == player.Id && (room.IsVoice || place.Number != LinkMessage.HostNumber));
        if (room.Places.Count(place => place != old) >= PlacesPerRoom || room.NextNumber == ushort.MaxValue)
            throw new RefusedException(ServerReason.UnknownCode);

        var seat = Seat(room, player, name).Seat;
        if (old is not null)
            Leave(old);
        return seat;
    }

    private Place Seat(Room room, Visitor player, string name)
    {
        if (m_Places.Values.Count(place => place.Address.Equals(player.Address)) >= settings.Limits.LinksPerAddress)
            throw new RefusedException(ServerReason.NoRoom);

        var place = new Place
        {
            Room = room,
            Player = player.Id,
            Name = name,
            Address = player.Address,
            Deadline = time.GetTimestamp() + (long)(s_UnusedSeat.TotalSeconds * time.TimestampFrequency),
            Seat = new LinkSeat
            {
                Host = settings.RelayHost ?? player.AskedHost,
                Port = UdpPort,
                Identity = RandomNumberGenerator.GetHexString(IdentityDigits, lowercase: true),
                Key = RandomNumberGenerator.GetBytes(KeyBytes),
            },
        };
        room.Places.Add(place);
        m_Places.Add(place.Seat.Identity, place);
        return place;
    }
}
