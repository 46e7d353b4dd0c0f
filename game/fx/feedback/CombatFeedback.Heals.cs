/*
 * Answers a heal with a floating number at once and, less often, with light. OnHealed runs when a
 * HealedEvent arrives after Enable; its effect waits in the pending list for Flush, while the
 * flashes go out directly.
 */
using Veyldrift.Combat;
using static Veyldrift.FX.ExplicitFxLog;

namespace Veyldrift.FX;

internal sealed partial class CombatFeedback
{
    private const float SecondsBetweenHeals = 0.35f;
    private const float LargeHealShare = 0.05f;
    private const int MostHealed = 128;

    private static readonly Color s_HealFlash = new(0.45f, 1f, 0.5f, 0.6f);

    private readonly Dictionary<Health, double> m_LastHeals = new(32);

    private void OnHealed(HealedEvent heal)
    {
        var (target, amount) = heal;
        // Written as a negation so that NaN is turned away too.
        if (!target.Exists() || !(amount > 0f))
            return;

        var figure = m_Bodies.Resolve(target);
        if (!figure.IsHero && !figure.IsVisible)
            return;

        fx.Text.Number(FloatingKind.Heal, figure.Top, amount, key: target);
        if (!IsDue(target))
            return;

        Queue(new FxRequest("fx.heal", figure.Center, Follow: target.Transform), Group.Heal);
        // A target with a Max of 200 flashes from a heal of 10 upwards.
        if (amount < LargeHealShare * target.Max)
            return;

        Flash(figure, s_HealFlash, 0.12f);
        fx.Flashes.Flash(figure.Center, FeelTable.HealNumber, 1f, 2f, 0.3f);
    }

    /// <summary>A stream of small heals shows its light only now and then.</summary>
    private bool IsDue(Health target)
    {
        if (m_LastHeals.TryGetValue(target, out double last) && Clock.PreciseRealTime - last < SecondsBetweenHeals)
            return false;

        // Targets are not removed one by one; emptying the whole table bounds it, and costs no
        // more than a light shown early.
        if (m_LastHeals.Count > MostHealed)
            m_LastHeals.Clear();
        m_LastHeals[target] = Clock.PreciseRealTime;
        return true;
    }
}
