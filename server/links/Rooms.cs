using System.Collections.Concurrent;
using System.Diagnostics.CodeAnalysis;
using System.Security.Cryptography;

namespace Veyldrift.Server;

/// <summary>Who sits where. Players ask for seats from any thread; the links' own thread is told of every change.</summary>
internal sealed partial class Rooms(ServerSettings settings, Origins origins, TimeProvider time)
{
    /// <summary>They are easy to read out, and spell no words.</summary>
    public const string CodeLetters = "6789BCDFGHJKLMNPQRTW";

    private const int CodeLength = 8;
    private const int KeyBytes = 32;
    private const int IdentityDigits = 32;
    private const int VoicesPerChannel = 2;
    private const string Seats = "seats";

    // No household has more links. A school may, and strangers who want to fill the server do.
    private const int Crowd = 20;

    private static readonly TimeSpan s_UnusedSeat = TimeSpan.FromSeconds(15);

    // A game is never silent for so long, but friends who talk may be.
    private static readonly TimeSpan s_Silence = TimeSpan.FromSeconds(60);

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
        {
            if (!m_Relays.TryGetValue(code, out var room))
                throw new RefusedException(ServerReason.UnknownCode);
            if (room.MustWait(guest.Origin, time))
                throw new RefusedException(ServerReason.TooOften);

            return Enter(room, guest, name: "");
        }
    }

    /// <summary>Whoever asks first opens the channel.</summary>
    public LinkSeat JoinVoice(string channel, string name, Visitor player)
    {
        lock (m_Lock)
        {
            if (m_Channels.TryGetValue(channel, out var room))
                return Enter(room, player, name);

            room = new Room { Key = channel, IsVoice = true };
            var seat = Enter(room, player, name);
            m_Channels.Add(channel, room);
            return seat;
        }
    }

    /// <summary>How many have a seat in this relayed game or voice channel.</summary>
    public int CountSeats(string codeOrChannel)
    {
        lock (m_Lock)
            return (m_Relays.GetValueOrDefault(codeOrChannel) ?? m_Channels.GetValueOrDefault(codeOrChannel))?.Places.Count ?? 0;
    }

    /// <summary>Whether this player hosts the game of a code. A sign-in may have run out meanwhile, and then the address tells.</summary>
    public bool IsHosted(string code, string player, Origin origin)
    {
        lock (m_Lock)
        {
            return m_Relays.TryGetValue(code, out var room) && room.Places.Find(static place => place.IsHost) is { Link: not null } host &&
                (host.Player == player || host.Origin == origin);
        }
    }

    /// <summary>A seat fills no game, since anybody can ask for one: it is full when its host has let somebody in.</summary>
    private static bool IsFull(Room room, Place? own) => room.IsVoice
        ? room.Places.Count(place => place != own) >= VoicesPerChannel
        : room.Places.Exists(place => place.IsAdmitted && place != own);

    /// <summary>Somebody who comes back, perhaps after a crash, takes over the own place.</summary>
    private LinkSeat Enter(Room room, Visitor player, string name)
    {
        var old = room.Places.Find(place => place.Player == player.Id && !place.IsHost);
        if (IsFull(room, old) || room.NextNumber == ushort.MaxValue)
            throw new RefusedException(ServerReason.UnknownCode);

        var seat = Seat(room, player, name).Seat;
        if (old is not null)
            Leave(old);
        return seat;
    }

    private Place Seat(Room room, Visitor player, string name)
    {
        if (m_Places.Values.Count(place => place.Origin == player.Origin) >= settings.Limits.LinksPerAddress)
            RefuseSeat(player);
        if (m_Places.Count >= settings.Limits.Links)
            MakeRoom(room, player);

        var place = new Place
        {
            Room = room,
            Player = player.Id,
            Name = name,
            Origin = player.Origin,
            Given = time.GetTimestamp(),
            Deadline = After(s_UnusedSeat),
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

    /// <summary>
    /// Whoever plays or talks stays, unless the address has a crowd of links, and so does everybody in the newcomer's own room. Of the address
    /// that has most of the others, the newest goes, so that nobody can push out those who came before.
    /// </summary>
    private void MakeRoom(Room room, Visitor newcomer)
    {
        var crowds = m_Places.Values.GroupBy(static place => place.Origin).Where(static group => group.Count() > Crowd).Select(static group => group.Key).ToHashSet();
        var spare = m_Places.Values.Where(place => place.Room != room && (IsIdle(place) || crowds.Contains(place.Origin))).ToList();
        if (spare.Count == 0)
            RefuseSeat(newcomer);
        Leave(origins.MakeRoom(spare, Seats, places => places.OrderByDescending(IsIdle).ThenByDescending(static place => place.Given).First()));
    }

    /// <summary>Without a partner, or neither of the two has anything to say.</summary>
    private bool IsIdle(Place place) => place.Partner is not { } partner ||
        time.GetElapsedTime(Math.Max(place.PartnerSince, Math.Max(place.LastSpoke, partner.LastSpoke))) > s_Silence;

    [DoesNotReturn]
    private void RefuseSeat(Visitor player)
    {
        origins.NoteRefusal(Seats, player.Origin);
        throw new RefusedException(ServerReason.NoRoom);
    }

    private string NewCode()
    {
        string code;
        do
            code = settings.CodePrefix + RandomNumberGenerator.GetString(CodeLetters, CodeLength - settings.CodePrefix.Length);
        while (m_Relays.ContainsKey(code));
        return code;
    }

    private long After(TimeSpan span) => time.GetTimestamp() + (long)(span.TotalSeconds * time.TimestampFrequency);
}
