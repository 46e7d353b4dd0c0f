/*
 * Checks the gifts a player gets for coming back: the daily login calendar, the free chest, and
 * the gems paid in place of things already owned. Both services read UtcClock, so PassTime alone
 * makes a gift ripe or a streak break.
 */
using Veyldrift.Data;
using Veyldrift.Monetization;
using Veyldrift.Save;

namespace Veyldrift.Tests;

public class GiftTests : LiveOpsTest
{
    private readonly DailyLoginService m_Login = new();
    private readonly TimedChestService m_Chests = new();

    [Fact]
    public void AMissedDayCostsTheStreakButNoGift()
    {
        List<int> streaks = [];
        // The streak is noted after each claim and again after the wait. Waiting one day keeps it,
        // while two days bring it from 3 to 0. The calendar counts claims instead, so the fourth
        // gift follows the third.
        foreach (int days in (int[])[1, 1, 2])
        {
            Assert.True(m_Login.ClaimToday());
            Assert.False(m_Login.ClaimToday());
            streaks.Add(m_Login.Streak);
            PassTime(hours: 24 * days);
            streaks.Add(m_Login.Streak);
        }

        Assert.True(m_Login.ClaimToday());
        Assert.Equal([1, 1, 2, 2, 3, 0], streaks);
        Assert.Equal(1, m_Login.Streak);
        Assert.Equal(4, m_Login.Days.Count(day => day.Claimed));
    }

    [Fact]
    public void AfterTheNewcomersWeekTheMonthRepeats()
    {
        for (int i = 0; i < 7; i++)
        {
            Assert.Equal(i, m_Login.Days.Single(day => day.IsToday).Index);
            m_Login.ClaimToday();
            PassTime(hours: 24);
        }

        // Seven claims end the newcomers' calendar, and its gifts include the ranger. The next
        // calendar has 28 days and begins again at index 0 with nothing claimed.
        Assert.False(m_Login.IsNewcomerCalendar);
        Assert.True(RewardGranter.IsClassUnlocked("ranger"));
        for (int i = 0; i < 28; i++)
        {
            Assert.Equal(i, m_Login.Days.Single(day => day.IsToday).Index);
            m_Login.ClaimToday();
            PassTime(hours: 24);
        }

        Assert.Equal(0, m_Login.Days.Single(day => day.IsToday).Index);
        Assert.DoesNotContain(m_Login.Days, day => day.Claimed);
    }

    [Fact]
    public void AClockSetBackGivesNothing()
    {
        Assert.True(m_Chests.OpenFreeChest(out var rewards));
        Assert.NotEmpty(rewards);
        PassTime(hours: 30);
        // Observing makes the later time known. After the step back 6 hours have really passed,
        // enough for the chest, but both gifts are refused and each refusal shows a toast.
        UtcClock.Observe();
        PassTime(hours: -24);
        Assert.False(m_Login.ClaimToday());
        Assert.False(m_Chests.OpenFreeChest(out _));
        Assert.Equal(2, UI.CallsOf("ShowToast").Count());

        PassTime(m_Chests.FreeChestIn.TotalHours);
        Assert.True(m_Login.ClaimToday());
        Assert.True(m_Chests.OpenFreeChest(out _));
    }

    [Fact]
    public void TheFreeChestRipensInFourHours()
    {
        m_Chests.OnHubEntered();
        Assert.Empty(UI.CallsOf("ShowToast"));
        m_Chests.OpenFreeChest(out _);
        PassTime(hours: 3.5);
        Assert.False(m_Chests.OpenFreeChest(out var none));
        Assert.Null(none);
        Assert.Equal(30, m_Chests.FreeChestIn.TotalMinutes, tolerance: 0.1);

        // This makes 4.01 hours in all. The ripe chest is announced once, however often the hub is
        // entered.
        PassTime(hours: 0.51);
        Assert.Equal(TimeSpan.Zero, m_Chests.FreeChestIn);
        m_Chests.OnHubEntered();
        m_Chests.OnHubEntered();
        Assert.Single(UI.CallsOf("ShowToast"));
    }

    [Fact]
    public void WhatThePlayerHasAlreadyIsWorthGems()
    {
        string skin = ContentDB.Skins.All[1].Id;
        Data.OwnedSkins.Add(skin);
        var granted = RewardGranter.Grant([RewardDef.Gold(0), RewardDef.Skin(skin), RewardDef.UnlockClass("knight"), RewardDef.Chest("wood", 2)], "test");
        // The gold of 0 is left out, so the first two entries are the gems for the skin and for
        // the class: 200 + 300 = 500.
        Assert.Equal([RewardDef.Gems(200), RewardDef.Gems(300)], granted.Take(2));
        Assert.Equal(500, Profile.Get(CurrencyType.Gems));
        Assert.Equal(2, Data.Counter("chests_opened"));
    }
}
