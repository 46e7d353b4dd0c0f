using Veyldrift.Combat;

namespace Veyldrift.Enemies;

public sealed partial class EnemyController
{
    private const float OverheadShare = 0.6f;

    // Before the brain has weakened it: what a shield only slows still wears the guard down.
    private float m_RawDamage;

    /// <summary>Hurt a hero by this much health and shield.</summary>
    public void OnDealtDamageToPlayer(float dealt) => Elite?.OnDealtDamage(dealt);

    public void Flash(Color color, float seconds)
    {
        if (m_Renderer.Enabled)
            Cue.Flash(m_Renderer, color, seconds);
    }

    /// <summary>Colours the body, once more after a flash that may just be running.</summary>
    public void SetTint(Color tint)
    {
        Tint = tint;
        m_Renderer.Color = tint;
        m_Retint.Start(0.12f);
    }

    /// <summary>A word over its head.</summary>
    public void Popup(string? text, Color color, float scale) =>
        Cue.TextPopup(Center + new Vector2(0f, OverheadShare * BodyHeight), text, color, scale);

    /// <summary>Leaves an afterimage.</summary>
    public void Ghost(Color color, float duration)
    {
        if (m_Renderer.Enabled)
            Svc.Ghosts.Spawn(m_Renderer, m_Renderer.Transform.Position, m_Renderer.Transform.Scale, color, duration);
    }

    private DamageInfo OnPreDamage(DamageInfo info)
    {
        m_RawDamage = info.Amount;
        return IsActive ? Brain.FilterDamage(info) : info;
    }

    private void OnHealthDamaged(DamageInfo info, DamageResult result)
    {
        if (!IsActive)
            return;

        int generation = Generation;
        float rawDamage = m_RawDamage;
        bool reacts = !info.Has(DamageFlags.DamageOverTime) && !result.Killed && result.Total > 0f;
        if (reacts)
            ReactToHit();

        EnemyService.Guard.Try((Brain, info, result), static it => it.Brain.OnDamaged(it.info, it.result), "brain.damaged");
        if (!IsStill(generation))
            return;

        if (reacts)
            EnemyVoices.PlayHurt(this, info.IsCrit);
        if (!result.Killed)
            Senses.SetAggro(alertOthers: true);
        if (IsStill(generation))
            EnemyService.Guard.Try((Elite, result), static it => it.Elite?.OnDamaged(it.result), "elite.damaged");
        if (IsStill(generation) && !result.Killed)
            WearGuard(info, MathF.Max(rawDamage, result.Total));
    }

    /// <summary>It flashes and gives way; one that winds up or attacks goes on with it.</summary>
    private void ReactToHit()
    {
        Flash(Color.White, 0.06f);
        Punch(0.16f, -0.14f);
        if (Brain.State is BrainState.Windup or BrainState.Attack)
            return;

        if (Clips.Hit is { } clip)
            PlayOnce(clip, MathF.Min(0.3f, clip.Duration));
        if (Brain.CanFlinch)
            Motor.Flinch();
    }

    private void OnShieldBroken()
    {
        if (IsActive)
            Elite?.OnShieldBroken();
    }
}
