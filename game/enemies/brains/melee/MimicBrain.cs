/*
 * Hides a melee enemy behind a phase that runs one way, from disguise through reveal to hunt.
 * OnBind sets State to Special, and until the hunt Tick reaches only TickSpecial, so the inherited
 * attack cycle rests. A near hero or a hit that does not kill calls Reveal, which starts a timer;
 * when it is over, TickSpecial calls BeginHunt, and the overrides then pass control to MeleeBrain.
 * With the usual numbers the first lunge comes about 0.9 seconds after the reveal at the soonest:
 * 0.5 to open, 0.1 of cooldown and 0.3 of windup.
 */
using Veyldrift.Combat;
using Veyldrift.Data;
using Veyldrift.Gfx;
using Veyldrift.Localization;

namespace Veyldrift.Enemies;

/// <summary>A treasure chest, until a hero comes close or hits it. Then it hunts.</summary>
[Brain(EnemyArchetype.Mimic)]
public sealed class MimicBrain : MeleeBrain
{
    /// <summary>How soon after its reveal it may bite.</summary>
    private const float FirstBiteSeconds = 0.1f;

    private static readonly Color s_AlertColor = new(1f, 0.3f, 0.25f);

    private float m_RevealRange;
    private float m_RevealTime;
    private Phase m_Phase;
    private Countdown m_PhaseTimer;
    private AnimClip? m_OpenClip;

    private enum Phase { Disguised, Revealing, Hunting }

    public override bool CanBeAggroed => m_Phase == Phase.Hunting;

    public override bool SuppressContact => m_Phase != Phase.Hunting;

    public override bool IsTargetable => m_Phase != Phase.Disguised;

    public override bool CanFlinch => m_Phase == Phase.Hunting;

    protected override bool HasTemper => false;

    protected override bool CanWander => m_Phase == Phase.Hunting;

    protected override float DefaultWindup => 0.3f;

    protected override float DefaultRecover => 0.35f;

    protected override float DefaultLungeRange => 2f;

    protected override float DefaultLungeSpeed => 10f;

    public override void IdleThink(float elapsed)
    {
        if (m_Phase == Phase.Hunting)
            base.IdleThink(elapsed);
        else if (m_Phase == Phase.Disguised && Senses.HasPlayer && Senses.LiveDistToPlayer <= m_RevealRange)
            Reveal();
    }

    public override void Think(float elapsed)
    {
        // In Special the inherited Think would end in an empty ThinkSpecial. Going through
        // IdleThink keeps the check of the hero's distance running.
        if (m_Phase == Phase.Hunting)
            base.Think(elapsed);
        else
            IdleThink(elapsed);
    }

    public override void Interrupt()
    {
        if (m_Phase == Phase.Hunting)
            base.Interrupt();
    }

    public override void OnDeaggro()
    {
        // The inherited version sets State to Idle. TickSpecial would then no longer be called,
        // and a mimic halfway through its reveal would never begin to hunt.
        if (m_Phase == Phase.Hunting)
            base.OnDeaggro();
    }

    public override void OnDamaged(DamageInfo info, DamageResult result)
    {
        // Later hits come here as well, but Reveal returns once the disguise is gone, so they
        // cannot restart its timer.
        if (!result.Killed)
            Reveal();
    }

    /// <summary>
    /// The body is pooled, and its next owner must not inherit the freeze, the animation lock or
    /// the disabled contact.
    /// </summary>
    public override void OnDespawn() => HoldStill(false);

    protected override void OnBind()
    {
        base.OnBind();
        m_RevealRange = Habit("reveal_range", 1.6f, min: 0.5f);
        m_RevealTime = Habit("reveal_time", 0.5f, 0.1f, 2f);
        m_OpenClip = Art.Anim("prop.chest_mimic_open");
        EnterDisguise();
    }

    protected override void TickSpecial(float deltaTime)
    {
        if (m_Phase == Phase.Revealing && m_PhaseTimer.Tick(deltaTime))
            BeginHunt();
    }

    private void EnterDisguise()
    {
        m_Phase = Phase.Disguised;
        State = BrainState.Special;
        HoldStill(true);
        ShowOutline(false);
        E.FaceDir(Vector2.Right);
        // The first frame of the opening clip is the closed chest; without that clip the idle one
        // serves. If there is no frame at all, the picture stays as it is.
        if ((m_OpenClip ?? E.Clips.Idle)?.Frames is [var shut, ..])
            E.Animator.SetStatic(shut);
    }

    private void Reveal()
    {
        if (m_Phase != Phase.Disguised)
            return;

        m_Phase = Phase.Revealing;
        m_PhaseTimer.Start(m_RevealTime);
        ShowOutline(true);
        E.RefreshEliteVisibility();
        // Only the position is released here. The animation lock and the disabled contact last
        // until BeginHunt.
        Motor.SetFreezePosition(false);
        E.Animator.Play(m_OpenClip, restart: true);
        if (Senses.HasPlayer)
            E.FaceTowards(Senses.PlayerPos);

        E.Punch(-0.25f, 0.4f);
        E.Flash(Color.White, 0.1f);
        E.Sfx("sfx.chest_open", 1f, 0.1f);
        EnemyVoices.PlaySpawnNow(E, 1.1f);
        E.Popup(Loc.T("ui.enemies.alert"), s_AlertColor, 1.4f);
        E.ShakeNear(E.Pos, 0.18f);
        Cue.Fx("fx.dust", E.Pos, scale: 1.1f);
    }

    private void BeginHunt()
    {
        m_Phase = Phase.Hunting;
        // Think takes up the hunt only from Idle or Engage, so Special has to end here.
        State = BrainState.Idle;
        HoldStill(false);
        E.ClearFace();
        Senses.SetAggro(alertOthers: true);
        E.SetCooldown(FirstBiteSeconds);
    }

    private void HoldStill(bool still)
    {
        Motor.SetFreezePosition(still);
        E.AnimLocked = still;
        E.ContactEnabled = !still;
    }

    /// <summary>A chest has none, so the outline would give the mimic away.</summary>
    private void ShowOutline(bool on)
    {
        var material = on ? EnemySprites.BodyMaterial : EnemySprites.BodyMaterialPlain;
        if (material.Exists())
            E.BodyRenderer.Material = material;
    }
}
