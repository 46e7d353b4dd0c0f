using Veyldrift.Contracts;
using Veyldrift.Data;

namespace Veyldrift.Run;

public sealed partial class RunService
{
    private const int BoonChoices = 3;
    private const int BoonSalt = 720913;
    private const int FriendBoonSalt = 720920;
    private const int FriendRolls = 4;

    /// <summary>The friend's boons, while the host waits for its answer.</summary>
    private BoonOffer? m_FriendOffer;

    /// <summary>Where a friend who has come back was last asked for the boon that is still due.</summary>
    private (RunState Seat, int Floor, int Act) m_AskedAgain;

    private static bool HasFriend => Party.Friend.Run is not null && Party.IsFriend(Party.Friend.Hero);

    /// <summary>Where nothing can be offered or shown, the run goes on without a boon.</summary>
    private void OfferBoon()
    {
        var floor = m_Floor;
        var rng = new Rng(RunMath.Mix(HostRun!.Config.Seed, HostRun.Act + BoonSalt));
        BlessingDef?[] boons = GameServices.Get<IBlessingService>() is { } service ? RollBoons(service, rng, HostRun.Act) : [];
        var offer = new BoonOffer([.. boons.OfType<BlessingDef>()]);
        void Pick(BlessingDef? picked)
        {
            if (!InRun || floor.IsBoonChosen || !offer.TryAnswer())
                return;

            floor.IsBoonChosen = true;
            if (!offer.Has(picked))
                return;

            RunRefs.Tell<IBlessingService>(boons => boons.Apply(picked), "Blessings.Apply");
            Cue.UiSound("sfx.ui_confirm");
        }

        if (offer.Boons.Length == 0)
        {
            floor.IsBoonChosen = true;
            return;
        }

        Cue.Sfx("sfx.shrine");
        if (!RunRefs.Tell<IUIService>(ui => ui.ShowBoonChoice(offer.Boons, Pick), "ShowBoonChoice"))
            floor.IsBoonChosen = true;
    }

    private static BlessingDef?[] RollBoons(IBlessingService service, Rng rng, int act)
    {
        BlessingDef?[] boons = [];
        RunRefs.Try(() => boons = service.Offer(BoonChoices, rng, includeCursed: false, act), "Blessings.Offer");
        return boons;
    }

    private void OfferFriendBoon()
    {
        // Whoever is away just now is asked when they are back.
        foreach (var friend in HostRun!.Friends)
            friend.Run.OweBoon(HostRun.Act);
        if (!HasFriend)
            return;

        var seat = Party.Friend.Run!;
        seat.OweBoon(HostRun.Act);
        if (seat.BoonDue > 0 && m_FriendOffer is null)
            AskForDueBoon(seat);
    }

    private void AskForDueBoon(RunState seat)
    {
        using (Party.Act(Party.Friend))
        {
            var rng = new Rng(RunMath.Mix(HostRun!.Config.Seed, seat.BoonDue * 31 + FriendBoonSalt));
            if (GameServices.Get<IBlessingService>() is { } service && RollFriendBoons(service, rng, seat.BoonDue, previous: null) is { } boons)
                ShowFriendBoons(service, rng, boons);
            else
                seat.BoonDue = 0;
        }
    }

    /// <summary>
    /// A friend whose pad or line failed before the cards is asked again: when they are back, else once on each floor. Not in a fight. Whoever
    /// was away for several acts then chooses for one after the other.
    /// </summary>
    private void TickDueBoon()
    {
        if (Phase != RunPhase.Playing || m_Step is not null || m_FriendOffer is not null || IsGamePaused || !HasFriend
            || Party.Friend.Run is not { BoonDue: > 0 } seat || m_AskedAgain == (seat, HostRun!.FloorsEntered, seat.BoonDue)
            || Party.Friend.Hero.OrNone() is not { IsAlive: true } || GameServices.Get<IEnemyService>() is { AliveCountingForRoom: > 0 }
            || !InputFocus.IsInWorld)
        {
            return;
        }

        m_AskedAgain = (seat, HostRun.FloorsEntered, seat.BoonDue);
        AskForDueBoon(seat);
    }

    /// <summary>The cards go with whoever was asked.</summary>
    private void ForgetAsking()
    {
        m_AskedAgain = default;
        m_FriendOffer = null;
    }

    /// <summary>After a reroll, the roll that repeats the fewest of the previous boons; none when there is nothing to offer.</summary>
    private static BlessingDef?[]? RollFriendBoons(IBlessingService service, Rng rng, int act, BlessingDef?[]? previous)
    {
        BlessingDef?[]? best = null;
        int fewest = int.MaxValue;
        for (int roll = 0; roll < (previous is null ? 1 : FriendRolls) && fewest > 0; roll++)
        {
            var boons = RollBoons(service, rng, act);
            if (!boons.Any(boon => boon is not null))
                break;

            int repeats = boons.Count(boon => boon is not null && previous?.Contains(boon) == true);
            if (repeats < fewest)
                (best, fewest) = (boons, repeats);
        }

        return best;
    }

    /// <summary>Runs in the friend's seat, and so do its answers.</summary>
    private void ShowFriendBoons(IBlessingService service, Rng rng, BlessingDef?[] boons)
    {
        var seat = Party.Friend.Run!;
        var offer = new BoonOffer(boons);
        m_FriendOffer = offer;
        bool IsAnswer() => InRun && Party.Friend.Run == seat && offer.TryAnswer();

        void Pick(BlessingDef? picked)
        {
            if (!IsAnswer())
                return;

            if (offer.Has(picked) && seat.BoonDue > 0)
            {
                seat.TakeDueBoon();
                RunRefs.Try(() => service.Apply(picked), "Friend Blessings.Apply");
            }

            Close();
        }

        void Reroll()
        {
            if (m_FriendOffer != offer || seat.BoonRerollUsed || !IsAnswer())
                return;

            seat.BoonRerollUsed = true;
            using (Party.Act(Party.Friend))
                ShowFriendBoons(service, rng, RollFriendBoons(service, rng, seat.BoonDue, previous: boons) ?? boons);
        }

        // An answer to an old offer must not end the wait for a newer one.
        void Close() => m_FriendOffer = m_FriendOffer == offer ? null : m_FriendOffer;

        bool canReroll = Party.Friend.IsOnline && !seat.BoonRerollUsed;
        void Show(IUIService ui) => ui.ShowBoonChoice(boons, Pick, canReroll, canReroll ? Reroll : null);
        if (!RunRefs.Tell<IUIService>(Show, "Friend ShowBoonChoice"))
            Close();
    }
}
