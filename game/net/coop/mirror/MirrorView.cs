namespace Veyldrift.Net.Mirror;

/// <summary>The host's world on the guest's screen, rebuilt from the mirror's messages and shown a little behind the host.</summary>
public sealed partial class MirrorView : Component
{
    private const int MostReports = 5;

    private readonly Dictionary<int, MirrorNode> m_Nodes = [];
    private readonly MirrorClock m_Clock = new();
    private readonly ReceivedAssets m_Assets;
    private int m_Reports;

    public MirrorView() => m_Assets = new ReceivedAssets(Report);

    /// <summary>Where the guest's own hero is, to which its effects are pinned; none while there is no hero.</summary>
    public Func<Vector2?>? GuestAnchor { get; set; }

    /// <summary>The way from a place in the host's world to where it is shown.</summary>
    public Vector2 Offset { get; set; }

    /// <summary>Leaves the ambient light to the guest.</summary>
    public bool SkipGlobalLight { get; set; }

    /// <summary>Shows nothing yet, and keeps what comes.</summary>
    public bool IsHeld { get; set; }

    public bool HasClock => m_Clock.HasStarted;

    /// <summary>The moment of the host's time that is being shown, in seconds.</summary>
    public double RenderTime => m_Clock.Shown;

    /// <summary>How far the shown moment is behind the host, in seconds.</summary>
    public float Delay => m_Clock.Delay;

    public int NodeCount => m_Nodes.Count;

    /// <summary>Queues one of the mirror's reliable messages, with its first byte. The view keeps the array.</summary>
    public void ApplyReliable(byte[] data, int offset, int length) => Enqueue(data, offset, length, isReliable: true);

    /// <summary>Queues one of the mirror's messages of states, with its first byte. The view keeps the array.</summary>
    public void ApplyState(byte[] data, int offset, int length) => Enqueue(data, offset, length, isReliable: false);

    /// <summary>Whether what the host did at that moment of its time may be shown.</summary>
    public bool IsDue(double hostTime) => !IsHeld && (!HasClock || hostTime <= RenderTime);

    /// <summary>The object that shows the host's node; none for an unknown one.</summary>
    public Transform? NodeTransform(int id) => m_Nodes.TryGetValue(id, out var node) && node.Object.Exists() ? node.Object.Transform : null;

    protected override void OnLateTick(float deltaTime)
    {
        m_Clock.Tick(Clock.RealDeltaTime, Clock.PreciseRealTime);
        if (IsHeld)
            return;

        m_MadeInFrame = 0;
        PlayDue();
        AdvanceGlides();
        FollowGuest();
    }

    protected override void OnDestroyed()
    {
        ClearNodes();
        m_Assets.Destroy();
    }

    /// <summary>The host sends on whatever is wrong with a message, so the log hears only of the first few.</summary>
    private void Report(string problem)
    {
        if (m_Reports++ < MostReports)
            Log.Warning($"[Mirror] {problem}");
    }
}
