/*
 * Starts circle and line warnings and counts both against one cap. Circle and Line work alike:
 * they refuse unusable numbers with null, end the oldest of their own shape if the cap is reached,
 * then take an instance and start it with Play. The returned scene object is the handle to the
 * running warning.
 */
using Veyldrift.Contracts;

namespace Veyldrift.FX;

/// <summary>The warnings on the floor. Beyond the cap, the oldest of the wanted shape makes room for the new one.</summary>
internal sealed class TelegraphSystem(SceneObject root)
{
    public const int MostLive = 48;

    private readonly OneShots<TelegraphCircleFx> m_Circles = new(root, "TelegraphCircle", capacity: 16);
    private readonly OneShots<TelegraphLineFx> m_Lines = new(root, "TelegraphLine", capacity: 16);

    /// <summary>Oldest first.</summary>
    public ReadOnlySpan<TelegraphCircleFx> Circles => m_Circles.Live;

    /// <summary>
    /// Both shapes count together, so 30 circles and 18 lines already fill the cap of 48.
    /// </summary>
    private bool IsFull => m_Circles.Live.Length + m_Lines.Live.Length >= MostLive;

    public SceneObject? Circle(Vector2 center, float radius, float seconds, Color color, IPaced? attacker, bool follows)
    {
        // The test is negated so that NaN is refused too: a comparison with NaN is false, and
        // radius <= 0 would let it through.
        if (!(radius > 0f && seconds > 0f) || float.IsNaN(center.X))
            return null;

        // Room is made before Take, so the new warning cannot be the one that is ended.
        if (IsFull)
            m_Circles.EndOldest();
        var warning = m_Circles.Take();
        warning.Play(center, radius, seconds, color, attacker, follows);
        return warning.SceneObject;
    }

    public SceneObject? Line(
        Vector2 from, Vector2 direction, float length, float width, float seconds, Color color, IPaced? attacker, bool follows)
    {
        if (!(length > 0f && seconds > 0f) || float.IsNaN(from.X))
            return null;

        if (IsFull)
            m_Lines.EndOldest();
        var warning = m_Lines.Take();
        warning.Play(from, direction, length, width, seconds, color, attacker, follows);
        return warning.SceneObject;
    }

    public void Prewarm(int circles, int lines)
    {
        m_Circles.Prewarm(circles);
        m_Lines.Prewarm(lines);
    }

    public void ClearAll()
    {
        m_Circles.EndAll();
        m_Lines.EndAll();
    }
}
