using Veyldrift.Contracts;
using Veyldrift.Data;

namespace Veyldrift.Enemies;

// What the service does for the bodies.
public sealed partial class EnemyService
{
    private const int MaxLights = 8;

    private readonly Dictionary<string, double> m_LastHeard = new(32);
    private readonly Dictionary<BulletPatternDef, BulletPatternDef> m_Unannounced = [];
    private readonly Dictionary<string, EnemyClipSet> m_Clips = [];
    private int m_Lights;

    /// <summary>0 outside a run.</summary>
    public static int GloomTier => Math.Max(0, GameServices.Get<IRunService>()?.HostRun?.Config.GloomTier ?? 0);

    /// <summary>1 outside a run. The party's size counts in it.</summary>
    public static float RunHealthMultiplier
    {
        get
        {
            if (GameServices.Get<IRunService>() is not { InRun: true } run)
                return 1f;

            return Party.EnemyHealthFactor * (run.EnemyHealthMultiplier > 0f ? run.EnemyHealthMultiplier : 1f);
        }
    }

    /// <summary>The same sound waits <paramref name="minInterval"/> seconds, whoever makes it.</summary>
    public void Sfx(string? key, Vector2 position, float volume, float minInterval)
    {
        if (string.IsNullOrEmpty(key) || Clock.PreciseRealTime - m_LastHeard.GetValueOrDefault(key, double.NegativeInfinity) < minInterval)
            return;

        m_LastHeard[key] = Clock.PreciseRealTime;
        Cue.Sfx(key, position, volume);
    }

    /// <summary>Only a few enemies carry a light at a time.</summary>
    public bool TryReserveLight()
    {
        if (m_Lights >= MaxLights)
            return false;

        m_Lights++;
        return true;
    }

    public void ReleaseLight() => m_Lights = Math.Max(0, m_Lights - 1);

    /// <summary>Wakes the others nearby. Those that are woken so wake nobody else.</summary>
    public void AlertAround(Vector2 position, float radius, EnemyController except)
    {
        for (int i = 0; i < m_Living.Count; i++)
        {
            var enemy = m_Living[i];
            if (enemy.Exists() && enemy != except && enemy.IsLiving && Vector2.Distance(enemy.Pos, position) <= radius)
                enemy.Senses.SetAggro(alertOthers: false);
        }
    }

    /// <summary>The pattern without its telegraph, for an attack that has been announced.</summary>
    public BulletPatternDef PatternNoTelegraph(BulletPatternDef pattern)
    {
        if (pattern.Telegraph <= 0f)
            return pattern;

        if (!m_Unannounced.TryGetValue(pattern, out var copy))
            m_Unannounced[pattern] = copy = pattern.WithoutTelegraph();
        return copy;
    }

    public EnemyClipSet ClipsFor(EnemyDef def)
    {
        if (!m_Clips.TryGetValue(def.SpriteSet, out var clips))
            m_Clips[def.SpriteSet] = clips = EnemyClipSet.Resolve(def.SpriteSet);
        return clips;
    }
}
