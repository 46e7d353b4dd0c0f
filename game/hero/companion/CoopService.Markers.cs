using Veyldrift.Contracts;

namespace Veyldrift.Player;

public sealed partial class CoopService
{
    private CoopMarkers? m_Markers;

    // As the online guest reads it; empty without one.
    private string m_OwnName = "";

    /// <summary>Adds what belongs to the second hero's own body, which the online guest draws itself.</summary>
    public static void FriendMarkers(List<SceneObject> results)
    {
        if (s_Instance.OrNone() is not { m_Markers: { } markers } || Friend.OrNone() is not { } friend)
            return;

        results.Add(markers.FriendRing);
        results.Add(friend.ShadowNode);
        results.Add(friend.AuraNode);
    }

    private void ShowMarkers()
    {
        if (!CinematicState.Playing && Host.OrNone() is { } host && m_Friend.OrNone() is { } friend)
            (m_Markers ??= new CoopMarkers(SceneObject)).Show(host, friend, m_OwnName, m_HostRevive, m_FriendRevive);
        else
            HideMarkers();
    }

    private void HideMarkers() => m_Markers?.Hide();
}
