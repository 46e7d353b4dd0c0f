/*
 * Settles which biome comes after the current act and sets out for it. OfferBiomeChoice draws the
 * options, then takes the only one, asks one player, or opens a vote between host and online
 * guest; each way leads to ChooseNextBiome. That method sets m_Floor.NextBiome, after which
 * further answers are ignored. An open vote lies in m_Floor.Vote: callbacks fill it, TickVote ends
 * the wait for the guest, and TryResolveVote closes it.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Save;

namespace Veyldrift.Run;

// Where the next act is played: the player's choice, or the vote of two.
public sealed partial class RunService
{
    private const int BiomeSalt = 45327;
    /// <summary>
    /// Counted from the host's vote, not from when the cards appear.
    /// </summary>
    private const double VoteGraceSeconds = 30;

    /// <summary>Fixes the next act's biome, and sets out for it. An unknown id gets the act's default.</summary>
    public void ChooseNextBiome(string? biomeId)
    {
        if (!InRun || m_Floor.NextBiome is not null || IsBetweenFloors || Phase is RunPhase.Dead)
            return;

        if (HostRun.Act >= RunMath.SecretAct)
        {
            Log.Warning("[Run] ChooseNextBiome ignored: there is no act after the Hollow Crown.");
            return;
        }

        m_Floor.IsActCompleted = true;
        // EndAct may still be waiting for the loot to be gathered. Its step is stopped first, and
        // SendActEvents then does what it had not reached; if the act was already announced, that
        // call does nothing.
        StopStep();
        SendActEvents();
        int nextAct = HostRun.Act + 1;
        if (nextAct > RunMath.LastOpenAct && RunBiomes.BehindGate(HostRun) is null)
        {
            Log.Warning($"[Run] ChooseNextBiome: the Veyl Gate is shut (Sigils {HostRun.Sigils}); the run is won.");
            FinishRun(won: true);
            return;
        }

        if (!ContentDB.Biomes.TryGet(biomeId, out var biome))
        {
            if (!string.IsNullOrEmpty(biomeId))
                Log.Warning($"[Run] Unknown biome '{biomeId}', using a default for act {nextAct}.");
            // Without an Rng, the first of the act's choices is the default.
            biome = RunBiomes.NextActChoices(nextAct, HostRun.BiomePath, rng: null)[0];
        }

        // Set before the step begins, so that a late answer from a card or a vote is dropped.
        m_Floor.NextBiome = biome;
        if (biome.Act > RunMath.LastOpenAct)
        {
            Profile.Data.AddCounter("veyl_gate_opened", 1);
            Profile.MarkDirty();
        }

        TakeStep(EnterNextAct(biome));
    }

    private void OfferBiomeChoice()
    {
        var run = HostRun!;
        var floor = m_Floor;
        // Seed and act alone set up the draw, so a run reopened at the cards with the same path is
        // offered the same options. In act 2 the salt is 2 + 45327 = 45329.
        var drawn = new Rng(RunMath.Mix(run.Config.Seed, run.Act + BiomeSalt));
        BiomeDef[] options = [.. RunBiomes.NextActChoices(run.Act + 1, run.BiomePath, drawn)];
        void Pick(BiomeDef? picked) => Answer(floor, () => ChooseNextBiome((picked ?? options[0]).Id));

        if (options.Length == 1 || GameServices.Get<IUIService>() is null)
        {
            Pick(options[0]);
            return;
        }

        EnterChoosing();
        Cue.Sfx("sfx.portal");
        if (OfferBiomeVote(options))
            return;

        // By now the run is paused in Choosing. If the cards cannot be shown, the first option is
        // taken, or nothing would lead out of the pause.
        if (!RunRefs.Tell<IUIService>(ui => ui.ShowBiomeChoice(options, Pick), "ShowBiomeChoice"))
            Pick(options[0]);
    }

    /// <summary>False when there is no online guest, or no ballot for the host. A second hero on this device does not vote.</summary>
    private bool OfferBiomeVote(BiomeDef[] options)
    {
        if (!Party.Friend.IsOnline || Party.Friend.Screen is not { } remote)
            return false;

        var vote = new BiomeVote(options, remote);
        // Stored before either screen is asked, because TryResolveVote ignores a vote that is not
        // the floor's current one.
        m_Floor.Vote = vote;
        void OnHostVote(int index)
        {
            vote.VoteAsHost(index);
            // Only the host's first answer starts the clock; a repeated one does not extend it.
            vote.GuestDeadline ??= Clock.PreciseRealTime + VoteGraceSeconds;
            TryResolveVote(vote);
        }

        void OnGuestVote(int index)
        {
            vote.VoteAsGuest(index);
            TryResolveVote(vote);
        }

        if (!RunRefs.Tell<IUIService>(ui => ui.ShowBiomeVote(options, Party.Friend.Label, OnHostVote), "ShowBiomeVote"))
        {
            m_Floor.Vote = null;
            return false;
        }

        // The host already has a ballot, so the vote goes on. An index of -1 counts as an
        // abstention and leaves the choice to the host.
        if (!RunRefs.Try(() => remote.ShowBiomeVote(options, OnGuestVote), "The guest's vote"))
            OnGuestVote(-1);
        return true;
    }

    /// <summary>A guest who has left, or who keeps the host waiting, does not vote.</summary>
    private void TickVote()
    {
        // No deadline exists before the host has voted, so until then even a guest who has left is
        // not written off here.
        if (m_Floor.Vote is not { GuestVote: null, GuestDeadline: { } deadline } vote)
            return;

        if (Clock.PreciseRealTime < deadline && Party.Friend.IsOnline)
            return;

        // Null is stored as -1, which fills GuestVote and lets the vote resolve.
        vote.VoteAsGuest(null);
        TryResolveVote(vote);
    }

    private void TryResolveVote(BiomeVote vote)
    {
        if (m_Floor.Vote != vote || vote is not { HostVote: { } host, GuestVote: { } guest })
            return;

        var floor = m_Floor;
        // Cleared before the result is shown, so the same vote cannot be resolved twice.
        floor.Vote = null;
        // Drawn once and passed to both screens, since a tie is random and a second draw could
        // differ. Host 1 and guest -1 give 1; host 0 and guest 2 give either.
        int winner = vote.PickWinner();
        void GoOn() => Answer(floor, () => ChooseNextBiome(vote.Options[winner].Id));
        RunRefs.Try(() => vote.Remote.ShowBiomeVoteResult(host, guest, winner), "The guest's vote result");
        if (!RunRefs.Tell<IUIService>(ui => ui.ShowBiomeVoteResult(host, guest, winner, mineIsHost: true, GoOn), "ShowBiomeVoteResult"))
            GoOn();
    }
}
