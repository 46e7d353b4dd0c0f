using Veyldrift.Combat;

namespace Veyldrift.Bosses;

/// <summary>The hoard wyrm: the boss is its head, and drags a long body along. Unless it is hunted, it flees when half beaten.</summary>
[Flair(BossService.Wyrm)]
internal sealed class HoardWyrmFlair : BossFlair
{
    private const float FleeSeconds = 3.2f;

    private HoardWyrmBody? m_Body;

    public override void OnSpawned()
    {
        m_Body = HoardWyrmBody.Sleeper.OrNone() ?? HoardWyrmBody.CreateBehind(Boss);
        m_Body.Attach(Boss);
    }

    public override void OnPhaseEntered(int phase)
    {
        if (phase < 1 || BossTuning.WyrmIsHunted)
            return;

        Boss.Flee(FleeSeconds);
        m_Body.OrNone()?.FleeWith(FleeSeconds);
    }

    public override void OnDamaged(DamageInfo info, DamageResult result) => m_Body.OrNone()?.Flash();

    public override void OnDeath() => m_Body.OrNone()?.Die();

    public override void OnDespawn() => m_Body.OrNone()?.Release();
}
