/*
 * Brings both heroes into a room whose fight begins and keeps them there while its doors are shut.
 * Gather picks a lead, gives the lead a place inside if needed, and then fetches the other hero to
 * that place. CloseDoors calls it before the gates shut, and from then on OnTick calls HoldParty
 * until the doors open.
 */
using System.Diagnostics.CodeAnalysis;
using Veyldrift.Contracts;
using Veyldrift.Localization;

namespace Veyldrift.Dungeon;

// Nobody is locked out of a fight, and nobody leaves one.
public sealed partial class RoomController
{
    private const float GatherInset = 0.6f;
    /// <summary>
    /// Tolerance outside the bounds: with the room's left edge at x = 10, a hero is fetched back
    /// only below 9.55.
    /// </summary>
    private const float HoldSlack = 0.45f;
    private const float ArrivalGraceSeconds = 1f;

    /// <summary>Pulls the party to a hero who has walked into a fight.</summary>
    internal void GatherInto(IPlayer? anchor)
    {
        if (anchor.Exists())
            Gather(anchor);
    }

    private static void ClosePanels(IPlayer host)
    {
        using (Party.Act(host))
            DRefs.Try(static () => DRefs.UI?.CloseAllPanels(), "room.gather.panels");
    }

    private static IPlayer? FirstThatExists(params ReadOnlySpan<IPlayer?> heroes)
    {
        foreach (var hero in heroes)
        {
            if (hero.Exists())
                return hero;
        }

        return null;
    }

    /// <param name="anchor">The hero to whom the other comes. Without one it is whoever has set the fight off, else the host.</param>
    private void Gather(IPlayer? anchor)
    {
        IPlayer? host = Party.Own.Hero, friend = Party.Friend.Hero;
        // Order decides: the given anchor, then whoever is acting, then the host, then the friend;
        // missing heroes are skipped.
        var lead = FirstThatExists(anchor, Party.IsAnyoneActing ? Party.Acting.Hero : null, host, friend);
        if (!lead.Exists())
            return;

        var other = ReferenceEquals(lead, host) ? friend : host;
        var meeting = lead.Position;
        if (!ContainsInterior(meeting, GatherInset))
        {
            // A lead outside joins the other hero if that one is inside, on a neighbouring cell
            // where possible; otherwise the free cell nearest to the lead serves.
            meeting = IsInside(other) ? FreeSpotNear(other.Position, orOn: false) : FreeSpotNear(meeting, orOn: true);
            Arrive(lead, meeting, isParty: friend.Exists());
        }

        // Measured from the lead's final place, so it must come after the lead has moved.
        if (other.Exists() && !IsInside(other))
            Arrive(other, FreeSpotNear(meeting, orOn: false), isParty: friend.Exists());
    }

    private bool IsInside([NotNullWhen(true)] IPlayer? hero) => hero.Exists() && ContainsInterior(hero.Position, GatherInset);

    private void Arrive(IPlayer hero, Vector2 at, bool isParty)
    {
        // A lone hero is moved without effects, grace or message.
        if (!isParty)
        {
            hero.Teleport(at);
            return;
        }

        bool isOnline = Party.Friend.IsOnline;
        if (isOnline && !Party.IsFriend(hero))
            ClosePanels(hero);
        Cue.Fx("fx.smoke", hero.Position, scale: 0.8f);
        hero.Teleport(at);
        Cue.Fx("fx.sparkle", at, scale: 0.9f, tint: Party.Of(hero).Color);
        if (!isOnline)
            return;

        hero.GrantArrivalGrace(ArrivalGraceSeconds);
        DRefs.ToastTo(hero, Loc.TOr("ui.coop.pulled", "Pulled into the fight"), Party.Of(hero).Color, "room.gather.toast");
    }

    private void HoldParty()
    {
        foreach (var member in Party.Members)
            Hold(member.Hero);
    }

    private void Hold(IPlayer? hero)
    {
        if (!hero.Exists() || ContainsInterior(hero.Position, -HoldSlack))
            return;

        var spot = FreeSpotNear(hero.Position, orOn: true);
        hero.Teleport(spot);
        Cue.Fx("fx.sparkle", spot, scale: 0.8f, tint: Party.Of(hero).Color);
    }
}
