using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Dungeon;
using Veyldrift.Localization;
using Veyldrift.Save;
using Veyldrift.UI;

namespace Veyldrift.Flow;

// Two gentler rifts open for those who have fallen often, or gone far. The hearth tells of them once.
public sealed partial class CinematicDirector
{
    private const float PollSeconds = 0.4f;
    private const float QuietSeconds = 1.2f;
    private const float AnnounceSeconds = 14.6f;
    private const float ReturnsAt = 13.1f;
    private const float HastySkipWaits = 1.5f;

    private static readonly Vector2 s_LifelineView = new(0.5f, 10.6f);

    private float m_NextPoll;
    private float? m_QuietSince;

    /// <summary>From when on a scene that has begun by itself can be skipped, unless a hasty press puts that off.</summary>
    private float m_UnaskedSkipFrom;

    /// <summary>The ending has the last word until the party has left the town.</summary>
    private bool m_HasJustEnded;

    private static bool IsInTown => GuestSeat.Active ? !GuestSeat.InRun : Flow.OrNone() is { State: GameState.Hub };

    /// <summary>Nothing else wants the player's eyes.</summary>
    private static bool IsTownQuiet() =>
        HubReady() && InputFocus.IsInWorld && Clock.TimeScale > 0f && !HubArrivals.Running && !Flow!.CinematicHoldsHub;

    /// <summary>
    /// Whoever was just about to use something, or to open the menu, does not see at once that a scene has begun, and presses again. By gamepad, both
    /// buttons skip.
    /// </summary>
    private void PutOffHastySkip()
    {
        if (Clock.RealTime < m_SkipFrom && m_SkipFrom == m_UnaskedSkipFrom)
            m_SkipFrom += HastySkipWaits;
    }

    /// <summary>Plays what waits for a quiet moment in the town: an ending first.</summary>
    private void PollTown()
    {
        if (Clock.RealTime < m_NextPoll)
            return;

        m_NextPoll = Clock.RealTime + PollSeconds;
        m_HasJustEnded &= IsInTown;
        bool owesEnding = IsOwed(trueEnding: false) || IsOwed(trueEnding: true);
        bool owesLifeline = !m_HasJustEnded && Profile.IsLoaded && Profile.Data.HasFlag(RiftTuning.FlagLifelineAnnounce);
        if ((!owesEnding && !owesLifeline) || !IsTownQuiet())
        {
            m_QuietSince = null;
            return;
        }

        m_QuietSince ??= Clock.RealTime;
        if (Clock.RealTime < m_QuietSince + QuietSeconds)
            return;

        m_QuietSince = null;
        if (owesEnding)
            StartEpilogue(trueEnding: !IsOwed(trueEnding: false), fromResults: false);
        else
            StartRoutine(AnnounceLifeline());
        m_UnaskedSkipFrom = m_SkipFrom;
    }

    private IEnumerator<Wait> AnnounceLifeline()
    {
        Profile.Data.Flags.Remove(RiftTuning.FlagLifelineAnnounce);
        Profile.MarkDirty();
        Begin();
        m_NeedsTown = true;

        var start = Hero.Exists() ? Hero.Position : s_LifelineView;
        PlaceCamera(start);
        Follow(m_CamTarget!.Transform, snap: false);
        var vision = LifelineVision.Create(SceneObject);
        yield return Wait.For(TellOfTheRifts(vision, start));

        if (m_IsCalledAway)
        {
            Profile.Data.SetFlag(RiftTuning.FlagLifelineAnnounce);
            Profile.MarkDirty();
        }

        if (m_SkipRequested)
            yield return Wait.For(OpenBars());
        vision.Close();
        Follow(Hero.Exists() ? Hero.Transform : null, snap: false);
        ShowCinematicHud(false);
        End();
    }

    private IEnumerator<Wait> TellOfTheRifts(LifelineVision vision, Vector2 start)
    {
        string first = Loc.T(Profile.Data.HasFlag(RiftTuning.FlagLifelineByDepth) ? "cine.lifeline.1b" : "cine.lifeline.1");
        string second = Loc.T("cine.lifeline.2"), third = Loc.T("cine.lifeline.3");
        Sfx("sfx.cine.veyl", 0.3f);
        for (float time = 0f; time < AnnounceSeconds && !m_SkipRequested; time += Clock.RealDeltaTime)
        {
            ShowCinematicHud(true);
            PlaceCamera(time < ReturnsAt
                ? Vector2.Lerp(start, s_LifelineView, Smooth(0f, 2.4f, time))
                : Vector2.Lerp(s_LifelineView, Hero.Exists() ? Hero.Position : start, Smooth(ReturnsAt, AnnounceSeconds, time)));
            Overlay.SetBars(Smooth(0f, 0.5f, time) * (1f - Smooth(14f, AnnounceSeconds, time)));

            // Opening one again does nothing.
            if (time >= 5.6f)
                vision.Open(0);
            if (time >= 7.1f)
                vision.Open(1);

            if (time < 4.7f)
                Overlay.ShowLine(Hearth, UITheme.Ember, first, time - 0.7f, 3.6f);
            else if (time < 9.2f)
                Overlay.ShowLine(Hearth, UITheme.Ember, second, time - 4.7f, 4.1f);
            else
                Overlay.ShowLine(Hearth, UITheme.Ember, third, time - 9.2f, 4.5f);
            yield return Wait.NextFrame;
        }
    }
}
