using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.Run;

namespace Veyldrift.Net;

/// <summary>How the host's run ended for the guest: the run itself as the host counts it, and what the guest's own seat held.</summary>
/// <param name="Seat">What the guest's profile is paid for, apart from the result.</param>
/// <param name="FellToReaper">The guest's own game does not know whom the run has met.</param>
internal sealed record RunSummary(RunResult Result, RunState Seat, bool FellToReaper)
{
    private const int MostEmberKinds = 64;
    private const float LongestRunSeconds = 1_000_000f;

    /// <param name="run">The host's.</param>
    /// <param name="friend">What the guest has in it. Gold that it took along when it dropped out counts as well.</param>
    public static void Write(NetWriter body, RunState run, RunResult result, FriendSeat? friend)
    {
        int gold = friend?.GoldEarned ?? 0;
        var seat = friend?.Run;
        body.Bool(result.Won);
        body.Bool(result.Abandoned);
        WriteAmount(body, result.Act);
        WriteAmount(body, result.GlobalFloorReached);
        body.String(result.BiomeId);
        WriteAmount(body, result.Kills);
        WriteAmount(body, result.EliteKills);
        WriteAmount(body, result.BossKills);
        body.Float(result.Seconds);
        WriteAmount(body, result.Won ? gold : gold / 2);
        WriteAmount(body, seat?.Shards ?? 0);
        WriteAmount(body, result.XpGained);
        WriteAmount(body, seat?.Gems ?? 0);
        WriteAmount(body, gold);
        WriteAmount(body, result.GloomTier);
        body.Byte((byte)result.Mode);
        WriteAmount(body, seat?.Sigils ?? 0);
        WriteAmount(body, run.RoomsCleared);

        var embers = (seat?.EmberShards ?? []).Take(MostEmberKinds).ToList();
        body.VarUInt((uint)embers.Count);
        foreach (var (boss, count) in embers)
        {
            body.String(boss);
            WriteAmount(body, count);
        }

        WriteAmount(body, result.SecretMinisSlain);
        body.VarInt(result.DailyScore);
        body.Bool(seat?.ReviveUsed ?? false);
        NetLoc.Write(body, result.FriendKilledBy ?? result.KilledBy);
        body.String(result.FriendKilledByKey);
        body.String(result.FriendDeathTipKey ?? result.DeathTipKey);
        body.Bool(result is { Won: false, Abandoned: false } && ReaperRule.FellToIt);
    }

    /// <param name="classId">The class that the guest has played.</param>
    /// <param name="seconds">How long it has played in this run.</param>
    public static RunSummary Read(NetReader reader, string classId, double seconds)
    {
        var result = new RunResult { ClassId = classId, Won = reader.Bool(), Abandoned = reader.Bool() };
        result.Act = ReadAmount(reader);
        result.GlobalFloorReached = ReadAmount(reader);
        result.BiomeId = reader.String();
        result.Kills = ReadAmount(reader);
        result.EliteKills = ReadAmount(reader);
        result.BossKills = ReadAmount(reader);
        result.Seconds = reader.Float() is >= 0f and var told ? MathF.Min(told, LongestRunSeconds) : 0f;
        result.GoldKept = Math.Min(ReadAmount(reader), RunCeiling.Gold(seconds));
        result.ShardsKept = Math.Min(ReadAmount(reader), RunCeiling.Shards(seconds));

        // The guest has gained experience of its own.
        ReadAmount(reader);
        result.GemsEarned = Math.Min(ReadAmount(reader), RunCeiling.Gems(seconds));
        result.GoldEarned = Math.Min(ReadAmount(reader), RunCeiling.Gold(seconds));
        result.GloomTier = RunMath.ClampTier(ReadAmount(reader));
        result.Mode = (RunMode)reader.Byte();
        if (!Enum.IsDefined(result.Mode))
            throw new NetReadException();

        var seat = new RunState { Config = new() { ClassId = classId, Mode = result.Mode, GloomTier = result.GloomTier } };
        seat.Sigils = Math.Min(ReadAmount(reader), RunCeiling.Sigils);
        seat.RoomsCleared = ReadAmount(reader);
        for (int left = reader.Count(MostEmberKinds); left > 0; left--)
        {
            string boss = reader.String();
            int count = Math.Min(ReadAmount(reader), RunCeiling.EmbersOfBoss);
            if (count > 0 && ContentDB.Bosses.Has(boss))
                seat.EmberShards[boss] = count;
        }

        result.SecretMinisSlain = ReadAmount(reader);
        result.DailyScore = reader.VarInt();
        RunCeiling.Apply(result, seat);
        seat.ReviveUsed = reader.Bool();
        string killer = NetLoc.Read(reader);
        string killerKey = reader.String();
        string tipKey = reader.String();
        if (result is { Won: false, Abandoned: false })
            result.KilledBy = Loc.TOr(killerKey, killer);
        if (!result.Abandoned)
            result.DeathTipKey = tipKey;

        return new RunSummary(result, seat, FellToReaper: reader.Bool());
    }

    private static void WriteAmount(NetWriter body, long amount) => body.VarUInt((uint)Math.Clamp(amount, 0, uint.MaxValue));

    /// <summary>A greater one would turn negative, and be taken from the player instead.</summary>
    private static int ReadAmount(NetReader reader) => (int)Math.Min(reader.VarUInt(), int.MaxValue);
}
