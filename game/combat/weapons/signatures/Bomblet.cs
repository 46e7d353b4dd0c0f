/*
 * Goes off as one small blast, with a quieter sound and a slight shake.
 */
namespace Veyldrift.CombatSystems;

internal sealed class Bomblet : SignatureBlast
{
    protected override void GoOff()
    {
        Explode(radius: 0.95f, "fx.explosion_small");
        CombatAudio.Play("sfx.explosion_small", At, volume: 0.55f, minInterval: 0.04f);
        Cue.Shake(0.07f);
    }
}
