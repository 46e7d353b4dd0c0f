using Veyldrift.Bosses;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.Net;
using Veyldrift.Run;
using Veyldrift.UI;

namespace Veyldrift.Flow;

// The world holds its breath when the last lord falls.
public sealed partial class CinematicDirector
{
    private const float MomentSeconds = 7.2f;
    private const float FocusSeconds = 7.5f;
    private const float FocusZoom = 1.2f;

    /// <summary>Whether the run ends with this boss. It does not if the gate to the secret act stands open.</summary>
    internal static bool IsFinalLord(BossDef boss, RunState? run, out bool trueEnding)
    {
        trueEnding = false;
        if (boss.IsMiniBoss || run is null || run.Config.Mode == RunMode.Tutorial
            || !ContentDB.Biomes.TryGet(run.BiomeId, out var biome) || biome.BossId != boss.Id)
        {
            return false;
        }

        trueEnding = run.Act >= RunMath.SecretAct;
        return trueEnding || (run.Act == RunMath.LastOpenAct && RunBiomes.BehindGate(run) is null);
    }

    /// <summary>Plays the last lord's end on the online guest's screen.</summary>
    public void PlayRemoteLastLord(string bossId, Vector2 center, bool trueEnding)
    {
        if (!Playing && !SeenEnding(trueEnding) && ContentDB.Bosses.TryGet(bossId, out var boss))
            StartRoutine(LastLordMoment(boss, center));
    }

    private void OnBossDying(BossDyingEvent notice)
    {
        // The friend may have dealt the last blow, but the run and its end are the host's.
        using var host = Party.Act(Party.Own);
        var run = Party.Own.Run;
        bool isFallen = !Party.Nearest(notice.Center).Exists();
        if (Playing || isFallen || !IsFinalLord(notice.Boss, run, out bool trueEnding))
            return;

        NetHooks.Raise(new LastLordCue(notice.Boss.Id, notice.Center, trueEnding));
        if (!SeenEnding(trueEnding))
            StartRoutine(LastLordMoment(notice.Boss, notice.Center));
    }

    private IEnumerator<Wait> LastLordMoment(BossDef boss, Vector2 center)
    {
        // An online partner may win the fight while this player reads the bag, the map or the menu.
        GameServices.Get<IUIService>()?.CloseRunOverlay(includePanels: true);
        LeaveMenu();
        Begin();
        FlowRuntime.Camera.OrNone()?.Focus(center, FocusSeconds, FocusZoom);
        yield return Wait.For(SpeakOfTheFallen(boss));
        if (m_SkipRequested || !CoreRefs.InRun)
        {
            yield return Wait.For(OpenBars());
            FlowRuntime.Camera.OrNone()?.CancelFocus();
        }

        ShowCinematicHud(false);
        End();
    }

    private IEnumerator<Wait> SpeakOfTheFallen(BossDef boss)
    {
        string name = BossText.Name(boss);
        string? lastWords = Loc.TOr("cine.end.last." + boss.Id, null);
        string fallen = Loc.TOr("cine.end.fallen." + boss.Id, null) ?? Loc.T("cine.end.fallen.generic", name);
        var color = Color.Lerp(boss.LightColor.A > 0.01f ? boss.LightColor.WithAlpha(1f) : UITheme.Bad, UITheme.Text, 0.35f);
        float fallenAt = lastWords is null ? 0.8f : 3.1f;
        for (float time = 0f; time < MomentSeconds && !m_SkipRequested && CoreRefs.InRun; time += Clock.TimeScale > 0f ? Clock.RealDeltaTime : 0f)
        {
            ShowCinematicHud(true);
            Overlay.SetBars(Smooth(0f, 0.5f, time) * (1f - Smooth(6.7f, MomentSeconds, time)));
            if (lastWords is not null && time < fallenAt - 0.05f)
                Overlay.ShowLine(CoreText.Upper(name), color, lastWords, time - 0.35f, 2.4f);
            else
                Overlay.ShowLine(Hearth, UITheme.Ember, fallen, time - fallenAt, MomentSeconds - fallenAt - 0.9f);
            yield return Wait.NextFrame;
        }
    }
}
