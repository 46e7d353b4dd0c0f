using System.Diagnostics.CodeAnalysis;
using Veyldrift.Contracts;
using Veyldrift.Localization;

namespace Veyldrift.Dungeon;

// Nobody is locked out of a fight, and nobody leaves one.
public sealed partial class RoomController
{
    private const float GatherInset = 0.6f;
    private const float HoldSlack = 0.45f;
    private const float ArrivalGraceSeconds = 1f;

    private static readonly Color s_HostColor = new(1f, 0.72f, 0.3f);
    private static readonly Color s_MateColor = new(0.4f, 0.88f, 1f);

    /// <summary>Pulls the party to a hero who has walked into a fight.</summary>
    internal void GatherInto(IPlayer? anchor)
    {
        if (anchor.Exists())
            Gather(anchor);
    }

    private static Color ColorOf(IPlayer hero) => CoopSeat.IsCompanion(hero) ? s_MateColor : s_HostColor;

    private static void ClosePanels(IPlayer host)
    {
        using (CoopSeat.Act(host))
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

    /// <param name="anchor">The hero to whom the other comes. Without one it is the hero who acts.</param>
    private void Gather(IPlayer? anchor)
    {
        IPlayer? host = PlayerRef.Host, mate = CoopState.Companion;
        var lead = FirstThatExists(anchor, PlayerRef.Current, host, mate);
        if (!lead.Exists())
            return;

        var other = ReferenceEquals(lead, host) ? mate : host;
        var meeting = lead.Position;
        if (!ContainsInterior(meeting, GatherInset))
        {
            meeting = IsInside(other) ? FreeSpotNear(other.Position, orOn: false) : FreeSpotNear(meeting, orOn: true);
            Arrive(lead, meeting, isParty: mate.Exists());
        }

        if (other.Exists() && !IsInside(other))
            Arrive(other, FreeSpotNear(meeting, orOn: false), isParty: mate.Exists());
    }

    private bool IsInside([NotNullWhen(true)] IPlayer? hero) => hero.Exists() && ContainsInterior(hero.Position, GatherInset);

    private void Arrive(IPlayer hero, Vector2 at, bool isParty)
    {
        if (!isParty)
        {
            hero.Teleport(at);
            return;
        }

        bool isOnline = CoopState.CompanionOnline;
        if (isOnline && !CoopSeat.IsCompanion(hero))
            ClosePanels(hero);
        Cue.Fx("fx.smoke", hero.Position, scale: 0.8f);
        hero.Teleport(at);
        Cue.Fx("fx.sparkle", at, scale: 0.9f, tint: ColorOf(hero));
        if (!isOnline)
            return;

        hero.GrantArrivalGrace(ArrivalGraceSeconds);
        DRefs.ToastTo(hero, Loc.TOr("ui.coop.pulled", "Pulled into the fight"), ColorOf(hero), "room.gather.toast");
    }

    private void HoldParty()
    {
        Hold(PlayerRef.Host);
        Hold(CoopState.Companion);
    }

    private void Hold(IPlayer? hero)
    {
        if (!hero.Exists() || ContainsInterior(hero.Position, -HoldSlack))
            return;

        var spot = FreeSpotNear(hero.Position, orOn: true);
        hero.Teleport(spot);
        Cue.Fx("fx.sparkle", spot, scale: 0.8f, tint: ColorOf(hero));
    }
}
