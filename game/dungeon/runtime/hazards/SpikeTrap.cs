/*
 * Turns the place in a 3.2-second cycle into one of four pictures and into whether the spikes can
 * hurt. The base class works out the seconds from the game's clock and calls Advance, which
 * reports the state through Raise and swaps the sprite on every cell through Show. Strike takes
 * its damage from Hit, and only while Raise last said up.
 */
using Veyldrift.Combat;
using Veyldrift.Gfx;

namespace Veyldrift.Dungeon;

/// <summary>Spikes that show their tips before they shoot up.</summary>
internal sealed class SpikeTrap(HazardPatch patch) : Trap(patch, Period)
{
    // The moments of a cycle, in seconds.
    private const float Period = 3.2f;
    private const float WarnAt = 1.7f;
    private const float UpAt = 2.05f;
    private const float FullAt = 2.13f;
    private const float DownAt = 2.95f;

    private const float Damage = 9f;
    private const float HeardWithin = 8f;

    // At rest, with its tips showing, half out and fully out.
    private readonly Sprite[] m_Frames = Art.Anim("prop.floor_spikes")?.Frames is { Length: 4 } frames
        ? frames
        : [ProceduralArt.Vent, ProceduralArt.Vent, ProceduralArt.Thorns(0), ProceduralArt.Thorns(0)];

    private int m_Frame;

    protected override string Name => "Spikes";

    protected override Sprite AtRest => m_Frames[0];

    protected override DamageInfo Hit(SceneObject source) => DRefs.HazardHit(DRefs.HazardDamage(Damage), source, Element.Physical);

    protected override void Advance(float seconds, HazardField field)
    {
        // Frame 1 serves twice, as the warning from 1.7 to 2.05 s and as the sinking from 2.95 s
        // on, and hurts nobody either time.
        int frame = seconds switch
        {
            < WarnAt => 0,
            < UpAt   => 1,
            < FullAt => 2,
            < DownAt => 3,
            _        => 1,
        };
        if (Raise(frame >= 2) && field.IsHeroNear(Center, HeardWithin))
            Cue.Sfx("sfx.swing", Center, volume: 0.35f);

        if (frame == m_Frame)
            return;

        m_Frame = frame;
        Show(m_Frames[frame]);
    }
}
