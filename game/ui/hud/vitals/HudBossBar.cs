/*
 * Follows one boss at a time and turns its health and phase into a moving bar. Follow or Show
 * picks the boss and takes a first reading, against which Read then compares in each Tick. Read
 * only sets off shake, flash and farewell; Tick lets these values run down and Draw turns them
 * into positions and colours. Letting go of m_Boss does not hide the bar: Tick slides it out first
 * and switches Root off once m_Arrived is back at 0.
 */
using Veyldrift.Bosses;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Localization;

namespace Veyldrift.UI;

/// <summary>The boss's name and health. It slides in from above, and leaves soon after the boss's end.</summary>
internal sealed partial class HudBossBar : HudPart
{
    /// <summary>
    /// Runs from the reading at which health reaches 0. The slide out comes on top of it, 1 / 2.5 =
    /// 0.4 seconds from a full arrival.
    /// </summary>
    private const float SecondsAfterEnd = 1.6f;
    private const float ArrivePerSecond = 3.5f;

    // Once it has been read, the title makes room for the numbers of the fight.
    private const float TitleSeconds = 2f;
    /// <summary>
    /// The title is opaque until 2 seconds into the fight and gone at 2.5.
    /// </summary>
    private const float TitleFadeSeconds = 0.5f;

    private const float LeavePerSecond = 2.5f;
    private const float HeightOutOfSight = 46f;

    // Below this it is a rounding error, not a hit.
    private const float SmallestHit = 0.0005f;
    private const float LargestShake = 2.5f;
    private const float ShakeFadePerSecond = 4f;
    private const float FlashFadePerSecond = 5f;

    // Where the boss itself stands behind its bar.
    private const float ClearAlpha = 0.4f;
    private const float ClearPerSecond = 4f;

    // The trail of a boss bar, where much is at stake, drains more slowly than that of others.
    private const float TrailSpeed = 0.6f;

    private static readonly Color s_HitFlash   = new(1f, 1f, 1f, 0.75f);
    private static readonly Color s_PhaseFlash = new(1f, 0.55f, 0.3f, 0.9f);

    /// <summary>
    /// None means that the bar is leaving or gone; it can still be in sight while m_Arrived is
    /// above 0.
    /// </summary>
    private IBoss? m_Boss;
    private Countdown m_Farewell;
    /// <summary>
    /// Seconds of fight without the intro, so the title does not fade while the intro plays.
    /// </summary>
    private float m_Fought;
    private float m_LastHealth;
    private int m_LastPhase;
    private Language m_Language;
    private Color m_FlashColor;

    // All from 0 to 1.
    private float m_Arrived;
    private float m_Clear;
    private float m_Shake;
    private float m_Flash;

    /// <summary>
    /// Leaving a run cuts the bar off without a slide. m_Arrived keeps its old value, which does no
    /// harm, as Show resets it when Root is inactive.
    /// </summary>
    public override void SetMode(HudMode mode)
    {
        if (mode == HudMode.Run)
            return;

        m_Boss = null;
        Root.Active = false;
    }

    public void Show(IBoss? boss)
    {
        m_Boss = boss;
        if (!boss.Exists())
            return;

        var def = boss.Def;
        Arrange(def.IsMiniBoss);
        WriteNames(def);
        m_Name.Color = Color.Lerp(def.LightColor, UITheme.Text, 0.55f);
        m_Bar.Fill.Color = def.IsSecret ? UITheme.Veyl : s_BarColor;
        MarkPhases(def, boss.PhaseCount);

        // A countdown left over from the boss before would otherwise hide this one in the middle
        // of its fight.
        m_Farewell.Stop();
        m_Fought = 0f;
        // Seeds the values that Read compares with, so the first Tick takes neither the health nor
        // the phase for a change.
        m_LastHealth = HealthOf(boss);
        m_Bar.Set(m_LastHealth, instant: true);
        m_LastPhase = boss.Phase;
        LightPhase(m_LastPhase);

        // A bar that is still in sight goes on from where it is; only a hidden one starts from
        // above.
        if (!Root.Active)
            m_Arrived = 0f;
        Root.Active = true;
    }

    public void Hide() => m_Boss = null;

    /// <summary>Shows the boss that is fought now. The bar of one that was beaten takes its leave by itself.</summary>
    public void Follow(IBoss? fought)
    {
        // A living boss is let go as soon as none is fought, while a dead one stays until
        // m_Farewell runs out. A boss already shown is not set up again, which would restart its
        // title.
        if (fought.Exists() && fought != m_Boss)
            Show(fought);
        else if (!fought.Exists() && m_Boss.OrNone() is { IsAlive: true })
            Hide();
    }

    public override void Tick(float deltaTime)
    {
        if (m_Boss.Exists())
        {
            Read(m_Boss);
            m_Fought += m_Boss.IsIntroPlaying ? 0f : deltaTime;
        }

        if (m_Farewell.Tick(deltaTime))
            Hide();

        m_Arrived = m_Boss.Exists()
            ? MathF.Min(1f, m_Arrived + ArrivePerSecond * deltaTime)
            : MathF.Max(0f, m_Arrived - LeavePerSecond * deltaTime);
        m_Shake = MathF.Max(0f, m_Shake - ShakeFadePerSecond * deltaTime);
        m_Flash = MathF.Max(0f, m_Flash - FlashFadePerSecond * deltaTime);
        m_Clear = Maths.MoveTowards(m_Clear, HidesBoss() ? 1f : 0f, ClearPerSecond * deltaTime);
        m_Fade.Alpha = Maths.Lerp(1f, ClearAlpha, m_Clear);
        m_Bar.Tick(TrailSpeed * deltaTime);
        Draw();
        Root.Active = m_Arrived > 0f;
    }

    /// <summary>Its head and shoulders, that is; an online guest's device does not know where they are.</summary>
    private bool HidesBoss()
    {
        if (m_Boss.OrNone() is not BossController { IsIntroPlaying: false } boss || !CoreRefs.WorldCamera.Exists())
            return false;

        // Spans half the sprite's half width to each side, and from the centre upwards by
        // CenterHeight. With centre (10, 5), SpriteHalfWidth 4 and CenterHeight 3 it goes from (8,
        // 5) to (12, 8).
        var reach = new Vector2(0.5f * boss.SpriteHalfWidth, boss.CenterHeight);
        var from = CoreRefs.WorldCamera.WorldToScreen(boss.Center - new Vector2(reach.X, 0f));
        return new Rect(from, CoreRefs.WorldCamera.WorldToScreen(boss.Center + reach) - from).Overlaps(Root.ScreenRect);
    }

    private static float HealthOf(IBoss boss) => boss.Health.Exists() ? boss.Health.Normalized : 1f;

    private void WriteNames(BossDef def)
    {
        m_Language = Loc.Current;
        m_Name.Text = CoreText.Upper(SecretMinis.IsHidden(def) ? Loc.T("ui.bosses.unknown_name") : CoreText.Name(def));
        m_Title.Text = SecretMinis.IsHidden(def) ? Loc.T("ui.bosses.secret_title_unknown") : Loc.TOr(def.TitleKey, "");
    }

    private void Read(IBoss boss)
    {
        if (m_Language != Loc.Current)
            WriteNames(boss.Def);

        float health = HealthOf(boss);
        float lost = m_LastHealth - health;
        // Losing 2% of health adds 25 * 0.02 = 0.5 to the shake, and React caps the sum at 1. The
        // flash is raised to 0.6 at least, so a hit does not dim a stronger one.
        if (lost > SmallestHit)
            React(s_HitFlash, m_Shake + Maths.Clamp(25f * lost, 0.15f, 0.6f), MathF.Max(m_Flash, 0.6f));
        // True only at the reading where health drops to 0, so later readings at 0 do not start
        // the countdown again.
        if (health <= 0f && m_LastHealth > 0f)
            m_Farewell.Start(SecondsAfterEnd);
        m_LastHealth = health;
        m_Bar.Set(health);

        if (boss.Phase == m_LastPhase)
            return;

        m_LastPhase = boss.Phase;
        LightPhase(m_LastPhase);
        React(s_PhaseFlash, shake: 1f, flash: 1f);
        CorePunch.On(m_Slide).Punch(0.08f, 0.4f);
    }

    private void React(Color color, float shake, float flash)
    {
        m_FlashColor = color;
        m_Shake = MathF.Min(1f, shake);
        m_Flash = flash;
    }

    private void Draw()
    {
        // Squaring makes the shake die down softly: 1 gives 2.5 units, 0.5 only about 0.6.
        float reach = LargestShake * m_Shake * m_Shake;
        var offset = new Vector2(SharedRandom.Range(-reach, reach), SharedRandom.Range(-reach, reach));
        offset.Y += HeightOutOfSight * (1f - CoreTween.Evaluate(CoreEase.OutCubic, m_Arrived));
        m_Slide.AnchoredPosition = new Vector2(MathF.Round(offset.X), MathF.Round(offset.Y));
        m_FlashImage.Color = m_FlashColor.WithAlpha(m_FlashColor.A * m_Flash);
        m_FlashImage.FillAmount = m_Bar.Fill.FillAmount;
        m_Title.Color = UITheme.Text.WithAlpha(Maths.Clamp01((TitleSeconds + TitleFadeSeconds - m_Fought) / TitleFadeSeconds));
    }
}
