/*
 * Looks for the nearest enemy in range on a timer and casts chain lightning from just above it.
 * The one interval serves two rhythms: it comes due every half second while there is nobody to
 * strike, and a bolt pushes it back by the longer wait.
 */
using Veyldrift.Combat;

namespace Veyldrift.Abilities;

/// <summary>Every few seconds lightning falls on the nearest enemy of the witch, and leaps on.</summary>
[Effect("unique.stormcallers_eye")]
internal sealed class StormcallersEye : EffectBase
{
    private const float SecondsToFirstBolt = 2f;
    private const float SecondsBetweenBolts = 5f;
    private const float SecondsBetweenLooks = 0.5f;
    private const float Range = 8f;
    private const float SkyHeight = 7f;
    private const float DamageFactor = 1.5f;

    private static readonly Vector2 s_OverTarget = new(0f, 0.5f);

    private Interval m_Bolt = new(SecondsBetweenLooks, SecondsToFirstBolt);

    protected override void OnActivate() => EnableTick();

    protected override void OnTick(float deltaTime)
    {
        // Tick stands first so that the timer runs on even while the player is dead. A look that
        // finds nobody leaves the short interval in place.
        if (!m_Bolt.Tick(deltaTime) || !Alive || Targets.Nearest(Center, Range).OrNone() is not { } target)
            return;

        // A haste scale of 1.25 gives 4 seconds.
        m_Bolt.DueIn(SecondsBetweenBolts / HasteScale);
        var at = Targets.Point(target);
        var sky = at + new Vector2(SharedRandom.Range(-0.6f, 0.6f), SkyHeight);
        LightningArc.Show(sky, at, Palette.Lightning, life: 0.25f, width: 0.22f);
        Cue.ScreenFlash(Palette.Lightning.WithAlpha(0.1f), seconds: 0.05f);
        ChainLightning.Cast(Player, at + s_OverTarget, target, new(DamageFactor * WeaponDamage * StackScale, Targets: 3)
        {
            Falloff = 0.85f,
            Status = new StatusSpec(StatusType.Shock, 0.6f, 3f, 3f),
            Proc = true,
        });
    }
}
