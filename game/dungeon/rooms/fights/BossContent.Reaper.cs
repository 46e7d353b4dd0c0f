using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.Net;
using Veyldrift.Save;

namespace Veyldrift.Dungeon;

// In the middle of a run, something else may wait in the boss's place.
internal sealed partial class BossContent
{
    internal const string BeatenFlag = "reaper.beaten";
    private const int ReaperAct = 4;
    private const float ReaperSeconds = 1.8f;

    private static readonly Color s_ReaperColor = new(0.55f, 0.95f, 1f);

    private bool m_IsReaper;

    /// <summary>It comes at the first chance ever; later only to players with gloom, until they have beaten it once.</summary>
    private bool ReaperComes()
    {
        bool isItsPlace = Party.Run is { Act: ReaperAct, Mode: RunMode.Normal } && Floor.Biome is { IsRift: false };
        if (!isItsPlace || !ContentDB.Bosses.Has(ReaperRule.BossId))
            return false;
        if (ReaperRule.DebugForce)
            return true;

        return Profile.IsLoaded && (!Profile.IsMarked(ReaperRule.MetFlag) || (!Profile.IsMarked(BeatenFlag) && DRefs.GloomTier > 0));
    }

    private void MeetReaper()
    {
        ReaperRule.MetThisRun = true;
        ReaperRule.DebugForce = false;
        Profile.Mark(ReaperRule.MetFlag, isShared: true);
        DRefs.Try(static () => DRefs.Audio?.StopMusic(0.6f), "reaper.music.stop");
        NetHooks.RaiseMusic(null, NetHooks.NoMusicVariant);
        Cue.Toast(Loc.T("reaper.arrives"), color: s_ReaperColor);
        Cue.Sfx("sfx.boss_roar", Center, volume: 0.5f);
    }

    private static void NoteReaperBeaten()
    {
        ReaperRule.BeatenThisRun = true;
        Profile.Mark(BeatenFlag, isShared: true);
    }
}
