/*
 * Lends the storm's darkness, stirred air and coloured veil to the view and takes them back.
 * FadeVeil moves m_Strength in even steps and hands ShowVeil the smoothed value. ClearUp resets
 * zoom, darkness and air but not the veil, which has to be brought to 0 separately.
 */
using Veyldrift.Contracts;
using Veyldrift.Net;

namespace Veyldrift.Dungeon;

// What the storm does to the view, the light and the air. All of it is lent, and comes back however the storm ends.
public sealed partial class BiomeEvents
{
    private const float FadeSeconds = 2f;

    private WeatherVeil? m_Veil;
    private float m_Strength;

    private void Darken(float share, float seconds) => (DRefs.Fx as IWeatherFx)?.SetWeatherDarkness(share, seconds);

    private void StirAir(bool isStormy)
    {
        // Does nothing for a storm without Air. A factor of 1 is the normal state, which is how
        // ClearUp gives the air back.
        if (m_Storm.Air is var (kind, rate, speed))
            (DRefs.Fx as IWeatherFx)?.SetWeatherBoost(kind, isStormy ? rate : 1f, isStormy ? speed : 1f);
    }

    private void ClearUp(float seconds)
    {
        DRefs.Camera?.SetZoomIn(this, on: false);
        Darken(0f, seconds);
        StirAir(isStormy: false);
    }

    private void FadeVeil(float strength, float step)
    {
        m_Strength = Maths.MoveTowards(m_Strength, strength, step);
        if (!m_Veil.Exists())
            m_Veil = WeatherVeil.Create(SceneObject);
        ShowVeil(Maths.SmoothStep(m_Strength));
    }

    private void ShowVeil(float strength)
    {
        // The painter and NetHooks hear of the strength even if there is no veil here, and 0 tells
        // the painter that the view is clear.
        m_Veil.OrNone()?.Set(m_Storm.Edge, m_Storm.Haze, strength, now: true);
        m_Floor.Painter.SetVeiled(strength > 0f);
        NetHooks.RaiseVeil(m_Storm.Edge, m_Storm.Haze, strength);
    }
}
