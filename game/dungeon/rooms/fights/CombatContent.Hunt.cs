using Veyldrift.Data;

namespace Veyldrift.Dungeon;

// The secret mini-boss that takes the place of the waves still to come.
public partial class CombatContent
{
    internal const int Never = int.MaxValue;

    private const float AfterFailedHuntSeconds = 0.6f;

    private SecretHunt? m_Hunt;
    private bool m_HuntWon;

    /// <summary>The hunt begins when this wave is cleared.</summary>
    internal int SecretWave { get; set; } = Never;

    /// <summary>A rift opens when this wave is cleared.</summary>
    internal int RiftWave { get; set; } = Never;

    internal bool SurpriseFired { get; set; }

    private bool TryBeginHunt()
    {
        if (SecretMinis.Template(Floor.SecretMiniId) is not { } template)
            return false;

        m_Hunt = new SecretHunt(Room, template);
        Enter(FightPhase.Special);
        return true;
    }

    private void TickHunt(float deltaTime)
    {
        if (m_Hunt is not { } hunt)
            return;

        hunt.Tick(deltaTime);
        if (hunt.HasFailed)
        {
            ReleaseHunt();
            Enter(FightPhase.BetweenWaves, AfterFailedHuntSeconds);
        }
        else if (hunt.IsFighting)
        {
            int alive = AliveCounting();
            m_HuntWon = hunt.IsBossDown && alive == 0;
            if (m_HuntWon)
                Finish();
            else
                Watchdog(deltaTime, alive);
        }
    }

    private void ReleaseHunt()
    {
        m_Hunt?.Release();
        m_Hunt = null;
    }
}
