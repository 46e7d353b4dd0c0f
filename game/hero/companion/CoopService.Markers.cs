/*
 * Each late tick hands both heroes and their revive progress to the markers, or hides them while a
 * cinematic plays or either hero is missing.
 */
using Veyldrift.Contracts;

namespace Veyldrift.Player;

public sealed partial class CoopService
{
    private CoopMarkers? m_Markers;

    // As the online guest reads it; empty without one.
    private string m_OwnName = "";

    private void ShowMarkers()
    {
        if (!CinematicState.Playing && Host.OrNone() is { } host && m_Friend.OrNone() is { } friend)
            (m_Markers ??= new CoopMarkers(SceneObject)).Show(host, friend, m_OwnName, m_HostRevive, m_FriendRevive);
        else
            HideMarkers();
    }

    /// <summary>
    /// Leave calls this too, even before ShowMarkers has first created the markers; then it does
    /// nothing.
    /// </summary>
    private void HideMarkers() => m_Markers?.Hide();
}
