/*
 * Plays the journey as a timed sequence over the road and hero that Show has built. Play lights
 * the cleared floors, strikes out the lord, reveals the next act, walks the hero over and ends in
 * Finish, which calls back. Each step waits for the one before, while the tweens hand their
 * progress to ShowWayAhead and Walk. Hero, fog and flash move on their own in Move, which looks at
 * IsWalking.
 */
using Veyldrift.Contracts;
using Veyldrift.Localization;
using Veyldrift.Run;

namespace Veyldrift.UI;

// What happens on the way.
public sealed partial class CoreJourneyScreen
{
    private const float FloorSeconds = 0.13f;
    private const float StrokeSeconds = 0.22f;
    private const float AheadSeconds = 0.4f;
    private const float WalkSeconds = 1.9f;
    private const float ArrivalSeconds = 0.8f;
    private const float GlowAlpha = 0.055f;
    private const float GlowLeftAlpha = 0.00825f;

    /// <summary>
    /// With five floors this lasts about 5.3 seconds, counting StrokeSeconds for each of the two
    /// strokes; every floor fewer saves 0.13.
    /// </summary>
    private IEnumerator<Wait> Play(ActJourney journey)
    {
        yield return Wait.RealSeconds(0.3f);
        foreach (var floor in m_Road.Floors)
        {
            floor.Light(m_From);
            CoreRefs.PlaySfx("sfx.ui_click", 0.55f, 0.02f);
            yield return Wait.RealSeconds(FloorSeconds);
        }

        yield return Wait.RealSeconds(0.1f);
        yield return Wait.For(FellLord());
        yield return Wait.RealSeconds(0.25f);
        CoreRefs.PlaySfx("sfx.portal", 0.5f);
        yield return Wait.For(CoreTween.Run(AheadSeconds, ShowWayAhead));
        yield return Wait.RealSeconds(0.1f);

        // Starts the run clip, dust and footsteps, and speeds up the fog. Finish clears it too,
        // for a skip in mid-walk.
        m_Hero.IsWalking = true;
        m_HasCrossed = false;
        yield return Wait.For(CoreTween.Run(WalkSeconds, Walk, CoreEase.InOutSine));
        m_Hero.IsWalking = false;
        yield return Wait.For(Arrive(journey));
        Finish();
    }

    private IEnumerator<Wait> FellLord()
    {
        m_Road.LordNode.Light(UITheme.Bad);
        m_Road.Lord.Fall();
        CoreRefs.PlaySfx("sfx.ui_confirm", 0.8f);
        Cue.Haptic(0.5f, 0.06f);
        for (int stroke = 0; stroke < 2; stroke++)
            yield return Wait.For(m_Road.Lord.CrossOut(stroke, StrokeSeconds));
    }

    /// <summary>
    /// The portal hangs on the track and not in the Ahead group, so it needs an alpha of its own.
    /// </summary>
    private void ShowWayAhead(float progress)
    {
        m_Road.Ahead.Alpha = progress;
        m_Road.Portal.Color = m_To.WithAlpha(0.85f * progress);
    }

    /// <summary>The road moves to meet the hero, and the light of one biome gives way to that of the next.</summary>
    private void Walk(float progress)
    {
        // Must come before LightDots, which reads the hero's new place.
        m_Hero.X = Maths.Lerp(m_Road.LordX, m_Road.AheadX, progress);
        m_Track.AnchoredPosition = m_Track.AnchoredPosition with { X = Maths.Lerp(m_TrackStart, m_TrackEnd, progress) };
        m_Road.LightDots(m_Hero.X, m_To);
        m_Scenery.Paint(Color.Lerp(m_From, m_To, progress));
        m_GlowFrom.Color = m_From.WithAlpha(Maths.Lerp(GlowAlpha, GlowLeftAlpha, progress));
        m_GlowTo.Color = m_To.WithAlpha(GlowAlpha * progress);
        // Half of the way is where the portal stands, at 300 between 232 and 368. A tween may step
        // over 0.5 exactly, hence a threshold and a flag.
        if (m_HasCrossed || progress < 0.5f)
            return;

        m_HasCrossed = true;
        m_Flash.Color = m_To.WithAlpha(0.07f);
        CoreRefs.PlaySfx("sfx.portal", 0.9f);
        Cue.Haptic(0.4f, 0.05f);
    }

    private IEnumerator<Wait> Arrive(ActJourney journey)
    {
        m_Road.FirstFloorAhead.Light(m_To);
        CoreRefs.PlaySfx("sfx.ui_reward", 0.8f);
        yield return Wait.For(CoreTween.Run(0.15f, progress => m_Heading.Alpha = 1f - progress, CoreEase.Linear));

        // The texts change while the heading is at alpha 0, so the swap is not seen.
        m_Title.Text = CoreText.Upper(CoreText.Name(journey.ToBiome));
        CoreWidgets.PaintHeader(m_Title, Color.Lerp(m_To, Color.White, 0.35f));
        m_Subtitle.Text = Loc.T("ui.core.biome.act", RunMath.Roman(journey.FromAct + 1));
        yield return Wait.For(CoreTween.Run(0.25f, progress => m_Heading.Alpha = progress));
        yield return Wait.RealSeconds(ArrivalSeconds);
    }
}
