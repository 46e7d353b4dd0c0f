/*
 * A dash starts a countdown and sets a speed buff, and the tick takes the buff away when the time
 * is up or the hero dies. Until then it scatters dust at the hero's feet.
 */
using Veyldrift.Stats;

namespace Veyldrift.Abilities;

/// <summary>A dash leaves the wind at the hero's back.</summary>
[Effect("boon.tailwind", Predicted = true)]
internal sealed class Tailwind : EffectBase
{
    /// <summary>The colour of all that the wind does for a hero.</summary>
    public static readonly Color Wind = new(0.78f, 0.95f, 1f);

    private const float SpeedPerStack = 0.3f;
    private const float Seconds = 1.5f;

    private Countdown m_Wind;
    private Interval m_Dust = new(0.12f);

    protected override void OnActivate()
    {
        OnOwnDash(_ =>
        {
            if (!Alive)
                return;

            // A new dash during the wind starts the time afresh and sets the buff again; two
            // stacks give 60 percent more speed.
            m_Wind.Start(Seconds);
            SetBuff(StatMod.Pct(StatType.MoveSpeed, SpeedPerStack * Stacks));
            Cue.Fx("fx.dust", Player.Position, scale: 0.9f, tint: Wind);
        });
        EnableTick();
    }

    protected override void OnTick(float deltaTime)
    {
        if (!m_Wind.IsRunning)
            return;

        // The countdown ticks first, so it advances on each running tick. Stopping it makes later
        // ticks return early, so the buff is cleared once.
        if (m_Wind.Tick(deltaTime) || !Alive)
        {
            m_Wind.Stop();
            ClearBuff();
        }
        else if (m_Dust.Tick(deltaTime))
        {
            Cue.Fx("fx.dust", Player.Position + 0.15f * SharedRandom.InsideUnitDisc, scale: 0.55f, tint: Wind.WithAlpha(0.75f));
        }
    }
}
