namespace Veyldrift.Net.Mirror;

/// <summary>
/// The host's half of the scene mirror: finds all that the host draws, and tells the guest thirty times a second what has changed.
/// </summary>
public sealed partial class MirrorCapture(byte reliableMessage, byte stateMessage) : IDisposable
{
    /// <summary>The time that all of the session's messages carry; see <see cref="MirrorHeader"/>.</summary>
    public static uint Stamp => MirrorHeader.StampOf(Clock.PreciseRealTime);

    /// <summary>What the guest may see of the world; without a width, all of it.</summary>
    public Rect Interest { get; set; }

    /// <summary>Neither this object nor what lies below it is shown to the guest.</summary>
    public SceneObject? Exclude { get; set; }

    /// <summary>The hero that the guest plays, as it stands on the host.</summary>
    public SceneObject? MateShooter { get; set; }

    /// <summary>The guest draws the shots of its own hero itself.</summary>
    public bool HideMateShots { get; set; }

    public long BytesReliable { get; set; }

    public long BytesUnreliable { get; set; }

    private byte ReliableMessage { get; } = reliableMessage;

    private byte StateMessage { get; } = stateMessage;

    /// <summary>To be called once a frame, after everything has moved.</summary>
    /// <param name="now">Real time in seconds.</param>
    public void Update(double now, IMirrorSink sink) { }

    /// <summary>Begins anew: the guest clears its scene and is told all of it again.</summary>
    public void Reset(IMirrorSink sink) { }

    /// <summary>For a new guest, who has received no picture and no material yet.</summary>
    public void ForgetAssets() { }

    /// <summary>Has a new object looked at in the next update instead of the next search of the whole scene.</summary>
    public void Notice(SceneObject? made) { }

    /// <summary>0 while the guest has no node that draws the object.</summary>
    public int NodeIdOf(SceneObject? root) => NodeIdOf(root, out _);

    /// <param name="drawn">What the guest sees move.</param>
    public int NodeIdOf(SceneObject? root, out Transform? drawn)
    {
        drawn = null;
        return 0;
    }

    public void Dispose() { }
}
