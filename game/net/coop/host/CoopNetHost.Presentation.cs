namespace Veyldrift.Net;

// What the host shows and plays outside its scene, sent on to the guest.
public sealed partial class CoopNetHost
{
    private readonly Subscriptions m_Forwarded = new();

    /// <summary>The act's journey is on the screen, and the host's game waits for it.</summary>
    private bool m_Journeying;

    private void HookPresentation(bool on)
    {
        m_Journeying = false;
        m_Forwarded.Clear();
        NetHooks.Unhook();
        if (!on)
            return;

        NetHooks.Guest = this;
        NetHooks.Noticed = m_Capture.Notice;
        NetHooks.StillHere = TickLinks;
        HookProgress();
        NetHooks.Active = true;
    }

    void ICueSink.Take<T>(in T cue)
    {
        m_Journeying |= T.Kind == PresentationKind.Journey;
        if (T.Reaches(cue, InterestRect))
            Present(cue);
    }

    private void Present<T>(in T cue) where T : struct, ICue<T>
    {
        if (!m_Joined)
            return;

        cue.Write(BeginEvent(T.Kind));
        Send(T.MayGetLost(cue) ? NetChannel.Unreliable : NetChannel.Reliable);
    }

    /// <summary>
    /// Starts an event that the guest plays when the mirrored picture has come to this moment. <see cref="Send"/> then sends it.
    /// </summary>
    private NetWriter BeginEvent(PresentationKind kind)
    {
        var body = Begin(CoopMessage.PresentationEvent);
        body.VarUInt(Mirror.MirrorCapture.Stamp);
        body.Byte((byte)kind);
        return body;
    }
}
