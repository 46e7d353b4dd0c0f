using Veyldrift.Contracts;
using Veyldrift.Localization;
using Veyldrift.Net;
using Veyldrift.UI;

namespace Veyldrift.Flow;

// The opening film, and what the hearth tells over it.
public sealed partial class CinematicDirector
{
    private const string IntroScript = "film/intro";
    private const float TaglineIn = 42.5f;
    private const float MusicOut = 44.6f;
    private const float TaglineOut = 45.3f;
    private const float TaglineGone = 46.5f;
    private const float LateCueSeconds = 1f;

    /// <summary>A share of the picture, from its lower left.</summary>
    private static readonly Vector2 s_TaglineAt = new(0.5f, 1f - 0.637f);

    private static readonly (float From, float To, string Key)[] s_IntroLines =
    [
        ( 1.4f,  6.2f, "cine.intro.1"),
        ( 7.3f, 11.6f, "cine.intro.2"),
        (12.6f, 16.4f, "cine.intro.3"),
        (17.6f, 22.6f, "cine.intro.4"),
        (23.8f, 28.6f, "cine.intro.5"),
        (29.3f, 31.9f, "cine.intro.6"),
        (32.2f, 35.2f, "cine.intro.7"),
        (36.2f, 39.6f, "cine.intro.8"),
        (39.9f, 42.6f, "cine.intro.9"),
    ];

    private static readonly (float At, string Key, float Volume)[] s_IntroSounds =
    [
        ( 3.4f,  "sfx.cine.boom",     0.45f),
        ( 8.9f,  "sfx.cine.shatter",  0.7f),
        (12f,    "sfx.cine.veyl",     0.4f),
        (17.3f,  "sfx.cine.dead",     0.4f),
        (31.15f, "sfx.cine.rekindle", 0.8f),
    ];

    public bool HasIntro => Resources.PathOf(IntroScript) is not null;

    public IEnumerator<Wait> PlayIntro(bool holdBlack, Action<bool>? done)
    {
        if (Playing || Load(IntroScript) is not { } film)
        {
            done?.Invoke(false);
            yield break;
        }

        Begin();
        CineOverlay.SetAlpha(Overlay.Backdrop, 1f);
        Overlay.FrameFilm(true);
        CineOverlay.ShowPicture(Overlay.Picture, film.Projector.Picture);
        yield return Wait.For(ShowFilm(film.Projector, film.Length));
        Overlay.ClearScene();
        Overlay.FrameFilm(false);
        film.Projector.Picture.Destroy();
        FreeParty();
        if (holdBlack)
        {
            // The world can change behind the black until it is released.
            Playing = m_CanSkip = false;
            Overlay.TickSkip(allowed: false);
        }
        else
        {
            m_CanSkip = false;
            yield return Wait.For(Fade(Overlay.Backdrop, 0f, 0.6f));
            End();
        }

        done?.Invoke(true);
    }

    public void ReleaseBlack(float delay)
    {
        StartRoutine(Release());

        IEnumerator<Wait> Release()
        {
            yield return Wait.RealSeconds(delay);
            if (!Playing)
                End();
        }
    }

    private static IAudioService? Audio => GameServices.Get<IAudioService>();

    private static void StopMusic(float fadeSeconds) => Audio?.StopMusic(fadeSeconds);

    /// <summary>None if the script or a picture is faulty, which the log then tells. The hearth tells the story in words instead.</summary>
    private static (FilmProjector Projector, float Length)? Load(string script)
    {
        try
        {
            if (Resources.ReadText(script, ".txt") is not { } text)
                return null;

            var film = FilmScript.Read(script + ".txt", text);
            return (new FilmProjector(film), film.Length);
        }
        catch (FormatException exception)
        {
            Log.Warning($"[Cinematic] intro video error: {exception.Message}");
            return null;
        }
    }

    /// <summary>A cue that comes much too late, after a hang, is left out.</summary>
    private static void PlaySounds(float before, float time)
    {
        foreach (var (at, key, volume) in s_IntroSounds)
        {
            if (before < at && time >= at && time < at + LateCueSeconds)
                Sfx(key, volume);
        }
    }

    /// <summary>It stands still, and its music with it, while the player looks at another window.</summary>
    private IEnumerator<Wait> ShowFilm(FilmProjector projector, float length)
    {
        // An online guest, who does not see the film, goes on hearing the music of the place.
        NetHooks.Unforwarded(static () => Cue.Music("music.intro", 1.5f));
        bool isMusicOut = false;
        float before = -1f;
        for (float time = 0f; time < length && !m_SkipRequested; time += App.HasFocus ? Clock.RealDeltaTime : 0f)
        {
            Audio?.HoldMusic(!App.HasFocus);
            projector.Show(time);
            Narrate(time);
            PlaySounds(before, time);
            Overlay.ShowTagline(
                "cine.intro.tagline", s_TaglineAt, Smooth(TaglineIn, TaglineIn + 0.6f, time) * (1f - Smooth(TaglineOut, TaglineGone, time)));
            if (time >= MusicOut && !isMusicOut)
            {
                isMusicOut = true;
                StopMusic(2.2f);
            }

            before = time;
            yield return Wait.NextFrame;
        }

        // The music of a new place may play already.
        Audio?.HoldMusic(false);
        if (!isMusicOut && !m_IsCalledAway)
            StopMusic(m_SkipRequested ? 0.6f : 1.2f);
    }

    private void Narrate(float time)
    {
        foreach (var (from, to, key) in s_IntroLines)
        {
            if (time < from || time > to + 0.45f)
                continue;

            Overlay.ShowLine(Hearth, UITheme.Ember, Loc.T(key), time - from, to - from);
            return;
        }

        Overlay.ClearLine();
    }

    /// <summary>Afterwards everything is as it was: the town, the title, or the pause menu over a run. A world that is new by then has its own.</summary>
    private IEnumerator<Wait> RewatchIntro()
    {
        string? music = Audio?.CurrentMusic;
        bool isPaused = IsMenuUp;
        bool hasHud = !Flow.Exists() || Flow.State != GameState.Title;
        var place = Place;
        Audio?.SetPaused(false);
        ShowHud(false);
        yield return Wait.For(PlayIntro(holdBlack: false, done: null));
        if (Place != place)
            yield break;

        Audio?.SetPaused(isPaused);
        Cue.Music(music, 1.5f);
        ShowHud(hasHud);
    }
}
