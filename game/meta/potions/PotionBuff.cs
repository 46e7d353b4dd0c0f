using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Stats;

namespace Veyldrift.Meta;

/// <summary>What a drink of one kind does to a hero's stats for a while. A second drink replaces the first.</summary>
internal sealed class PotionBuff(PotionKind kind)
{
    /// <summary>The time left of a buff that lasts until the next floor.</summary>
    public const float UntilNextFloor = -1f;

    private readonly string m_Source = "meta.potion." + kind.ToString().ToLowerInvariant();

    private IPlayer? m_Hero;

    public PotionKind Kind => kind;

    /// <summary>In seconds, or <see cref="UntilNextFloor"/>; 0 while there is no buff.</summary>
    public float SecondsLeft { get; private set; }

    public bool IsFloorBound => SecondsLeft < 0f;

    public void Start(IPlayer hero, float seconds, params StatMod[] mods)
    {
        End();
        m_Hero = hero;
        SecondsLeft = seconds;
        hero.Stats.SetMods(m_Source, mods);
    }

    public void End()
    {
        if (m_Hero.Exists())
            m_Hero.Stats.RemoveSource(m_Source);
        m_Hero = null;
        SecondsLeft = 0f;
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

        SecondsLeft -= deltaTime;
        if (SecondsLeft > 0f)
            return null;

        End();
        return hero;
    }
}
