using Veyldrift.Contracts;

namespace Veyldrift.Core;

/// <summary>Keeps the party still and safe while a scene plays, also a hero who joins or is made anew meanwhile.</summary>
public sealed class PartyHold
{
    private HeldHero m_Host;
    private HeldHero m_Friend;

    /// <summary>To be called every frame.</summary>
    public void Keep()
    {
        m_Host.Become(Party.Own.Hero, isStill: true);

        // An online friend watches on another screen, if at all, and may walk about. What still burns must not kill them either.
        m_Friend.Become(Party.Friend.Hero, isStill: !Party.Friend.IsOnline);
    }

    public void Release()
    {
        m_Host.Become(null, isStill: false);
        m_Friend.Become(null, isStill: false);
    }

    private struct HeldHero
    {
        private IPlayer? m_Hero;
        private bool m_IsLockedByUs;

        public void Become(IPlayer? hero, bool isStill)
        {
            if (ReferenceEquals(hero, m_Hero))
                return;

            LetGo();
            m_Hero = hero;
            if (!hero.Exists())
                return;

            // One who is held already, by a skill or a fall, is set free by whatever holds it.
            m_IsLockedByUs = isStill && !hero.ControlsLocked;
            hero.ControlsLocked |= isStill;
            hero.Health.InvulnerableLocks++;
        }

        private readonly void LetGo()
        {
            if (!m_Hero.Exists())
                return;

            if (m_IsLockedByUs)
                m_Hero.ControlsLocked = false;
            m_Hero.Health.InvulnerableLocks--;
        }
    }
}
