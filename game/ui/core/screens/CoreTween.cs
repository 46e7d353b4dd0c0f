using static Veyldrift.Engine.Wait;

namespace Veyldrift.UI;

/// <summary>Easing, and routines for the caller to run. They go by real time, so that the interface moves on in a pause.</summary>
public static class CoreTween
{
    // Swings a tenth beyond the end.
    private const float Overshoot = 1.70158f;

    /// <param name="t">Cut to 0..1.</param>
    public static float Evaluate(CoreEase ease, float t) => t <= 0f ? 0f : t >= 1f ? 1f : ease switch
    {
        CoreEase.OutQuad   => 1f - (1f - t) * (1f - t),
        CoreEase.OutCubic  => 1f - Evaluate(CoreEase.InCubic, 1f - t),
        CoreEase.InCubic   => t * t * t,
        CoreEase.InOutSine => (1f - float.CosPi(t)) / 2f,
        CoreEase.OutBack   => 1f - Evaluate(CoreEase.InBack, 1f - t),
        CoreEase.InBack    => t * t * ((Overshoot + 1f) * t - Overshoot),
        _                  => t,
    };

    /// <summary>Calls the step with the eased progress: at once with 0, then in every frame, and last with exactly 1.</summary>
    /// <param name="skip">Asked before each step; true goes straight to the last.</param>
    public static IEnumerator<Wait> Run(float duration, Action<float>? step, CoreEase ease = CoreEase.OutCubic, Func<bool>? skip = null)
    {
        if (step is null)
            yield break;

        for (float elapsed = 0f; elapsed < duration && skip?.Invoke() != true; elapsed += Clock.RealDeltaTime)
        {
            step(Evaluate(ease, elapsed / duration));
            yield return NextFrame;
        }

        step(1f);
    }

    /// <param name="skip">Asked at once and in every frame; true ends the wait.</param>
    public static IEnumerator<Wait> WaitOrSkip(float seconds, Func<bool>? skip)
    {
        double deadline = Clock.PreciseRealTime + seconds;
        while (Clock.PreciseRealTime < deadline && skip?.Invoke() != true)
            yield return NextFrame;
    }
}
