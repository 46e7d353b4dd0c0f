using Veyldrift.Data;
using Veyldrift.Net;

namespace Veyldrift.CombatSystems;

/// <content>The two signatures that any kind of weapon can have.</content>
public abstract partial class WeaponController
{
    protected const float DrawCutDamage = 1.5f;

    private const int MostMomentum = 5;
    private const float SpeedPerMomentum = 0.06f;
    private const float MomentumSeconds = 1.5f;
    private const float RestBeforeDrawCut = 1.4f;

    private int m_Momentum;
    private double m_MomentumUntil;
    private double m_LastAttack = double.NegativeInfinity;

    /// <summary>The interval, shortened while hits keep landing.</summary>
    protected float SignatureInterval(float interval)
    {
        if (Clock.PreciseTime > m_MomentumUntil)
            m_Momentum = 0;
        return interval / (1f + SpeedPerMomentum * m_Momentum);
    }

    /// <param name="landed">How many targets an attack has hit.</param>
    protected void NoteLanded(int landed)
    {
        if (Signature != WeaponSignature.Momentum || landed <= 0)
            return;

        m_Momentum = Clock.PreciseTime > m_MomentumUntil ? 1 : Math.Min(m_Momentum + 1, MostMomentum);
        m_MomentumUntil = Clock.PreciseTime + MomentumSeconds;
        using var turn = NetHooks.Turn(isGuests: false);
        if (m_Momentum == MostMomentum)
            CombatFx.Sparks(HandPos, Glow, count: 4, speed: 1.8f, duration: 0.2f);
    }

    /// <summary>Every weapon asks this when it begins an attack: true for the opening strike after a rest, which always crits.</summary>
    protected bool TakeDrawCut()
    {
        double rest = Clock.PreciseTime - m_LastAttack;
        m_LastAttack = Clock.PreciseTime;
        if (Signature != WeaponSignature.DrawCut || rest < RestBeforeDrawCut)
            return false;

        CombatFx.Sparks(HandPos, Color.White, count: 7, speed: 2.4f, duration: 0.25f);
        CombatAudio.Play("sfx.deflect", HandPos, volume: 0.5f, minInterval: 0.08f);
        return true;
    }
}
