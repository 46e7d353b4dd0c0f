using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Stats;

namespace Veyldrift.Meta;

/// <summary>What a drink of one kind does to a hero's stats for a while. A second drink replaces the first.</summary>
internal sealed class PotionBuff(PotionKind kind)
{
    /// <summary>Stands for the seconds of a buff that lasts until the next floor.</summary>
    public const float UntilNextFloor = -1f;

    private readonly string m_Source = "meta.potion." + kind.ToString().ToLowerInvariant();

    private IPlayer? m_Hero;

    /// <summary><see cref="UntilNextFloor"/> for a buff without an end of its own; 0 while there is none.</summary>
    private float m_SecondsLeft;

    public PotionKind Kind => kind;

    public bool IsFloorBound => m_SecondsLeft < 0f;

    public void Start(IPlayer hero, float seconds, params StatMod[] mods)
    {
        End();
        m_Hero = hero;
        m_SecondsLeft = seconds;
        hero.Stats.SetMods(m_Source, mods);
    }

    public void End()
    {
        if (m_Hero.Exists())
            m_Hero.Stats.RemoveSource(m_Source);
        m_Hero = null;
        m_SecondsLeft = 0f;
    }

    /// <summary>Gives the hero whose buff has just run out. It ends without a word when the hero dies.</summary>
    public IPlayer? Tick(float deltaTime)
    {
        var hero = m_Hero;
        if (!hero.Exists() || !hero.IsAlive)
        {
            End();
            return null;
        }

        if (IsFloorBound)
            return null;

        m_SecondsLeft -= deltaTime;
        if (m_SecondsLeft > 0f)
            return null;

        End();
        return hero;
    }
}
