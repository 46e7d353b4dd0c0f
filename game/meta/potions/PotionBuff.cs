using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Stats;

namespace Veyldrift.Meta;

/// <summary>
/// What a drink of one kind does to a hero's stats for a while. A second drink replaces the first. The run keeps it, so that it works on
/// when the run is continued.
/// </summary>
internal sealed class PotionBuff(PotionKind kind)
{
    private readonly string m_Source = "meta.potion." + kind.ToString().ToLowerInvariant();

    private IPlayer? m_Hero;
    private RunState? m_Run;
    private PotionEffect? m_Effect;

    public PotionKind Kind => kind;

    public bool IsFloorBound => m_Effect is { SecondsLeft: < 0f };

    public void Start(IPlayer hero, RunState? run, float seconds, params StatMod[] mods)
    {
        End();
        var effect = new PotionEffect { Kind = kind, SecondsLeft = seconds, Mods = [.. mods] };
        run?.PotionEffects.Add(effect);
        Work(hero, run, effect);
    }

    /// <summary>On a hero who was made anew it does what is left of it.</summary>
    public void GoOn(IPlayer hero, RunState? run)
    {
        if (run?.PotionEffects.Find(effect => effect.Kind == kind) is not { } left)
        {
            End();
            return;
        }

        if (m_Hero.Exists())
            m_Hero.Stats.RemoveSource(m_Source);
        Work(hero, run, left);
    }

    public void End()
    {
        if (m_Effect is not null)
            m_Run?.PotionEffects.Remove(m_Effect);
        Pause();
    }

    /// <summary>For a hero who leaves and may come back: the run keeps what is left.</summary>
    public void Pause()
    {
        if (m_Hero.Exists())
            m_Hero.Stats.RemoveSource(m_Source);
        m_Hero = null;
        m_Run = null;
        m_Effect = null;
    }

    /// <summary>
    /// Gives the hero whose buff has just run out. Death ends it without a word; but whoever falls beside a friend may be helped up, and keeps it.
    /// </summary>
    public IPlayer? Tick(float deltaTime)
    {
        var hero = m_Hero;
        if (m_Effect is null || !hero.Exists() || (!hero.IsAlive && !Party.IsPair))
        {
            End();
            return null;
        }

        if (IsFloorBound)
            return null;

        m_Effect.SecondsLeft -= deltaTime;
        if (m_Effect.SecondsLeft > 0f)
            return null;

        End();
        return hero;
    }

    private void Work(IPlayer hero, RunState? run, PotionEffect effect)
    {
        m_Hero = hero;
        m_Run = run;
        m_Effect = effect;
        hero.Stats.SetMods(m_Source, effect.Mods);
    }
}
