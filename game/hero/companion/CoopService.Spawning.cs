using Veyldrift.Abilities;
using Veyldrift.Contracts;
using Veyldrift.Run;

namespace Veyldrift.Player;

// The second hero stands beside the first, and has a run of its own within the host's. Distances are in units.
public sealed partial class CoopService
{
    private const float LeashDistance = 13f;
    private const float BodyRadius = 0.3f;
    private const int MostSeats = 8;

    private static readonly Vector2[] s_BesideHost = [new(1.1f, 0f), new(-1.1f, 0f), new(0f, -1f), new(0f, 1f), new(1f, 1f), new(-1f, -1f)];

    /// <summary>What the second hero's player has in the host's run.</summary>
    private FriendSeat? m_Seat;
    private bool m_IsSeatFresh;

    /// <summary>The seat goes where the host's run goes. Its gold, weapons and wounds are its own.</summary>
    private static void Follow(RunState seat, RunState run)
    {
        if (seat.FloorSeed != run.FloorSeed)
            seat.PotionEffects.RemoveAll(static effect => effect.SecondsLeft <= PotionEffect.UntilNextFloor);
        seat.Act = run.Act;
        seat.FloorInAct = run.FloorInAct;
        seat.BiomeId = run.BiomeId;
        seat.GlobalFloor = run.GlobalFloor;
        seat.FloorSeed = run.FloorSeed;
        seat.RiftStage = run.RiftStage;
    }

    /// <summary>Beside the host where nothing hurts, or where the host stands. None while that is in a pool, on a trap or over a pit.</summary>
    private static Vector2? SafeSpotBeside(PlayerController host)
    {
        var dungeon = GameServices.Get<IDungeonService>();
        foreach (var offset in s_BesideHost)
        {
            var spot = host.Position + offset;
            if (PlayerMotion.IsFreeSpot(spot, BodyRadius) && dungeon?.IsHarmful(spot) != true)
                return spot;
        }

        return dungeon?.IsHarmful(host.Position) == true ? null : host.Position;
    }

    private static Vector2 SpotNear(PlayerController host) =>
        SafeSpotBeside(host) ?? GameServices.Get<IDungeonService>()?.SafeGroundNear(host.Position) ?? host.Position;

    private void SpawnFriend(Vector2? at = null)
    {
        if (Host.OrNone() is not { } host || Heroes is not { } heroes)
            return;

        var run = SeatRun(host);
        m_Friend = heroes.SpawnFriend(m_ClassId, at ?? SpotNear(host), run, ReadIntent, Loadout);
        m_HostRevive = m_FriendRevive = 0f;
        if (run is not null)
            SettleInRun(m_Friend, run);
    }

    private void SettleInRun(PlayerController friend, RunState run)
    {
        PlayerServices.Try((friend, run), static it => GloomModifiers.ApplyToPlayer(it.friend.Stats, it.run.Config.GloomTier), "coop.gloom");
        Party.RaiseFriendSpawned(friend);
        if (!m_IsSeatFresh)
            return;

        m_IsSeatFresh = false;
        using (Party.Act(friend))
            PlayerServices.Try(PlayerServices.Potions, static potions => potions?.RefillFlask(), "coop.flask");
    }

    /// <summary>What this friend has in the host's run, from now on if there is nothing yet. None in the town.</summary>
    private RunState? SeatRun(PlayerController host)
    {
        if (host.Run is not { } run)
        {
            m_Seat = null;
            Party.CloseSeat();
            m_ClassId = m_ChosenClass ?? m_ClassId;
            return null;
        }

        m_Seat = run.SeatOf(m_Device) ?? NewSeat(run);
        m_ClassId = m_Seat.Run.Config.ClassId;

        // Every act begins with a full flask, also for whoever was away then.
        m_IsSeatFresh |= m_Seat.Run.Act != run.Act;
        Follow(m_Seat.Run, run);
        Party.OpenSeat(m_Seat.Run);
        return m_Seat.Run;
    }

    private FriendSeat NewSeat(RunState run)
    {
        var seat = new FriendSeat
        {
            Device = m_Device ?? FriendSeat.ThisDevice,
            Run = new RunState
            {
                Config = new RunConfig { ClassId = m_ClassId!, Seed = run.Config.Seed, Mode = run.Config.Mode, GloomTier = run.Config.GloomTier },
            },
        };
        m_IsSeatFresh = true;

        // A player whose device has no name could never be known again.
        if (m_Device is null)
            return seat;

        // A public game may have many visitors. Whoever has played along for the shortest time makes room.
        if (run.Friends.Count >= MostSeats)
            run.Friends.Remove(run.Friends.MinBy(static friend => friend.Seconds)!);
        run.Friends.Add(seat);
        return seat;
    }

    private void DespawnFriend()
    {
        Heroes?.DespawnFriend();
        m_Friend = null;
        Party.Friend.Hero = null;
    }

    /// <summary>Brings the second hero to the host's side.</summary>
    private void PullFriend(bool quiet)
    {
        m_IsPullPending = false;
        if (Host.OrNone() is not { } host || !m_Friend.Exists())
            return;

        var spot = SpotNear(host);
        if (!quiet)
            Cue.Fx("fx.smoke", m_Friend.Position, scale: 0.8f);
        m_Friend.Teleport(spot);
        m_Friend.LookBeforeHarm();
        if (!quiet)
            Cue.Fx("fx.sparkle", spot, scale: 0.9f, tint: FriendColor);
    }

    /// <summary>
    /// Two heroes who share a screen must both be on it. While the host crosses a pit or lava, the friend would come down in it. Whoever fights on
    /// alone is not thrown back among the foes around the fallen host: the picture holds the whole of a room that is shut.
    /// </summary>
    private void TickLeash()
    {
        if (Host.OrNone() is { } host && m_Friend.OrNone() is { IsAlive: true } friend && Vector2.Distance(host.Position, friend.Position) > LeashDistance
            && (host.IsAlive ? SafeSpotBeside(host) is not null : GameServices.Get<IDungeonService>()?.IsFightAt(friend.Position) != true))
            PullFriend(quiet: false);
    }
}
