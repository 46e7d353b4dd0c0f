/*
 * Turns a kill into healing while the player lives, and turns whatever exceeds the missing health
 * into shield.
 */
namespace Veyldrift.Abilities;

/// <summary>Every kill feeds the berserker; what is not needed mends the shield.</summary>
[Effect("unique.gorefeast")]
internal sealed class Gorefeast : EffectBase
{
    private const float HealedShare = 0.03f;
    private const float Scratch = 0.01f;

    protected override void OnActivate() => OnKill(kill =>
    {
        if (Alive)
            Feed(kill.Position);
    });

    private void Feed(Vector2 from)
    {
        // With 200 maximum health and a stack scale of 1, food is 6; if 2 health is missing, 2 is
        // healed and 4 goes to the shield.
        float food = HealedShare * MaxHealth * StackScale;
        float missing = MaxHealth - PlayerHealth.Current;
        if (missing > Scratch)
            Heal(MathF.Min(food, missing));
        if (food > missing)
            PlayerHealth.RestoreShield(food - missing);

        // Only the visuals below are throttled; the healing above counts for kills in quick
        // succession too.
        if (!Throttle.Passes("gorefeast", 0.12f))
            return;

        LightningArc.Show(from, Center, Palette.Blood, life: 0.2f, width: 0.08f);
        Cue.Fx("fx.blood", from, scale: 0.9f, tint: Palette.Blood);
    }
}
