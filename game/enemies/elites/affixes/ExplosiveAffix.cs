/*
 * Sets a delayed blast where the elite dies, with a sound and a light at once as warning.
 */
using Veyldrift.Contracts;

namespace Veyldrift.Enemies;

/// <summary>Where it falls, it bursts a moment later.</summary>
[Affix(EliteAffix.Explosive)]
internal sealed class ExplosiveAffix : EliteAffixBehaviour
{
    private const float Radius = 2.3f;
    private const float DelaySeconds = 0.8f;
    private const float DamageMul = 2f;

    public override string NameKey => "ui.enemies.affix.explosive";

    public override Color Color => new(1f, 0.5f, 0.12f);

    public override void OnDeath()
    {
        E.DelayedBlast(E.Pos, Radius, DelaySeconds, DamageMul, Color.WithAlpha(0.85f), "fx.explosion");
        E.Sfx("sfx.telegraph", 1f, 0.05f);
        // Shares the blast's radius and delay, so changing either constant moves the light along
        // with it.
        Cue.LightFlash(E.Pos, Color, 1.5f, 1.6f * Radius, DelaySeconds);
    }
}
