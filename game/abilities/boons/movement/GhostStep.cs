/*
 * Looks around the hero on every tick of a dash and removes enemy shots within reach, so those met
 * halfway vanish too.
 */
using Veyldrift.CombatSystems;

namespace Veyldrift.Abilities;

/// <summary>Enemy shots fade away before a hero who dashes.</summary>
[Effect("boon.ghost_step")]
internal sealed class GhostStep : EffectBase
{
    private const float Reach = 1.1f;

    protected override void OnActivate() => EnableTick();

    protected override void OnTick(float deltaTime)
    {
        if (!Alive || !Player.IsDashing)
            return;

        using var shots = Shots.EnemyProjectilesIn(Center, Reach);
        foreach (var shot in shots.Items)
        {
            // The sparkle takes the shot's position, so it comes before the shot is despawned.
            Cue.Fx("fx.sparkle", shot.Transform.Position, scale: 0.7f, tint: Palette.Shadow);
            shot.Despawn();
        }
        // One sound for the whole tick, however many shots went.
        if (shots.Items.Count > 0)
            CombatAudio.Play("sfx.deflect", Center, volume: 0.45f, minInterval: 0.15f);
    }
}
