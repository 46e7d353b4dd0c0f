using Veyldrift.Localization;

namespace Veyldrift.Contracts;

/// <summary>
/// Notes on a hero that its player reads a screen while the other one plays on. For a while no blow hurts the hero; then it stands in the
/// world like any other, and the party need not wait for it.
/// </summary>
public sealed class BusyHero : Component
{
    private const float SafeSeconds = 30f;
    private const float WarningSeconds = 8f;

    /// <summary>A glance at the map is nobody's business.</summary>
    private const float UnnoticedSeconds = 1f;

    private static readonly Color s_WarningColor = new(1f, 0.72f, 0.3f);

    private IPlayer m_Hero = null!;
    private float m_Seconds;
    private bool m_IsBusy;
    private bool m_IsSafe;

    /// <summary>Long enough for the other player to wonder.</summary>
    public static bool IsNoticed(IPlayer? hero) => Of(hero).OrNone() is { m_IsBusy: true, m_Seconds: > UnnoticedSeconds };

    /// <summary>So long that nobody need wait any more.</summary>
    public static bool IsAway(IPlayer? hero) => Of(hero).OrNone() is { m_IsBusy: true, m_IsSafe: false };

    public static void Set(IPlayer hero, bool isBusy)
    {
        if (isBusy || Of(hero).Exists())
            hero.Transform.SceneObject.GetOrAdd<BusyHero>().Change(hero, isBusy);
    }

    protected override void OnTick(float deltaTime)
    {
        // Scenes are watched by both.
        if (!m_IsBusy || InputFocus.Cover == Cover.Scene)
            return;

        bool wasWarned = m_Seconds >= SafeSeconds - WarningSeconds;
        m_Seconds += deltaTime;
        if (!wasWarned && m_Seconds >= SafeSeconds - WarningSeconds && GameServices.Get<IRunService>() is { InRun: true })
            Cue.TellTo(m_Hero, Loc.T("ui.coop.safe_ends", (int)WarningSeconds), s_WarningColor);
        if (m_Seconds >= SafeSeconds)
            Protect(false);
    }

    private static BusyHero? Of(IPlayer? hero) => hero.Exists() ? hero.Transform.SceneObject.Get<BusyHero>() : null;

    private void Change(IPlayer hero, bool isBusy)
    {
        if (isBusy == m_IsBusy)
            return;

        m_Hero = hero;
        m_IsBusy = isBusy;
        m_Seconds = 0f;
        Protect(isBusy);
    }

    private void Protect(bool isSafe)
    {
        if (isSafe == m_IsSafe)
            return;

        m_IsSafe = isSafe;
        m_Hero.Health.InvulnerableLocks += isSafe ? 1 : -1;
    }
}
