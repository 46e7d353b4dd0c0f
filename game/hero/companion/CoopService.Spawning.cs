using Veyldrift.Abilities;
using Veyldrift.Contracts;
using Veyldrift.Run;

namespace Veyldrift.Player;

// The second hero stands beside the first, and has a run of its own within the host's. Distances are in units.
public sealed partial class CoopService
{
    private const float LeashDistance = 13f;
    private const float BodyRadius = 0.3f;

    private static readonly Vector2[] s_BesideHost = [new(1.1f, 0f), new(-1.1f, 0f), new(0f, -1f), new(0f, 1f), new(1f, 1f), new(-1f, -1f)];

    private bool m_IsSeatFresh;

    /// <summary>The seat goes where the host's run goes. Its gold, weapons and wounds are its own.</summary>
    private static void Follow(RunState seat, RunState run)
    {
        seat.Act = run.Act;
        seat.FloorInAct = run.FloorInAct;
        seat.BiomeId = run.BiomeId;
        seat.GlobalFloor = run.GlobalFloor;
        seat.FloorSeed = run.FloorSeed;
    }

    private static Vector2 SpotNear(Vector2 point)
    {
        foreach (var offset in s_BesideHost)
        {
            if (PlayerMotion.IsFreeSpot(point + offset, BodyRadius))
                return point + offset;
        }

        return point;
    }

    private void SpawnMate(Vector2? at = null)
    {
        if (Host.OrNone() is not { } host || Heroes is not { } heroes)
            return;

        var run = SeatRun(host);
        m_Mate = heroes.SpawnCompanion(m_ClassId, at ?? SpotNear(host.Position), run, ReadIntent, m_RemoteLoadout);
        m_HostRevive = m_MateRevive = 0f;
        if (run is not null)
            SettleInRun(m_Mate, run);
    }

    private void SettleInRun(PlayerController mate, RunState run)
    {
        PlayerServices.Try((mate, run), static it => GloomModifiers.ApplyToPlayer(it.mate.Stats, it.run.Config.GloomTier), "coop.gloom");
        CoopSeat.RaiseCompanionSpawned(mate);
        if (!m_IsSeatFresh)
            return;

        m_IsSeatFresh = false;
        using (CoopSeat.Act(mate))
            PlayerServices.Try(PlayerServices.Potions, static potions => potions?.RefillFlask(), "coop.flask");
    }

    /// <summary>The open seat, as long as it is this class's; else a fresh one. None in the town.</summary>
    private RunState? SeatRun(PlayerController host)
    {
        if (host.Run is not { } run)
        {
            CoopSeat.CloseSeat();
            return null;
        }

        if (CoopSeat.CompanionRun is { } open && open.Config.ClassId == m_ClassId)
        {
            Follow(open, run);
            return open;
        }

        var seat = new RunState
        {
            Config = new RunConfig { ClassId = m_ClassId!, Seed = run.Config.Seed, Mode = run.Config.Mode, GloomTier = run.Config.GloomTier },
        };
        Follow(seat, run);
        CoopSeat.OpenSeat(seat);
        m_IsSeatFresh = true;
        return seat;
    }

    private void DespawnMate()
    {
        Heroes?.DespawnCompanion();
        m_Mate = null;
        CoopState.Companion = null;
    }

    /// <summary>Brings the second hero to the host's side.</summary>
    private void PullMate(bool quiet)
    {
        m_IsPullPending = false;
        if (Host.OrNone() is not { } host || !m_Mate.Exists())
            return;

        var spot = SpotNear(host.Position);
        if (!quiet)
            Cue.Fx("fx.smoke", m_Mate.Position, scale: 0.8f);
        m_Mate.Teleport(spot);
        if (!quiet)
            Cue.Fx("fx.sparkle", spot, scale: 0.9f, tint: MateColor);
    }

    /// <summary>Two heroes who share a screen must both be on it.</summary>
    private void TickLeash()
    {
        if (Host.OrNone() is { } host && m_Mate.OrNone() is { IsAlive: true } mate && Vector2.Distance(host.Position, mate.Position) > LeashDistance)
            PullMate(quiet: false);
    }
}
