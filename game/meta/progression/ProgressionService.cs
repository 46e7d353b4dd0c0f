/*
 * Turns experience into levels and sets off what follows from them. AddXp scales the gain, raises
 * the class save level by level, syncs the skill points and publishes the events; CelebrateLevels
 * then shows the rise, strengthens a hero who is in a run, and looks for classes that the new
 * level opens. The constructor listens for the other events that may open one. Reads go through
 * Saved, which gives null until the profile is loaded, so levels then read as 1 and experience as
 * 0.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.Save;
using Veyldrift.Stats;

namespace Veyldrift.Meta;

/// <summary>What the heroes keep between runs. All of it lies in the profile; the service only knows the rules.</summary>
public sealed partial class ProgressionService : IProgressionService
{
    private const int HighestLevel = 30;
    private const float LeastXpShare = 0.1f;
    private const string LevelUpSource = "meta.levelup";

    private static readonly Color s_LevelLight = new(1f, 0.85f, 0.45f);

    public ProgressionService()
    {
        EventBus.Subscribe<AchievementUnlockedEvent>(_ => RefreshAutoUnlocks(announce: true));
        EventBus.Subscribe<SecretFoundEvent>(_ => RefreshAutoUnlocks(announce: true));
        EventBus.Subscribe<BossDefeatedEvent>(_ => RefreshAutoUnlocks(announce: true));
        EventBus.Subscribe<RunEndedEvent>(_ => RefreshAutoUnlocks(announce: true));
        Profile.Loaded += () => RefreshAutoUnlocks(announce: false);
        // Covers a profile that was loaded before this service existed; if none is loaded, the
        // call does nothing and the Loaded handler does the work later.
        RefreshAutoUnlocks(announce: false);
    }

    public int MaxLevel => HighestLevel;

    public int Level(string? classId) => Saved(classId) is { } saved ? Maths.Clamp(saved.Level, 1, HighestLevel) : 1;

    public long Xp(string? classId) => Math.Max(0, Saved(classId)?.Xp ?? 0);

    /// <summary>
    /// The last level needs 0, which means there is no next one, not that it is free.
    /// </summary>
    public long XpToNext(int level) => level >= HighestLevel ? 0 : (long)MetaTuning.XpToNext(level);

    /// <summary>No class means the selected one. What a hero of the last level gains is lost.</summary>
    public int AddXp(string? classId, long amount)
    {
        string hero = string.IsNullOrEmpty(classId) ? SelectedClass : classId;
        // Rounded to whole points: 25 at a share of 1.2 gives 30, while 1 at a share of 0.1 gives
        // 0 and ends the call without an event.
        long gain = amount > 0 ? (long)Math.Round(XpShare() * amount) : 0;
        if (gain <= 0)
            return 0;

        var saved = Profile.Data.GetClass(hero);
        int before = Maths.Clamp(saved.Level, 1, HighestLevel);
        // Writes the clamped level back, so a save outside 1 to 30 is mended before the loop
        // counts on from it.
        saved.Level = before;
        saved.Xp = Math.Max(0, saved.Xp) + gain;
        // The price is read for the old level before ++ raises it. If two steps cost 100 and 150,
        // 280 points give two levels and leave 30. The level test also ends the loop at the top,
        // where the price of 0 would always be met.
        while (saved.Level < HighestLevel && saved.Xp >= XpToNext(saved.Level))
            saved.Xp -= XpToNext(saved.Level++);
        if (saved.Level == HighestLevel)
            saved.Xp = 0;
        SyncSkillPoints(hero, saved);
        Profile.MarkDirty();

        int after = saved.Level;
        EventBus.Publish(new XpGainedEvent(hero, gain));
        // One event for each level gained, in rising order, sent when the save is already final;
        // going from 3 to 5 publishes 4 and 5.
        for (int level = before + 1; level <= after; level++)
            EventBus.Publish(new LevelUpEvent(hero, level));
        if (after > before)
            CelebrateLevels(hero, after, after - before);
        return after - before;
    }

    private static ClassSave? Saved(string? classId) =>
        Profile.IsLoaded && classId is not null ? Profile.Data.Classes.GetValueOrDefault(classId) : null;

    private static float XpShare()
    {
        // The bonus is that of the acting seat's living hero, whichever class gains the points;
        // with none the share is 1.
        var hero = Party.Acting.LivingHero;
        return hero.Exists() ? MathF.Max(LeastXpShare, 1f + hero.Stats.Get(StatType.XpGain)) : 1f;
    }

    private static void Grow(IPlayer hero, int levels) =>
        hero.Stats.AddMods(LevelUpSource, (hero.Class?.PerLevel ?? []).Select(mod => mod.Scaled(levels)));

    /// <summary>A hero who is in a run grows at once.</summary>
    private void CelebrateLevels(string classId, int level, int levels)
    {
        MetaRefs.Track("level_up", ("class", classId), ("level", level));
        var hero = Party.Acting.Hero;
        if (!RunRef.InRun)
        {
            Cue.UiSound("sfx.levelup");
            Cue.Tell(Loc.T("msg.meta.level_up", MetaText.Name(ContentDB.Classes.Get(classId)), level), color: MetaColors.Holy);
        }
        else if (hero.Exists() && hero.ClassId == classId)
        {
            Grow(hero, levels);

            // Two heroes of one class at one device share its level.
            if (!Party.Friend.IsOnline && Party.Friend.Hero.OrNone() is { } friend && friend != hero && friend.ClassId == classId)
                Grow(friend, levels);
            Cue.Fx("fx.levelup", hero.Position, follow: hero.Transform);
            Cue.LightFlash(hero.Position, s_LevelLight, intensity: 1.6f, radius: 4f, seconds: 0.5f);
            Cue.Sfx("sfx.levelup", hero.Position, pitchVariance: 0f);
            MetaRefs.UI?.ShowLevelUp(classId, level, levels);
        }

        // Last, since a class may wait for the level just reached.
        RefreshAutoUnlocks(announce: true);
    }
}
