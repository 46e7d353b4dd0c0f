/*
 * Heals the elite whenever it hurts a hero. The healing follows each report of damage, while the
 * flash, sound and drain line wait for m_FxPause, which OnTick runs down.
 */
using Veyldrift.Contracts;

namespace Veyldrift.Enemies;

/// <summary>It heals by what it takes from a hero.</summary>
[Affix(EliteAffix.Vampiric)]
internal sealed class VampiricAffix : EliteAffixBehaviour
{
    private const float HealPerDamage = 2.5f;
    private const float LeastHeal = 0.04f;
    private const float SecondsBetweenFx = 0.2f;

    private Countdown m_FxPause;

    public override string NameKey => "ui.enemies.affix.vampiric";

    public override Color Color => new(0.95f, 0.12f, 0.22f);

    public override void OnDealtDamage(float dealt)
    {
        if (dealt <= 0f || !E.Health.IsAlive)
            return;

        // At least 4% of full health: with a maximum of 500, damage of 4 would heal 10 and is
        // raised to 20.
        E.Health.Heal(MathF.Max(dealt * HealPerDamage, LeastHeal * E.Health.Max));
        if (m_FxPause.IsRunning)
            return;

        m_FxPause.Start(SecondsBetweenFx);
        ShowDrain();
    }

    protected override void OnTick(float deltaTime) => m_FxPause.Tick(deltaTime);

    private void ShowDrain()
    {
        E.Flash(Color, 0.12f);
        E.Sfx("sfx.heal", 0.45f, 0.25f);
        Cue.Fx("fx.blood", E.Center, tint: Color);
        Cue.LightFlash(E.Center, Color, 1.2f, 2f, 0.2f);

        var wound = E.Senses.PlayerPos + new Vector2(0f, 0.5f);
        var way = E.Center - wound;
        // The line needs a sensed player, and enough distance to give it a direction.
        if (E.Senses.HasPlayer && way.Length > 0.3f)
            Cue.TelegraphLine(wound, way.Normalized, way.Length, 0.06f, 0.18f, Color.WithAlpha(0.7f));
    }
}
