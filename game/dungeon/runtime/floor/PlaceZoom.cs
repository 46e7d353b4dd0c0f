using Veyldrift.Contracts;

namespace Veyldrift.Dungeon;

/// <summary>Brings the camera as close as a place wants it, once that has been wanted for a while: a step over a threshold must not sway the view.</summary>
internal sealed class PlaceZoom
{
    private float m_Pending = 1f;
    private float m_PendingFor;
    private bool m_Snaps = true;

    /// <summary>What the camera was told last.</summary>
    public float Current { get; private set; } = 1f;

    /// <summary>The next zoom is applied at once.</summary>
    public void Snap()
    {
        m_PendingFor = 0f;
        m_Snaps = true;
    }

    /// <param name="wanted">The zoom that the place wants; at 0 the present one stays.</param>
    public void Follow(float wanted, bool fight)
    {
        if (wanted <= 0f)
            wanted = Current;
        if (m_Snaps)
        {
            m_Snaps = false;
            Apply(wanted, seconds: 0f);
            return;
        }

        if (!Maths.NearlyEqual(wanted, m_Pending))
        {
            m_Pending = wanted;
            m_PendingFor = 0f;
        }

        if (Maths.NearlyEqual(wanted, Current))
            return;

        m_PendingFor += Clock.RealDeltaTime;
        if (m_PendingFor >= (wanted < Current ? DungeonService.DwellOut : DungeonService.DwellIn))
            Apply(wanted, fight ? DungeonService.EaseFight : DungeonService.EaseCalm);
    }

    public void Apply(float zoom, float seconds)
    {
        Current = m_Pending = zoom;
        m_PendingFor = 0f;
        DRefs.Try((zoom, seconds), static it => DRefs.Camera?.SetPlaceZoom(it.zoom, it.seconds), "camera.place_zoom");
    }
}
