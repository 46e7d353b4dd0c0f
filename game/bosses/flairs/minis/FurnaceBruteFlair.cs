/*
 * Finished charges and slams add heat, and Tick cools it slowly. At full heat Overheat empties it,
 * fires a pattern, leaves a fire pool and stuns him. The body's tint follows the heat in coarse
 * steps, and from phase 1 on his charges leave flames.
 */
using Veyldrift.Combat;
using Veyldrift.Data;

namespace Veyldrift.Bosses;

/// <summary>The Furnace Brute: charges and blows heat him up until he glows, boils over and reels.</summary>
[Flair("furnace_brute")]
internal sealed class FurnaceBruteFlair : BossFlair
{
    private const float HeatOfAttack = 0.34f;
    private const float HeatOfEnragedAttack = 0.45f;
    private const float CoolingPerSecond = 0.025f;
    private const float GlowSteps = 20f;
    private const float OverheatStun = 2.4f;

    private static readonly Color s_Hot = new(1f, 0.42f, 0.12f);

    private Trail m_Flames = new(spacing: 0.9f);
    private float m_Heat;
    /// <summary>
    /// The step that the tint shows now; Tick compares with it to see whether a new tint is due.
    /// </summary>
    private float m_ShownHeat;

    public override void OnAttackStarted(BossAttackDef attack) => m_Flames.Restart();

    public override void OnAttackFinished(BossAttackDef attack)
    {
        if (attack.Kind is not (BossAttackKind.Charge or BossAttackKind.Slam))
            return;

        // Three attacks give 1.02, but cooling takes 0.025 a second, so they suffice only if less
        // than about 0.8 seconds pass between the first and the third. Enraged, three give 1.35
        // and leave some 14 seconds.
        m_Heat += Boss.IsEnraged ? HeatOfEnragedAttack : HeatOfAttack;
        if (m_Heat >= 1f)
            Overheat();
        // After Overheat, so that an overheated body loses its glow at once.
        ShowHeat();
    }

    public override void Tick(float deltaTime)
    {
        m_Heat = MathF.Max(0f, m_Heat - CoolingPerSecond * deltaTime);
        // Both sides come from Stepped, so the exact comparison holds, and the tint is set only
        // when the step changes.
        if (Stepped(m_Heat) != m_ShownHeat)
            ShowHeat();
    }

    /// <summary>The new phase has another colour of its own.</summary>
    public override void OnPhaseEntered(int phase) => ShowHeat();

    public override void OnChargeStep(Vector2 position, Vector2 direction)
    {
        if (Boss.Phase >= 1 && m_Flames.IsDue(position))
            Pool(position, radius: 0.6f, seconds: 3f, raw: 0.3f, Element.Fire, s_Hot, "fx.fire");
    }

    /// <summary>
    /// Rounds to steps of 0.05: a heat of 0.34 becomes 7 / 20 = 0.35.
    /// </summary>
    private static float Stepped(float heat) => MathF.Round(GlowSteps * heat) / GlowSteps;

    private void ShowHeat()
    {
        m_ShownHeat = Stepped(m_Heat);
        Glow(s_Hot, 0.55f * m_ShownHeat);
    }

    private void Overheat()
    {
        // Emptied first, so the next attack starts from zero heat.
        m_Heat = 0f;
        Boss.Popup("ui.bosses.overheated", s_Hot, 1.15f);
        Boss.RunPattern(Boss.ResolvePattern("boss_brute_vent"), attack: null);
        Pool(Boss.Position, radius: 1.8f, seconds: 3f, raw: 0.35f, Element.Fire, s_Hot, "fx.fire");
        Cue.Fx("fx.smoke", Boss.Center, scale: 1.8f);
        Cue.Fx("fx.fire", Boss.Position, scale: 1.5f);
        Cue.LightFlash(Boss.Center, s_Hot, intensity: 2.4f, radius: 5f, seconds: 0.4f);
        Boss.Sfx("sfx.fire", 1f);
        Cue.Shake(0.3f);
        Boss.Brain.Stun(OverheatStun);
    }
}
