/*
 * Runs the season pass: it finds the season of the moment, turns gathered experience into tiers
 * and hands out each tier's free and premium rewards. Progress lives in the profile's save; only
 * the season's definition is held here. Reading Season drives the change of seasons, so Tier, Xp,
 * claims and AddXp go through it before they touch the save. Finished runs feed AddXp, and
 * m_Changes tells the listeners.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.Save;
using Veyldrift.UI;

namespace Veyldrift.Monetization;

public sealed class SeasonPassService : ISeasonPassService
{
    private const int DaySeconds = 86400;

    private readonly ChangeNotice m_Changes = new("SeasonPass.Changed");
    private SeasonDef? m_Season;

    public SeasonPassService()
    {
        EventBus.Subscribe<RunEndedEvent>(OnRunEnded);
        Profile.Loaded += OnProfileReloaded;
    }

    public event Action? Changed
    {
        add => m_Changes.Raised += value;
        remove => m_Changes.Raised -= value;
    }

    public SeasonDef? Season
    {
        // Reading this can change the save: when the held season is missing or over, the next one
        // is looked up and Begin may wipe the old progress.
        get
        {
            long now = UtcClock.Trusted;
            if (m_Season is null || !IsActive(m_Season, now))
            {
                // Noted before the field is overwritten, so that listeners also hear of a season
                // that ends with none to follow.
                bool hasEnded = m_Season is not null;
                m_Season = ActiveAt(now);
                if (m_Season is not null && Profile.IsLoaded)
                    Begin(m_Season);
                else if (hasEnded)
                    m_Changes.Mark();
            }

            return m_Season;
        }
    }

    public int Tier
    {
        get
        {
            int reached = 0;
            if (Season is not { } season)
                return reached;

            foreach (var tier in season.Tiers)
            {
                // Relies on tiers listed by rising XpRequired. With steps at 0, 100 and 250, an Xp
                // of 120 passes two and stops at the third.
                if (Saved.Xp < tier.XpRequired)
                    break;
                reached = Math.Max(reached, tier.Tier);
            }

            return reached;
        }
    }

    public long Xp => Season is null ? 0 : Saved.Xp;

    public TimeSpan EndsIn => Season is { } season ? UtcClock.Until(EndUtc(season)) : TimeSpan.Zero;

    private static PassSave Saved => Profile.Data.Pass;

    /// <summary>
    /// Gives 0 for an unknown tier and between seasons, which AddXp takes as no upper limit.
    /// </summary>
    public long XpForTier(int tier) => TierDef(tier)?.XpRequired ?? 0;

    public bool CanClaim(int tier, bool premium) =>
        tier <= Tier && TierDef(tier) is { } def && !RewardOf(def, premium).IsNothing && !ClaimedOf(premium).Contains(tier);

    public bool Claim(int tier, bool premium)
    {
        if (!CanClaim(tier, premium) || TierDef(tier) is not { } def)
            return false;

        var reward = RewardOf(def, premium);
        // Noted before the grant, so CanClaim already refuses the tier while the reward is handed
        // out. The save comes after both and stores them together.
        ClaimedOf(premium).Add(tier);
        var granted = RewardGranter.Grant(reward, "season_pass");
        Cue.UiSound("sfx.ui_reward");
        Profile.SaveNow();
        if (reward.Kind == RewardKind.Chest)
            Mz.ShowRewards("ui.monetization.rewards.pass", granted);
        m_Changes.Mark();
        return true;
    }

    /// <summary>The last tier is the most that can be gathered. Between seasons nothing is.</summary>
    public void AddXp(long amount, string? reason)
    {
        if (amount <= 0 || !Profile.IsLoaded || Season is not { } season)
            return;

        int before = Tier;
        long gathered = Saved.Xp + amount;
        // Indexing the last tier works because ActiveAt passes over seasons without tiers. If that
        // tier needs 1000, then 950 plus 100 is kept as 1000.
        Saved.Xp = XpForTier(season.Tiers[^1].Tier) is > 0 and var most ? Math.Min(most, gathered) : gathered;
        Profile.MarkDirty();
        if (Tier > before)
        {
            Mz.Toast(Loc.T("msg.monetization.pass_tier", Tier), "ui.icon_star", UITheme.Ember);
            Cue.UiSound("sfx.levelup");
        }

        m_Changes.Mark();
    }

    /// <summary>
    /// The end itself is outside the season. A duration of 0 or less counts as one day, 86400
    /// seconds.
    /// </summary>
    private static long EndUtc(SeasonDef season) => season.StartUtc + (Math.Max(1L, season.DurationDays) * DaySeconds);

    private static bool IsActive(SeasonDef season, long now) => now >= season.StartUtc && now < EndUtc(season);

    private static SeasonDef? ActiveAt(long now) => ContentDB.Seasons.All.FirstOrDefault(season => season.Tiers.Count > 0 && IsActive(season, now));

    private static RewardDef RewardOf(PassTierDef tier, bool premium) => premium ? tier.Premium : tier.Free;

    private static List<int> ClaimedOf(bool premium) => premium ? Saved.ClaimedPremium : Saved.ClaimedFree;

    private PassTierDef? TierDef(int tier) => Season?.Tiers.FirstOrDefault(def => def.Tier == tier);

    /// <summary>A new season starts from nothing.</summary>
    private void Begin(SeasonDef season)
    {
        // The same season after a restart keeps its progress. Only another id clears the
        // experience and both lists of claims.
        if (Saved.SeasonId == season.Id)
            return;

        Saved.SeasonId = season.Id;
        Saved.Xp = 0;
        Saved.ClaimedFree.Clear();
        Saved.ClaimedPremium.Clear();
        Profile.MarkDirty();
        m_Changes.Mark();
    }

    /// <summary>
    /// Floors already counted are taken off: 12 reached and 10 counted pay for 2. A negative
    /// difference becomes 0, which AddXp ignores.
    /// </summary>
    private void OnRunEnded(RunEndedEvent notice) =>
        AddXp((long)Math.Max(0, notice.Result.GlobalFloorReached - notice.FloorsCounted) * MonetizationConfig.PassXpPerFloor, "run");

    private void OnProfileReloaded()
    {
        // Begin runs only when a season is looked up anew, so forgetting it makes the next read
        // check the newly loaded profile.
        m_Season = null;
        m_Changes.Mark();
    }
}
