namespace Veyldrift.Server;

// How links take the seats, find their partners and end. Anybody may come to a listed game. So its host hears the first guest who speaks,
// the others wait until it is clear whether that one gets in, and whoever keeps it busy in vain must wait in the end.
internal sealed partial class Rooms
{
    // No game calls its host for longer.
    private static readonly TimeSpan s_WaitingGuest = TimeSpan.FromSeconds(20);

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
            Changed.Enqueue(place);
            if (place.Room.IsVoice)
                MeetVoice(place);
            else if (!place.IsHost)
                place.Deadline = After(s_WaitingGuest);
            return place;
        }
    }

    /// <summary>A guest says something to the host, and becomes its partner if it has none.</summary>
    public void Speak(Place guest)
    {
        lock (m_Lock)
        {
            var room = guest.Room;
            if (room.IsVoice || guest.IsHost || guest.IsGone || guest.Partner is not null || room.MustWait(guest.Origin, time))
                return;
            if (room.Places.Find(static place => place.IsHost) is { Link: not null, Partner: null } host)
                Pair(host, guest);
        }
    }

    /// <summary>The host has let this guest in, so that the others wait in vain.</summary>
    public void Admit(Place host, ushort guest)
    {
        lock (m_Lock)
        {
            if (!host.IsHost || host.Partner is not { IsAdmitted: false } partner || partner.Number != guest)
                return;

            partner.IsAdmitted = true;
            host.Room.Patience.Remove(partner.Origin);
            foreach (var other in host.Room.Places.Where(place => place != host && place != partner).ToList())
                Leave(other);
        }
    }

    /// <summary>Sends a host's guest away.</summary>
    public void Drop(Place host, ushort guest)
    {
        lock (m_Lock)
        {
            if (host.IsHost && host.Partner is { } partner && partner.Number == guest)
                Leave(partner);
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
            if (!room.IsVoice && place is { Partner: not null, IsHost: false, IsAdmitted: false })
                room.LosePatience(place, time);
            Part(place);
            if (place.IsHost)
                room.Places.ToList().ForEach(Leave);
            if (room.Places.Count == 0)
                (room.IsVoice ? m_Channels : m_Relays).Remove(room.Key);
        }
    }

    /// <summary>Gives up the seats that nobody came for, and those of guests who have waited too long.</summary>
    public void Expire()
    {
        lock (m_Lock)
        {
            long now = time.GetTimestamp();
            foreach (var place in m_Places.Values.Where(place => IsWaiting(place) && now >= place.Deadline).ToList())
                Leave(place);
        }
    }

    private static bool IsWaiting(Place place) =>
        place.Link is null || (place.Partner is null && !place.IsHost && !place.Room.IsVoice);

    private void MeetVoice(Place newcomer)
    {
        if (newcomer.Room.Places.Find(other => other != newcomer && other.Link is not null) is { } partner)
            Pair(partner, newcomer);
        else
            newcomer.Number = newcomer.Room.NextNumber++;
    }

    private void Pair(Place partner, Place newcomer)
    {
        newcomer.Number = newcomer.Room.NextNumber++;
        newcomer.Partner = partner;
        partner.Partner = newcomer;
        partner.PartnerSince = newcomer.PartnerSince = time.GetTimestamp();
        Changed.Enqueue(partner);
        Changed.Enqueue(newcomer);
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
}
