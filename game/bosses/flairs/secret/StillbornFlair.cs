/*
 * Answers the hero's flask with a charge, and heals when a charge hits. OnFightStarted builds that
 * charge and subscribes to flask events, and death or despawn ends the subscription.
 * OnAttackStarted remembers the current attack so that OnPlayerHit can tell charges from other
 * hits. Both reactions have their own pause, kept as a clock time.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Data;

namespace Veyldrift.Bosses;

/// <summary>The Stillborn: it wants the fire in the hero's flask, and its charges steal embers to heal itself.</summary>
[Flair("stillborn")]
internal sealed class StillbornFlair : BossFlair
{
    private const float FlaskPause = 6f;
    private const float StealPause = 2f;
    private const float StolenHealth = 0.02f;
    private const float GlowSeconds = 1f;

    private static readonly Color s_Ember = new(1f, 0.54f, 0.23f);

    private readonly Subscriptions m_Heard = new();
    private BossAttackDef? m_FlaskCharge;
    private BossAttackDef? m_Attack;
    private double m_NextFlaskAt;
    private double m_NextStealAt;
    private Countdown m_Glow;

    public override void OnFightStarted()
    {
        // Built for each fight because its damage depends on the current act, and before the
        // subscription, so that the handler finds it ready.
        m_FlaskCharge = new BossAttackDef
        {
            Kind = BossAttackKind.Charge,
            Weight = 0f,
            Speed = 14f,
            Damage = SecretMinis.Raw(16f, BossTuning.CurrentAct()),
            Telegraph = 0.55f,
            Recovery = 0.6f,
        };
        m_Heard.Listen<FlaskUsedEvent>(OnFlaskUsed);
    }

    public override void OnAttackStarted(BossAttackDef attack) => m_Attack = attack;

    public override void OnPlayerHit(DamageInfo info, DamageResult result)
    {
        // m_Attack keeps the last attack after it has ended, so the state is tested too; otherwise
        // a later hit would still count as a charge.
        bool charges = Boss.State == BossState.Attacking && m_Attack?.Kind == BossAttackKind.Charge;
        if (!charges || Clock.PreciseTime < m_NextStealAt)
            return;

        m_NextStealAt = Clock.PreciseTime + StealPause;
        // Two percent of maximum health, so 20 of 1000, at most once in two seconds.
        Boss.Health.Heal(StolenHealth * MaxHealth);
        Boss.Popup("ui.bosses.ember_stolen", s_Ember, 1f);
        Boss.Figure.SetLightBoost(0.6f, Boss.Def.LightColor);
        m_Glow.Start(GlowSeconds);
    }

    public override void Tick(float deltaTime)
    {
        // Takes the light back once, when the second started by a theft runs out.
        if (m_Glow.Tick(deltaTime))
            Boss.Figure.SetLightBoost(0f);
    }

    public override void OnDeath() => m_Heard.Clear();

    public override void OnDespawn() => m_Heard.Clear();

    private void OnFlaskUsed(FlaskUsedEvent used)
    {
        // A flask used during the pause is ignored and not saved for later. The pause begins only
        // with a flask that is answered.
        if (!Fighting || !Boss.PlayerAlive || Clock.PreciseTime < m_NextFlaskAt)
            return;

        m_NextFlaskAt = Clock.PreciseTime + FlaskPause;
        Boss.Popup("ui.bosses.wants_fire", s_Ember, 1f);
        Boss.Brain.QueueAttack(m_FlaskCharge);
    }
}
