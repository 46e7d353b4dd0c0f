/*
 * Tick drops poison puddles along his way while he is on the ground. From phase 1 on, OnDamaged
 * adds up his wounds, and Split turns them into up to two minions and starts a short pause.
 */
using Veyldrift.Combat;

namespace Veyldrift.Bosses;

/// <summary>The Rotfather: he leaves puddles where he walks, and slugs fall out of his wounds.</summary>
[Flair("rotfather")]
internal sealed class RotfatherFlair : BossFlair
{
    private const float DeepWound = 0.04f;
    private const float ManyWounds = 0.07f;
    private const float SplitPause = 1f;

    private Trail m_Puddles = new(spacing: 1.6f);
    private Countdown m_SplitPause;
    private float m_Wounds;

    public override void Tick(float deltaTime)
    {
        m_SplitPause.Tick(deltaTime);
        // While he is airborne the trail is not asked, so its last point stays where he left the
        // ground.
        if (!Boss.IsAirborne && m_Puddles.IsDue(Boss.Position))
            Pool(Boss.Position, radius: 0.7f, seconds: 4f, raw: 0.3f, Element.Poison, Boss.AttackColor, "fx.poison");
    }

    public override void OnDamaged(DamageInfo info, DamageResult result)
    {
        if (Boss.Phase < 1)
            return;

        m_Wounds += result.HealthDamage;
        // With 1000 health, one hit of 40 or a sum of 70 is enough. Hits during the pause still
        // add to the sum, so a split can follow with the first hit after it.
        if (m_SplitPause.IsOver && (result.HealthDamage >= DeepWound * MaxHealth || m_Wounds >= ManyWounds * MaxHealth))
            Split();
    }

    private void Split()
    {
        m_Wounds = 0f;
        m_SplitPause.Start(SplitPause);
        Cue.Fx("fx.poison", Boss.Center, scale: 1.4f);
        Cue.Fx("fx.blood", Boss.Center, scale: 1.1f, tint: Boss.AttackColor);
        Boss.Sfx("sfx.poison", 1f);
        Boss.Figure.Punch(1.15f, 0.85f);
        SpawnAdds(2, Boss.Position, spread: 1.6f);
    }
}
