using Veyldrift.Contracts;
using Veyldrift.Data;

namespace Veyldrift.Abilities;

/// <summary>A relic whose charge returns in every new fight room and on every floor. The hero's feet glow while it is there.</summary>
internal abstract class OncePerFight(Color glow, float glowSize) : EffectBase
{
    private readonly ReadyGlow m_Glow = new(glow, glowSize);
    private bool m_IsReady;

    protected override void OnActivate()
    {
        Listen<FloorStartedEvent>(_ => Recharge());
        Listen<RoomEnteredEvent>(room =>
        {
            if (room is { FirstVisit: true, Type: RoomType.Combat or RoomType.Elite or RoomType.Boss or RoomType.Challenge })
                Recharge();
        });
        EnableTick();
        if (UsedUp.SecondsLeft(Player, Key) <= 0f)
            Recharge();
    }

    protected override void OnDispose() => m_Glow.Hide();

    /// <summary>False while there is no charge.</summary>
    protected bool TrySpend()
    {
        if (!m_IsReady || !Alive)
            return false;

        m_IsReady = false;
        UsedUp.Note(Player, Key, float.PositiveInfinity);
        m_Glow.Burst();
        return true;
    }

    private void Recharge()
    {
        if (!Alive)
            return;

        m_IsReady = true;
        UsedUp.Forget(Player, Key);
        m_Glow.Show(Player);
    }
}
