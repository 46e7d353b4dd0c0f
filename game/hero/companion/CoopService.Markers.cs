using Veyldrift.Contracts;

namespace Veyldrift.Player;

public sealed partial class CoopService
{
    private CoopMarkers? m_Markers;

    // As the online guest reads it; empty without one.
    private string m_OwnName = "";

    /// <summary>Adds what belongs to the second hero's own body, which the online guest draws itself.</summary>
    public static void MateMarkers(List<SceneObject> results)
    {
        if (s_Instance.OrNone() is not { m_Markers: { } markers } || Companion.OrNone() is not { } mate)
            return;

        results.Add(markers.MateRing);
        results.Add(mate.ShadowNode);
        results.Add(mate.AuraNode);
    }

    private void ShowMarkers()
    {
        if (!CinematicState.Playing && Host.OrNone() is { } host && m_Mate.OrNone() is { } mate)
            (m_Markers ??= new CoopMarkers(SceneObject)).Show(host, mate, m_OwnName, m_HostRevive, m_MateRevive);
        else
            HideMarkers();
    }

    private void HideMarkers() => m_Markers?.Hide();
}
