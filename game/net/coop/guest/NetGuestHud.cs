namespace Veyldrift.Net;

/// <summary>What the guest sees over the host's world beside the usual display: the boss, that the hero is down, and that the host pauses.</summary>
public sealed class NetGuestHud : Component
{
    private string? m_HostName;

    public static NetGuestHud Create(SceneObject parent)
    {
        var holder = new SceneObject("[NetGuestHud]", parent);
        return holder.Add<NetGuestHud>();
    }

    /// <summary>The name that the notice of a pause tells.</summary>
    public void SetHost(string? hostName) => m_HostName = hostName;

    public void SetHostPaused(bool paused) { }

    public void Apply(in GuestHud hud) { }
}
