using Veyldrift.Data;

namespace Veyldrift.Bosses;

// The music of the fight, and that of the place it took over from.
internal sealed partial class BossController
{
    private const string LastLord = "nhalgor";

    private bool m_MusicChanged;

    private void PlayBossMusic()
    {
        Cue.Music(MusicKey(), fadeSeconds: 0.6f);
        m_MusicChanged = true;
    }

    private string MusicKey()
    {
        if (!string.IsNullOrEmpty(Def.MusicKey))
            return Def.MusicKey;
        if (Def.IsSecret || Def.Id == LastLord)
            return "music.boss_final";
        return ContentDB.Biomes.TryGet(Def.BiomeId, out var biome) && biome.BossMusicKey is { Length: > 0 } key ? key : "music.boss";
    }

    /// <summary>Brings the place's music back if the boss has taken it away.</summary>
    private void RestoreBiomeMusic()
    {
        string? id = BossSvc.Run?.Current?.BiomeId is { Length: > 0 } current ? current : Def.BiomeId;
        if (!m_MusicChanged || string.IsNullOrEmpty(id))
            return;

        m_MusicChanged = false;
        bool hasKey = ContentDB.Biomes.TryGet(id, out var biome) && !string.IsNullOrEmpty(biome.MusicKey);
        Cue.Music(hasKey ? biome!.MusicKey : "music." + id, fadeSeconds: 1.5f);
    }
}
