/*
 * Gives a free chest each time a waiting period has run out. The profile holds only the time at
 * which the next chest is ready, and readiness, waiting time and the reminder in the hub all
 * derive from it. Opening is refused while the clock stands.
 */
using System.Diagnostics.CodeAnalysis;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.Save;
using Veyldrift.UI;

namespace Veyldrift.Monetization;

public sealed class TimedChestService : ITimedChestService
{
    /// <summary>
    /// Not saved, so the reminder can come once more after a restart.
    /// </summary>
    private bool m_FreeReadyNotified;

    public bool FreeChestReady => Profile.IsLoaded && !UtcClock.RolledBack && UtcClock.Trusted >= Saved.FreeChestReadyUtc;

    /// <summary>A chest that has filled up opens as soon as the clock moves again.</summary>
    public TimeSpan FreeChestIn => UtcClock.Trusted < Saved.FreeChestReadyUtc ? UtcClock.Until(Saved.FreeChestReadyUtc) : UtcClock.StandsFor;

    private static MonetizationSave Saved => Profile.Data.Monetization;

    public bool OpenFreeChest([NotNullWhen(true)] out List<RewardDef>? rewards)
    {
        rewards = null;
        if (UtcClock.WhyItStands is { } why)
            Mz.Toast(why, "ui.icon_lock");
        if (!FreeChestReady)
            return false;

        // The wait counts from the opening, so chests do not pile up for a late player. It is set
        // before SaveNow, which stores it along with the reward.
        Saved.FreeChestReadyUtc = UtcClock.Trusted + MonetizationConfig.FreeChestIntervalSeconds;
        m_FreeReadyNotified = false;
        rewards = RewardGranter.Grant(RewardDef.Chest(MonetizationConfig.FreeChestId), "timed_chest");
        Profile.SaveNow();
        Cue.UiSound("sfx.chest_open");
        return true;
    }

    /// <summary>Who never opened one is not reminded of it.</summary>
    internal void OnHubEntered()
    {
        if (m_FreeReadyNotified || !FreeChestReady)
            return;

        m_FreeReadyNotified = true;
        if (Saved.FreeChestReadyUtc > 0)
            Mz.Toast(Loc.T("msg.monetization.free_chest_ready"), "ui.icon_key", UITheme.Gold);
    }
}
