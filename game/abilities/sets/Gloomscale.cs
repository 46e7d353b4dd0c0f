/*
 * Grants move speed and critical chance for a short time after a dodge or a dash. Both lead to
 * Darken, which sets the buff and starts m_Shade; OnTick runs it down, leaves afterimages and
 * clears the buff at the end or on death. Dashes must pass a gate first, dodges need not.
 */
using Veyldrift.Player;
using Veyldrift.Stats;

namespace Veyldrift.Abilities;

/// <summary>A hit that misses the stalker, or a dash, makes the next moments swift and deadly.</summary>
[Effect("set.gloomscale.4")]
internal sealed class Gloomscale : EffectBase
{
    private const float SecondsBetweenDashes = 3f;
    private const float Seconds = 2.5f;
    private const float MoveSpeed = 0.3f;
    private const float CritChance = 0.2f;

    private Gate m_DashGate;
    private Countdown m_Shade;

    protected override void OnActivate()
    {
        OnOwnDodge(Darken);
        OnOwnDash(_ =>
        {
            if (m_DashGate.TryUse(SecondsBetweenDashes))
                Darken();
        });
        EnableTick();
    }

    protected override void OnTick(float deltaTime)
    {
        if (!m_Shade.IsRunning)
            return;

        if (m_Shade.Tick(deltaTime) || !Alive)
        {
            // On death the countdown is still running; left so, it would make Darken skip the buff
            // next time.
            m_Shade.Stop();
            ClearBuff();
        }
        else if (Throttle.Passes("gloomscale_trail", 0.12f))
        {
            LeaveShade(alpha: 0.3f, life: 0.2f);
        }
    }

    private void Darken()
    {
        if (!Alive)
            return;

        // While the shade runs, another dodge or dash only starts the time again.
        if (!m_Shade.IsRunning)
        {
            SetBuff(StatBonus.Of(StatType.MoveSpeed, MoveSpeed * StackScale), StatMod.Flat(StatType.CritChance, CritChance * StackScale));
            LeaveShade(alpha: 0.5f, life: 0.3f);
            Cue.Fx("fx.sparkle", Center, scale: 0.8f, tint: Palette.Shadow);
        }
        m_Shade.Start(Seconds);
    }

    private void LeaveShade(float alpha, float life) => AfterimagePool.Spawn(Player.BodyRenderer, Palette.Shadow.WithAlpha(alpha), life);
}
