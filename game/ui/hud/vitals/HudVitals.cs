/*
 * Shows the state of the bound hero, read anew in each Tick rather than sent by events; only the
 * portrait waits for Bind or OnGearChanged. ShowHealth compares with the reading before it and
 * lets Answer flash for a wound or a cure. ShowLevel does the same for the level. Without a hero
 * the last values stay, while trails and flash still run out.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Player;

namespace Veyldrift.UI;

/// <summary>The hero's portrait, level, health, shield, energy and experience.</summary>
internal sealed partial class HudVitals : HudPart
{
    private const float FlashFadePerSecond = 6f;

    // What regeneration adds in a moment is neither a wound nor a cure.
    private const float SmallestWound = 0.01f;
    /// <summary>
    /// In points of health between two Ticks, not a share of the maximum. Slower healing passes
    /// without a flash however long it lasts, since the last value moves along with it.
    /// </summary>
    private const float SmallestCure = 0.5f;

    private static readonly Color s_WoundFlash = new(1f, 0.42f, 0.36f, 0.95f);
    private static readonly Color s_CureFlash  = new(0.5f, 1f, 0.55f, 0.7f);

    private IPlayer? m_Hero;
    private Color m_FlashColor;
    private float m_Flash;

    // None until the hero has been shown once, so that a new hero neither flashes nor swells.
    private float? m_LastHealth;
    private int? m_LastLevel;

    public override void Bind(IPlayer? hero)
    {
        m_Hero = hero;
        // Forgetting both makes the next Tick a first showing: bars jump to their values, and the
        // difference to the former hero is not taken for a wound or a new level.
        m_LastHealth = null;
        m_LastLevel = null;
        ShowPortrait();
    }

    public void OnGearChanged(string classId)
    {
        if (m_Hero.Exists() && m_Hero.ClassId == classId)
            ShowPortrait();
    }

    public override void Tick(float deltaTime)
    {
        if (m_Hero.Exists())
        {
            ShowHealth(m_Hero.Health);
            ShowEnergy(m_Hero.Energy, m_Hero.MaxEnergy);
            ShowLevel(m_Hero.ClassId);
        }

        m_Health.Tick(deltaTime);
        m_Shield.Tick(deltaTime);
        m_Flash = MathF.Max(0f, m_Flash - FlashFadePerSecond * deltaTime);
        m_FlashImage.Color = m_FlashColor.WithAlpha(m_FlashColor.A * m_Flash);
    }

    /// <summary>A rest of life counts as 1, but a rounding error does not.</summary>
    private static int WholeUp(float value) => Maths.CeilToInt(value - 0.001f);

    private void ShowHealth(Health health)
    {
        if (!health.Exists())
            return;

        // At least 1, as Answer divides by it.
        float current = health.Current, max = MathF.Max(1f, health.Max);
        int shownMax = Math.Max(1, WholeUp(max));
        // Only a hero at 0 or below reads 0. Health of 0.0005 would round to 0 and is lifted to 1,
        // 41.2 shows as 42, and nothing goes above the shown maximum.
        int shown = current <= 0f ? 0 : Math.Clamp(WholeUp(current), 1, shownMax);
        bool isFirst = m_LastHealth is null;
        m_Health.Show(current, max, shown, shownMax, isFirst);

        int shownMaxShield = Math.Max(0, WholeUp(health.MaxShield));
        int shownShield = Math.Clamp(WholeUp(health.Shield), 0, shownMaxShield);
        m_Shield.Root.Active = shownMaxShield > 0;
        m_Shield.Show(health.Shield, health.MaxShield, shownShield, shownMaxShield, isFirst);

        if (m_LastHealth is { } last)
            Answer(current - last, max);
        m_LastHealth = current;
    }

    private void Answer(float change, float max)
    {
        if (change > SmallestCure)
        {
            Flash(s_CureFlash);
        }
        else if (change < -SmallestWound)
        {
            Flash(s_WoundFlash);
            // The punch grows with the share lost: 10 of 100 gives 0.1 + 0.12 * 0.4 = 0.148. From
            // a quarter of the maximum on it stays at 0.22.
            m_HealthPunch.Punch(0.1f + 0.12f * Maths.Clamp01(4f * -change / max), 0.28f);
        }
    }

    private void Flash(Color color)
    {
        m_FlashColor = color;
        m_Flash = 1f;
    }

    /// <summary>
    /// Energy is rounded down, unlike health, so the label does not promise a point that is not
    /// there yet: 2.9 shows as 2. The small addition lets 2.9995 count as 3.
    /// </summary>
    private void ShowEnergy(float energy, float max) =>
        m_Energy.Show(energy, max, Math.Max(0, Maths.FloorToInt(energy + 0.001f)), Maths.RoundToInt(MathF.Max(0f, max)), instant: true);

    private void ShowLevel(string classId)
    {
        if (CoreRefs.Progression is not { } progression)
        {
            m_Xp.FillAmount = 0f;
            return;
        }

        int level = progression.Level(classId);
        // At the highest level nothing is needed, which the next line shows as a full strip and
        // which also avoids a division by 0.
        long needed = level < progression.MaxLevel ? progression.XpToNext(level) : 0;
        m_Xp.FillAmount = needed > 0 ? (float)progression.Xp(classId) / needed : 1f;

        m_Level.SetNumber(level);
        // False while m_LastLevel is none, so the first level shown does not punch.
        if (level > m_LastLevel)
            m_LevelPunch.Punch(0.45f, 0.4f);
        m_LastLevel = level;
    }

    private void ShowPortrait()
    {
        if (!m_Hero.Exists())
            return;

        var heroClass = ContentDB.Classes.TryGet(m_Hero.ClassId, out var known) ? known : null;
        // The class's own sprite comes first; without one, whatever the hero's body shows at this
        // moment.
        var portrait = CoreSprites.Hero(m_Hero.ClassId).OrNone() ?? m_Hero.BodyRenderer.OrNone()?.Sprite;

        CoreWidgets.SetIcon(m_Portrait, portrait);
        CorePortrait.Fit(m_Portrait, portrait, s_PortraitSize);
        m_ClassFrame.Color = heroClass is null ? UITheme.Ember : Color.Lerp(heroClass.Color, UITheme.Ember, 0.35f);
    }
}
