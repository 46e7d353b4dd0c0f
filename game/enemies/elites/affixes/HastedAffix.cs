/*
 * Gives the elite 1.4 times its speed in moving and attacking from the start, and drops fading
 * copies of it while it moves in view.
 */
using Veyldrift.Contracts;

namespace Veyldrift.Enemies;

/// <summary>It runs and strikes faster, and leaves afterimages.</summary>
[Affix(EliteAffix.Hasted)]
internal sealed class HastedAffix : EliteAffixBehaviour
{
    private const float Haste = 1.4f;
    private const float GhostSeconds = 0.22f;

    private Interval m_NextGhost = new(0.07f);

    public override string NameKey => "ui.enemies.affix.hasted";

    public override Color Color => new(1f, 0.92f, 0.35f);

    protected override void OnBegin() => E.SetAffixModifiers(Haste, Haste);

    protected override void OnTick(float deltaTime)
    {
        // The interval comes last, so it stands still while the elite is hidden or at rest.
        if (IsVisible && E.Motor.IsMoving && m_NextGhost.Tick(deltaTime))
            E.Ghost(Color.WithAlpha(0.35f), GhostSeconds);
    }
}
