/*
 * Ties the boss's size to her health on every tick and leaves a poison pool at each landing, with
 * a ring of shots from phase 1 on. Entering phase 1 also spawns three adds around her.
 */
using Veyldrift.Combat;

namespace Veyldrift.Bosses;

/// <summary>The Sump Mother: she shrinks with every wound, splashes where she lands, and once falls apart.</summary>
[Flair("sump_mother")]
internal sealed class SumpMotherFlair : BossFlair
{
    private const float SmallestSize = 0.72f;

    /// <summary>
    /// Half health gives 0.86 of full size, and healing makes her grow again.
    /// </summary>
    public override void Tick(float deltaTime) => Boss.Figure.SetScaleMultiplier(Maths.Lerp(SmallestSize, 1f, HealthFraction));

    public override void OnLanded(Vector2 center, float radius)
    {
        // A landing radius of 1 gives the least pool, 0.8, while 2 gives 1.3.
        Pool(center, MathF.Max(0.8f, 0.65f * radius), seconds: 4.5f, raw: 0.3f, Element.Poison, Boss.AttackColor, "fx.poison");
        if (Boss.Phase >= 1)
        {
            var origin = center + new Vector2(0f, 0.2f);
            Boss.FireRing(origin, count: 8, speed: 4f, "proj.poison", Boss.AttackColor, raw: 0.8f, Boss.Rng.Range(0f, 45f));
        }
    }

    public override void OnPhaseEntered(int phase)
    {
        // Only phase 1 itself counts, so later phases bring no further split.
        if (phase != 1)
            return;

        Boss.Popup("ui.bosses.splits", Boss.AttackColor, 1.1f);
        Cue.Fx("fx.poison", Boss.Center, scale: 1.6f);
        Cue.Fx("fx.blood", Boss.Center, scale: 1.2f, tint: Boss.AttackColor);
        Boss.Sfx("sfx.poison", 1f);
        Boss.Figure.Punch(1.35f, 0.7f);
        SpawnAdds(3, Boss.Position, spread: 2f);
    }
}
