/*
 * Simulates seventy days of play and records every reward that is paid, to prove that none comes
 * twice. Each round earns XP, visits the game and claims whatever it can, then perhaps sets the
 * clock back or reloads the profile before time moves on. Claims are stored with the period they
 * belong to, so a repeated pair means a double payment.
 */
using Veyldrift.Data;
using Veyldrift.Monetization;
using Veyldrift.Save;

namespace Veyldrift.Tests;

/// <summary>A player's ten weeks around the season, with missed days, restarts and a clock that is set back now and then.</summary>
public class TenWeeksTests : LiveOpsTest
{
    private readonly DailyLoginService m_Login = new();
    /// <summary>
    /// The fixed seed makes each run take the same course, so a failure can be repeated.
    /// </summary>
    private readonly Rng m_Rng = new(5);
    /// <summary>
    /// Period is a day for daily rewards and a week index for weekly missions. Tiers use 0, since
    /// they may be claimed once in the whole season.
    /// </summary>
    private readonly List<(string Reward, int Period)> m_Claimed = [];

    [Fact]
    public void EveryRewardIsPaidOnce()
    {
        int lastDay = UtcClock.Day + 70;
        while (UtcClock.Day < lastDay)
        {
            // Before and after the season this grant gathers nothing.
            Pass.AddXp(300, "run");
            Visit();
            if (m_Rng.Chance(0.2f))
                Cheat();
            if (m_Rng.Chance(0.3f))
                Restart();
            // Steps of up to 40 hours can skip a day, and short ones bring several visits on the
            // same day.
            PassTime(hours: m_Rng.Range(1f, 40f));
        }

        Assert.Equal(m_Claimed.Count, m_Claimed.Distinct().Count());
        Assert.Equal(30, m_Claimed.Count(claim => claim.Reward.StartsWith("free", StringComparison.Ordinal)));
        Assert.Equal(30, m_Claimed.Count(claim => claim.Reward.StartsWith("premium", StringComparison.Ordinal)));
        // Seventy days allow at most seventy gifts; missed days lower the count.
        Assert.InRange(m_Claimed.Count(claim => claim.Reward == "gift"), 30, 70);
    }

    private void Visit()
    {
        UtcClock.Observe();
        m_Login.Tick();
        Missions.Tick();
        if (m_Login.ClaimToday())
            m_Claimed.Add(("gift", UtcClock.Day));
        ClaimAll(Missions.Daily, UtcClock.Day);
        ClaimAll(Missions.Weekly, UtcClock.WeekIndex);
        if (Missions.ClaimDailyBonus())
            m_Claimed.Add(("bonus", UtcClock.Day));
        for (int tier = 1; tier <= Pass.Tier; tier++)
        {
            if (Pass.Claim(tier, premium: false))
                m_Claimed.Add(($"free {tier}", 0));
            if (Pass.Claim(tier, premium: true))
                m_Claimed.Add(($"premium {tier}", 0));
        }
    }

    private void ClaimAll(IReadOnlyList<MissionState> missions, int period)
    {
        foreach (var mission in missions)
        {
            mission.Progress = Missions.Def(mission)!.Target;
            if (Missions.Claim(mission))
                m_Claimed.Add((mission.MissionId!, period));
        }
    }

    /// <summary>Yesterday's rewards do not come again, nor do today's.</summary>
    private void Cheat()
    {
        int before = m_Claimed.Count;
        // Thirty hours always reach back to an earlier date. The visit just before has claimed
        // what was due, so any new claim here is a repeat.
        PassTime(hours: -30);
        Visit();
        Assert.Equal(before, m_Claimed.Count);
        PassTime(hours: 30);
    }

    private static void Restart()
    {
        // Saving first matters, because loading without it would drop claims that the list already
        // holds.
        Profile.SaveNow();
        Profile.Load();
    }
}
