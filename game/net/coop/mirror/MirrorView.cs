namespace Veyldrift.Net.Mirror;

/// <summary>The host's world on the guest's screen, rebuilt from the mirror's messages and shown a little behind the host.</summary>
public sealed partial class MirrorView : Component
{
    /// <summary>Where the guest's own hero is, to which its effects are pinned; none while there is no hero.</summary>
    public Func<Vector2?>? MateAnchor { get; set; }

    public bool HasClock { get; private set; }

    /// <summary>The moment of the host's time that is being shown, in seconds.</summary>
    public double RenderTime { get; private set; }

    /// <summary>How far the shown moment is behind the host, in seconds.</summary>
    public float Delay { get; private set; }

    public int NodeCount => 0;

    /// <summary>Queues one of the mirror's reliable messages, with its first byte. The view keeps the array.</summary>
    public void ApplyReliable(byte[] data, int offset, int length) { }

    /// <summary>Queues one of the mirror's messages of states, with its first byte. The view keeps the array.</summary>
    public void ApplyState(byte[] data, int offset, int length) { }

    /// <summary>Whether what the host did at that moment of its time may be shown.</summary>
    public bool IsDue(double hostTime) => !HasClock || hostTime <= RenderTime;

    /// <summary>The object that shows the host's node; none for an unknown one.</summary>
    public Transform? NodeTransform(int id) => null;
}
