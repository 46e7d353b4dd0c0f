using Veyldrift.Contracts;
using Veyldrift.Localization;

namespace Veyldrift.Bosses;

// Its own time, and how it announces what it does.
internal sealed partial class BossController
{
    private const float SlowestFlight = 0.2f;

    // This time runs slower for a chilled boss, and stands still for a frozen one.
    private readonly Timeline m_OwnTime = new();

    // This is real time, which stands still only in a pause.
    private readonly Timeline m_ShowTime = new();

    /// <summary>How fast its own time runs: slower while chilled, and not at all while frozen or stunned.</summary>
    public float ActionSpeed =>
        Status.OrNone() is not { } status ? 1f : status.IsDisabled ? 0f : Maths.Clamp(status.SpeedMultiplier, 0.25f, 1.5f);

    /// <summary>Even a frozen boss comes down, or it would hang in the air.</summary>
    public float FlightPace => MathF.Max(SlowestFlight, ActionSpeed);

    int IPaced.BrokenOff => Brain.BrokenOff;

    float IPaced.Pace => IsAirborne ? FlightPace : State == BossState.Dead ? 1f : ActionSpeed;

    private static Wait NextFrame => default;

    /// <summary>Seconds of the boss's own time: a slowed boss waits longer, and a frozen one until it can act again.</summary>
    public Wait Wait(float seconds) => Engine.Wait.Seconds(seconds, m_OwnTime);

    /// <summary>Like <see cref="Wait(float)"/>, while the floor shows where the attack will land at the end.</summary>
    public Wait Announce(float seconds, params ReadOnlySpan<FloorMark> marks)
    {
        foreach (var mark in marks)
            mark.Show(this, seconds);
        return Wait(seconds);
    }

    /// <summary>The body gathers itself for an attack, which the marks on the floor announce.</summary>
    public Wait Windup(float seconds, bool sound, params ReadOnlySpan<FloorMark> marks)
    {
        foreach (var mark in marks)
            mark.Show(this, seconds);
        return Engine.Wait.For(Steps());

        IEnumerator<Wait> Steps()
        {
            Figure.SetAnim(BossAnim.Lift);
            if (seconds <= 0f)
                yield break;

            if (sound)
                Sfx("sfx.telegraph", 0.7f);
            Cue.Flash(Renderer, Danger.Of(AttackColor), MathF.Min(0.15f, seconds));
            Figure.Punch(1.12f, 0.88f);
            Figure.SetLightBoost(0.8f, AttackColor);
            yield return Wait(seconds);
            Figure.SetLightBoost(0f);
        }
    }

    /// <summary>Heard at its centre.</summary>
    public void Sfx(string? key, float volume) => Cue.Sfx(key, Center, volume);

    /// <summary>A word over its head.</summary>
    public void Popup(string locKey, Color color, float scale) =>
        Cue.TextPopup(Center + new Vector2(0f, CenterHeight + 0.3f), Loc.T(locKey), color, scale);

    /// <summary>Real seconds outside a pause.</summary>
    private Wait WaitRealtime(float seconds) => Engine.Wait.Seconds(seconds, m_ShowTime);

    private void TickTime(float deltaTime)
    {
        m_OwnTime.Advance(ActionSpeed * deltaTime);
        if (!BossSvc.IsPaused)
            m_ShowTime.Advance(Clock.RealDeltaTime);
    }
}
