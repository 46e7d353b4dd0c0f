/*
 * Plays the cues of a guard break in one call: text, effects, light, shake, hit stop, vibration,
 * sparks and sounds. It keeps no state; size scales several of the visuals, and miniBoss
 * strengthens the text, shake and hit stop and adds one more sound.
 */
using Veyldrift.CombatSystems;
using Veyldrift.Localization;

namespace Veyldrift.Enemies;

/// <summary>What is seen, heard and felt when a guard breaks.</summary>
public static class GuardCues
{
    private static readonly Color s_TextColor = new(1f, 0.62f, 0.2f);
    private static readonly Color s_Amber = new(1f, 0.75f, 0.3f);
    private static readonly Color s_White = new(1f, 0.97f, 0.9f);

    public static void PlayBreak(Vector2 center, Vector2 textPosition, float size, bool miniBoss)
    {
        // Bounds what is derived from it below: a size of 4 counts as 2.5, so the pop grows to 1.5
        // * 2.5 = 3.75.
        size = Maths.Clamp(size, 0.7f, 2.5f);
        Cue.TextPopup(textPosition, Loc.T("combat.guard.broken"), s_TextColor, miniBoss ? 1.35f : 1.2f);
        Cue.Fx("fx.hit_crit", center, scale: 1.25f * size, tint: s_Amber);
        // The offset grows with the size, so the dust stays low on large bodies.
        Cue.Fx("fx.dust", center - new Vector2(0f, 0.2f * size), scale: 1.1f * size);
        Cue.LightFlash(center, s_Amber, 1.8f, size + 2.5f, 0.25f);
        Cue.Shake(miniBoss ? 0.3f : 0.22f);
        Cue.HitStop(miniBoss ? 0.06f : 0.045f);
        Cue.Vibrate(0.35f, 0.08f);

        CombatFx.Sparks(center, s_Amber, count: 10, speed: 3.6f, duration: 0.4f);
        CombatFx.Sparks(center + new Vector2(0f, 0.15f), s_White, count: 6, speed: 2.6f, duration: 0.3f);
        CombatFx.Pop(center, s_Amber, fromSize: 0.3f * size, toSize: 1.5f * size, duration: 0.18f);

        Cue.Sfx("sfx.wall_break", center, 0.9f, 0.05f);
        Cue.Sfx("sfx.hit_crit", center, 0.85f, 0.06f);
        Cue.Sfx("sfx.hit_armor", center, 0.7f, 0.1f);
        if (miniBoss)
            Cue.Sfx("sfx.boss_slam", center, 0.45f, 0.05f);
    }
}
