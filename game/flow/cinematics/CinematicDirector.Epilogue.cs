/*
 * Plays the ending from the first fade to black until the player has control in the town again.
 * Epilogue sends the party home behind the black, runs Converge, waits for the town, and then
 * shows DawnAndHome if the town is ready. A skip cuts these scenes short, but ComeHome still
 * follows, since it lets go of the hub, frees the party and ends the cinematic. The times within
 * the dawn are seconds on one clock, shared by picture, camera, words and card.
 */
using Veyldrift.Contracts;
using Veyldrift.Localization;
using Veyldrift.Net;
using Veyldrift.Save;
using Veyldrift.UI;

namespace Veyldrift.Flow;

// The ending: seven shards become one flame, and morning comes to the town.
public sealed partial class CinematicDirector
{
    /// <summary>
    /// Holds for each of the two waits on its own. If the first runs out, the dawn is left out and
    /// the black stays.
    /// </summary>
    private const float LongestWaitForHub = 20f;
    /// <summary>
    /// The backdrop is fully black from here until 6.65, and the camera jumps on the first frame in
    /// that span. Move this and the dip in ShowMorning together.
    /// </summary>
    private const float HomeCut = 6.55f;
    private const float CardFrom = 13.2f;
    private const float DawnFades = 24f;
    private const float DawnSeconds = 25.4f;

    private static readonly Vector2 s_DawnFrom = new(0.5f, -1.2f);
    private static readonly Vector2 s_DawnTo = new(0.5f, 3.8f);
    private static readonly Vector2 s_HomeFrom = new(-8f, 8.6f);
    private static readonly Vector2 s_HomeTo = new(8f, 8.6f);
    private static readonly Color s_MorningLight = new(0.32f, 0.18f, 0.04f);
    private static readonly Color s_SunLight = new(1f, 0.8f, 0.48f);

    /// <summary>The party is on its way home.</summary>
    private bool IsTownAwaited => !m_NeedsTown && !m_IsCalledAway && !HubReady();

    private IEnumerator<Wait> Epilogue(bool trueEnding, bool fromResults)
    {
        bool isGuest = GuestSeat.Active;
        Begin();
        // While this is set IsTownAwaited is false, so a guest, who is not sent home here, is not
        // kept waiting.
        m_NeedsTown = isGuest;
        if (!fromResults)
            NetHooks.Unforwarded(static () => Cue.Music("music.victory", 1f));
        yield return Wait.For(Fade(Overlay.Backdrop, 1f, 0.6f));
        Overlay.SetBars(1f);

        // The party goes home behind the black.
        if (fromResults && !isGuest && !m_IsCalledAway && Flow.Exists())
        {
            // Set before the journey starts, and released in ComeHome.
            Flow.CinematicHoldsHub = true;
            Flow.GoToHub();
        }
        else
        {
            ShowHud(false);
        }

        yield return Wait.For(Converge());
        for (float waited = 0f; IsTownAwaited && waited < LongestWaitForHub; waited += Clock.RealDeltaTime)
        {
            // Goes on from where Converge stopped, so the flame does not jump back.
            DrawConverge(ConvergeSeconds + waited);
            yield return Wait.NextFrame;
        }

        // The dawn draws the night into the same target, which must no longer show as the picture
        // by then.
        CineOverlay.ShowPicture(Overlay.Picture, null);
        if (!m_SkipRequested && HubReady())
            yield return Wait.For(DawnAndHome(trueEnding));
        // Catches a skip in Converge as well as in the dawn. The scene is cleared only once the
        // black covers it.
        if (m_SkipRequested)
        {
            CineOverlay.SetAlpha(Overlay.Flash, 0f);
            yield return Wait.For(Fade(Overlay.Backdrop, 1f, 0.3f));
        }

        Overlay.ClearScene();
        LightTown(m_IsCalledAway ? 0f : 1f);
        for (float waited = 0f; IsTownAwaited && waited < LongestWaitForHub; waited += Clock.RealDeltaTime)
            yield return Wait.NextFrame;
        yield return Wait.For(ComeHome(trueEnding, isGuest));
    }

    /// <summary>Also after a skip: the player stands in the town, and the ending counts as seen, unless they were called away.</summary>
    private IEnumerator<Wait> ComeHome(bool trueEnding, bool isGuest)
    {
        // The camera may jump only while black hides it. After a full dawn the backdrop is clear
        // and the camera is already gliding to the hero.
        Follow(Hero.Exists() ? Hero.Transform : null, snap: Overlay.Backdrop.Color.A > 0.9f);
        if (!m_IsCalledAway)
            NoteEndingSeen(trueEnding);
        m_HasJustEnded = true;

        // Whoever was called away gets the music of the place where they are by now, and whoever has joined a friend the display as well.
        bool hasJoined = GuestSeat.Active && !isGuest;
        if (!isGuest)
            Flow.OrNone()?.CinematicHoldsHub = false;
        if (!m_IsCalledAway)
            Cue.Music("music.hub", 2f);

        FreeParty();
        if (!hasJoined)
            ShowHud(true);
        // A dawn seen to its end leaves no black, and then there is nothing to wait for.
        if (Overlay.Backdrop.Color.A > 0.01f)
            yield return Wait.For(Fade(Overlay.Backdrop, 0f, 0.5f));
        End();
    }

    private IEnumerator<Wait> DawnAndHome(bool trueEnding)
    {
        string dawn = Loc.T("cine.end.dawn"), home = Loc.T("cine.end.home");
        string rest = Loc.T(trueEnding ? "cine.end.rest_true" : "cine.end.rest");
        bool isBack = false;
        PlaceCamera(s_DawnFrom);
        // Comes after PlaceCamera, so that the snap lands on the start of the dawn.
        Follow(m_CamTarget!.Transform, snap: true);
        CineOverlay.ShowPicture(Overlay.Veyl, Art);
        for (float time = 0f; time < DawnSeconds && !m_SkipRequested; time += Clock.RealDeltaTime)
        {
            ShowMorning(time);
            MoveThroughTown(time);
            // Each line is gone before the next branch takes over: the first ends at 0.8 + 4.8 +
            // 0.45 = 6.05, the second at 13.05.
            if (time < 6.2f)
                Overlay.ShowLine(Hearth, UITheme.Ember, dawn, time - 0.8f, 4.8f);
            else if (time < 13.5f)
                Overlay.ShowLine(Hearth, UITheme.Ember, home, time - 7f, 5.6f);
            else
                Overlay.ShowLine(Hearth, UITheme.Ember, rest, time - 13.6f, 4.2f);

            if (time >= DawnFades && !isBack)
            {
                // Done once. From here the camera glides to the hero while the layers fade, and
                // the path in MoveThroughTown no longer leads it.
                isBack = true;
                Follow(Hero.Exists() ? Hero.Transform : null, snap: false);
            }

            yield return Wait.NextFrame;
        }
    }

    private void ShowMorning(float time)
    {
        float night = 1f - Smooth(0.3f, 4.6f, time);
        // Takes away sun, warmth, shade, bars and card together at the end. The light of the town
        // is left out of it, so the morning stays.
        float fade = 1f - Smooth(DawnFades, DawnSeconds, time);
        Overlay.Flash.Color = s_WarmWhite.WithAlpha(1f - Smooth(0f, 1.1f, time));
        Overlay.Veyl.Enabled = night > 0f;
        if (night > 0f)
            DrawArt(pass: 1, new Vector4(time + 20f, night, 0f, 5f), Vector4.Zero, points: 0);

        Overlay.Warm.Color = s_MorningLight.WithAlpha(fade * Smooth(0.4f, 3.5f, time));
        Overlay.Sun.Color = s_SunLight.WithAlpha(fade * Smooth(1.5f, 9f, time) * (0.9f + 0.1f * MathF.Sin(0.7f * time)));
        LightTown(Smooth(0.4f, 8f, time));
        CineOverlay.SetAlpha(Overlay.Shade, fade * 0.86f * Smooth(CardFrom, 14.4f, time));
        Overlay.SetBars(fade);

        // A dip to black hides the cut to the other end of the town.
        CineOverlay.SetAlpha(Overlay.Backdrop, Smooth(6.2f, HomeCut, time) * (1f - Smooth(6.65f, 7f, time)));
        if (time >= CardFrom)
            Overlay.ShowCard(fade, Smooth(17.9f, 19.5f, time), Smooth(18.8f, 19.9f, time), Smooth(19.7f, 20.3f, time), time);
    }

    /// <summary>It stays until the party leaves the town.</summary>
    private static void LightTown(float morning) => GameServices.Get<IFxService>()?.SetMorning(morning);

    private void MoveThroughTown(float time)
    {
        // True on one frame only: with steps of 0.016, at 6.56 the frame before was 6.544, but at
        // 6.576 it was 6.56. The snap follows PlaceCamera, or the camera would travel across the
        // town instead of cutting.
        bool isCut = time >= HomeCut && time - Clock.RealDeltaTime < HomeCut;
        PlaceCamera(time < HomeCut
            ? Vector2.Lerp(s_DawnFrom, s_DawnTo, Smooth(0f, 6.2f, time))
            : Vector2.Lerp(s_HomeFrom, s_HomeTo, Smooth(HomeCut, 13.6f, time)));
        if (isCut)
            FlowRuntime.Camera.OrNone()?.SnapToTarget();
    }
}
