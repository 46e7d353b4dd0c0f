/*
 * Animates the experience that a run brought, as a bar that can fill through several levels. Show
 * has Measure work out the level lengths, the start and the gain, and draws the bar at the start.
 * Fill then returns a tween that drives SetProgress over those values, so Show has to come first.
 * When SetProgress reaches a higher level it sets off a flash and a notice, which fade only as
 * Tick is called.
 */
using Veyldrift.Contracts;
using Veyldrift.Localization;

namespace Veyldrift.UI;

/// <summary>The hero's experience bar, which runs from where the run found it to where the run left it.</summary>
internal sealed partial class ExperienceBlock
{
    private const float ShortestSeconds = 0.9f;
    private const float SecondsPerLevel = 0.45f;
    private const float LongestSeconds = 3f;

    private const float NoticeSeconds = 1.2f;
    private const float NoticeRisePerSecond = 3f;
    private const float FlashFadePerSecond = 3f;

    // The experience that each level from the first one shown takes.
    private readonly List<long> m_LevelLengths = [];
    private int m_FirstLevel;
    private int m_MaxLevel;
    private long m_Start;
    private long m_Gained;
    /// <summary>
    /// Null until the first draw after Show. A comparison with null is false, so that draw writes
    /// the level without celebrating it.
    /// </summary>
    private int? m_ShownLevel;
    private Countdown m_Notice;

    /// <summary>False leaves nothing to watch, as for a hero of the highest level.</summary>
    public bool HasGained => m_Gained > 0;

    /// <summary>Above the gain, which long words would cover, beside the spoils and below the advice.</summary>
    private static Vector2 NoticeRest => new(62f, 0f);

    /// <summary>Sets the bar to where it was before the run.</summary>
    public void Show(RunResult result)
    {
        // Emptied before the early return, so that a hidden block reports no gain and SetProgress
        // leaves at once.
        m_LevelLengths.Clear();
        m_Gained = 0;
        m_ShownLevel = null;
        m_Notice.Stop();
        m_LevelUp.Color = m_LevelUp.Color.WithAlpha(0f);
        Root.Active = CoreRefs.Progression is not null && !string.IsNullOrEmpty(result.ClassId);
        if (!Root.Active)
            return;

        ShowPortrait(result.ClassId);
        CoreRefs.Tell(CoreRefs.Progression, result, Measure, "IProgressionService xp");
        m_Gain.Text = m_FirstLevel < m_MaxLevel ? Loc.T("ui.core.results.xp", Loc.Num(Math.Max(0, result.XpGained))) : "";
        SetProgress(0f, celebrates: false);
    }

    public IEnumerator<Wait> Fill(Func<bool> skip)
    {
        // One level takes 0.9 s and three take 0.9 + 2 * 0.45 = 1.8 s; from six levels on the
        // limit of 3 s holds.
        float seconds = Maths.Clamp(ShortestSeconds + SecondsPerLevel * (m_LevelLengths.Count - 1), ShortestSeconds, LongestSeconds);
        // The skip is asked anew at each step, so levels passed after it go by without flash or
        // sound.
        return CoreTween.Run(seconds, progress => SetProgress(progress, celebrates: !skip()), CoreEase.InOutSine, skip);
    }

    public void Tick(float deltaTime)
    {
        if (m_Notice.IsRunning)
        {
            m_Notice.Tick(deltaTime);
            // Stays opaque until half a second is left, then fades in step with the time.
            m_LevelUp.Color = m_LevelUp.Color.WithAlpha(Maths.Clamp01(2f * m_Notice.Left));
            m_LevelUp.Rect.AnchoredPosition = NoticeRest + Vector2.Up * (NoticeRisePerSecond * (NoticeSeconds - m_Notice.Left));
        }

        if (m_Flash.Color.A > 0f)
            m_Flash.Color = Color.White.WithAlpha(MathF.Max(0f, m_Flash.Color.A - FlashFadePerSecond * deltaTime));
    }

    /// <summary>The profile holds only where the hero is now, so the start is reckoned back from there.</summary>
    private void Measure(IProgressionService progression, RunResult result)
    {
        m_MaxLevel = Math.Max(1, progression.MaxLevel);
        int lastLevel = Math.Clamp(progression.Level(result.ClassId), 1, m_MaxLevel);
        m_FirstLevel = Math.Clamp(lastLevel - Math.Max(0, result.LevelsGained), 1, lastLevel);
        // At least 1 each, since SetProgress divides by these lengths.
        for (int level = m_FirstLevel; level <= lastLevel; level++)
            m_LevelLengths.Add(Math.Max(1, progression.XpToNext(level)));

        // Counted from the beginning of the first level shown. With lengths 100 and 150 and 30
        // held in the second, the end is 130; a gain of 80 puts the start at 50.
        long end = Math.Max(0, progression.Xp(result.ClassId)) + m_LevelLengths.SkipLast(1).Sum();
        // The start must lie within the first level, whatever the gain says: with an end of 130
        // and a gain of 10 it becomes 99, not 120.
        long start = Math.Min(end - Math.Max(0, result.XpGained), m_LevelLengths[0] - 1);
        m_Start = m_FirstLevel >= m_MaxLevel ? 0 : Math.Max(0, start);
        m_Gained = Math.Max(0, end - m_Start);
    }

    private void SetProgress(float progress, bool celebrates)
    {
        if (m_LevelLengths.Count == 0)
            return;

        long xp = m_Start + (long)Math.Round(m_Gained * (double)progress);
        int passed = 0;
        // Takes off each full level but never the last, which keeps the index in range. From 50
        // with a gain of 80, progress 0.75 gives 110, which is 10 into the second level.
        while (passed < m_LevelLengths.Count - 1 && xp >= m_LevelLengths[passed])
            xp -= m_LevelLengths[passed++];

        int level = m_FirstLevel + passed;
        m_Fill.FillAmount = level >= m_MaxLevel ? 1f : (float)xp / m_LevelLengths[passed];
        if (level == m_ShownLevel)
            return;

        if (celebrates && level > m_ShownLevel)
            Celebrate();
        m_ShownLevel = level;
        string max = level >= m_MaxLevel ? "  " + CoreText.Colorize(Loc.T("ui.core.results.max_level"), UITheme.Gold) : "";
        m_Level.Text = Loc.T("ui.core.level_short", level) + max;
    }

    private void Celebrate()
    {
        m_Flash.Color = Color.White.WithAlpha(0.9f);
        m_Burst.Play(UITheme.Gold, speed: 110f, life: 0.8f);
        CorePunch.On(m_Level).Punch(0.45f, 0.4f);
        m_LevelUp.Text = Loc.T("ui.core.results.level_up");
        m_Notice.Start(NoticeSeconds);
        Cue.UiSound("sfx.levelup");
    }
}
