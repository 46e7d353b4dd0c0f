/*
 * Grows an enemy from a reduced size to its full one over a short countdown; a summoned enemy also
 * fades in, with its collider off and a lock on its health. BeginSpawnPresentation sets the state
 * and starts the countdown, TickSpawn turns its progress into scale and opacity, and EndSpawn
 * settles the final values once it is over. m_SpawnFxActive tells the two kinds of entrance apart
 * throughout, so it must be set before EntersAt is read and cleared only when the summoning ends.
 */
using Veyldrift.Data;

namespace Veyldrift.Enemies;

public sealed partial class EnemyController
{
    private const float SummonedSeconds = 0.6f;
    private const float SummonedFrom = 0.15f;
    private const float PlainSeconds = 0.15f;
    private const float PlainFrom = 0.55f;

    private Countdown m_Entrance;
    private bool m_Spawning;
    private bool m_SpawnFxActive;
    /// <summary>
    /// Marks that this entrance holds one count of Health.InvulnerableLocks, so that EndSummoning
    /// gives back that one and no other.
    /// </summary>
    private bool m_SpawnInvuln;
    private float m_SpawnScale = 1f;

    /// <summary>The size at which it enters. A mimic takes the place of a chest, which is as large as itself.</summary>
    private float EntersAt => m_SpawnFxActive ? SummonedFrom : Def.Archetype == EnemyArchetype.Mimic ? 1f : PlainFrom;

    /// <summary>It grows into the world. Called up out of nothing, it also fades in, and cannot be hurt before it stands there.</summary>
    private void BeginSpawnPresentation(bool playFx)
    {
        m_Spawning = true;
        m_SpawnFxActive = playFx;
        m_Entrance.Start(playFx ? SummonedSeconds : PlainSeconds);
        m_SpawnScale = EntersAt;
        if (IsElite)
            Sfx("sfx.elite_spawn", playFx ? 0.8f : 0.9f, playFx ? 0.08f : 0.1f);
        if (playFx || IsElite)
            EnemyVoices.RequestSpawn(this, Pos, sting: playFx);
        if (playFx)
            BeginSummoning();
        ApplyBodyTransform(0f, disabled: false);
    }

    private void BeginSummoning()
    {
        m_Collider.Enabled = false;
        m_SpawnInvuln = true;
        Health.InvulnerableLocks++;
        Fade(0f);
        // Small bodies keep a readable effect: 3 * Radius falls under the floor of 0.8 below a
        // radius of about 0.27.
        Cue.Fx("fx.spawn", Pos, scale: MathF.Max(0.8f, 3f * Radius), tint: EnemyTuning.SummonViolet);
        Cue.TelegraphCircle(Pos, MathF.Max(0.5f, 2.2f * Radius), SummonedSeconds, EnemyTuning.SummonViolet);
    }

    private void TickSpawn(float deltaTime)
    {
        m_Entrance.Tick(deltaTime);
        float t = m_Entrance.Progress;
        // Unclamped, since the easing passes 1 on its way. A summoned body at t = 0.5 has an eased
        // value of about 1.09 and so a scale of about 1.07, before it settles at 1.
        m_SpawnScale = Maths.LerpUnclamped(EntersAt, 1f, EaseOutBack(t));
        if (m_SpawnFxActive)
            Fade(t);
        if (m_Entrance.IsOver)
            EndSpawn();
    }

    private void EndSpawn()
    {
        m_Spawning = false;
        m_SpawnScale = 1f;
        if (m_SpawnFxActive)
            EndSummoning();
        RefreshEliteVisibility();
        if (Variant.StartAggro)
            SetAggro(alertOthers: false);
    }

    private void EndSummoning()
    {
        m_SpawnFxActive = false;
        // A body that is hidden when it arrives keeps its collider off.
        m_Collider.Enabled = !IsHidden;
        if (m_SpawnInvuln)
            Health.InvulnerableLocks--;
        m_SpawnInvuln = false;
        Fade(1f);
        Flash(Color.White, 0.1f);
        Punch(-0.12f, 0.22f);
        if (IsElite)
            Cue.LightFlash(Center, EnemyTuning.AffixColor(Affix), 1.6f, 2.5f, 0.25f);
    }

    private void Fade(float share)
    {
        m_Renderer.Color = Tint.WithAlpha(share * Tint.A);
        m_Shadow.Color = s_ShadowColor.WithAlpha(share * s_ShadowColor.A);
    }

    /// <summary>Shoots a little past its goal and comes back.</summary>
    private static float EaseOutBack(float t)
    {
        float left = t - 1f;
        return 1f + 2.70158f * left * left * left + 1.70158f * left * left;
    }
}
