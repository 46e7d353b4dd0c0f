/*
 * Carries mirror messages from a capture of the scene to a MirrorView in the same process. On each
 * late tick the capture sends through this sink, which queues copies in m_Sent with a time of
 * arrival. On each tick the messages that are due go to View in order of that time. Lay wires it
 * all up, and the caller then sets InterestAt.
 */
using Veyldrift.Net;
using Veyldrift.Net.Mirror;

namespace Veyldrift.Gallery;

/// <summary>Both halves of the scene mirror in one game, with a made-up network between them. The guest's copy stands beside the original.</summary>
internal sealed class MirrorLine : Component, IMirrorSink
{
    private static readonly Vector2 s_InterestSize = new(40f, 26f);

    private readonly MirrorCapture m_Capture = new(1, 2);
    /// <summary>
    /// The fixed seed repeats the same draws for jitter and loss in each run.
    /// </summary>
    private readonly Random m_Random = new(1);
    private readonly List<(double Time, byte[] Data, bool IsReliable)> m_Sent = [];
    private double m_LastReliable;
    private double m_Latency;
    private double m_Jitter;
    private double m_Loss;

    public static Vector2 FromHostToGuest { get; } = new(0f, -500f);

    public MirrorView View { get; private set; } = null!;

    /// <summary>Of the host's world.</summary>
    public Func<Vector2> InterestAt { get; set; } = static () => default;

    /// <summary>Takes --latency and --jitter in milliseconds and --loss in percent.</summary>
    public static MirrorLine Lay(SceneOptions options)
    {
        var line = new SceneObject("Line").Add<MirrorLine>();
        line.m_Latency = options.Number("latency", 30.0) / 1000;
        line.m_Jitter = options.Number("jitter", 0.0) / 1000;
        line.m_Loss = options.Number("loss", 0.0) / 100;
        line.View = new SceneObject("[Mirror]", line.SceneObject).Add<MirrorView>();
        line.View.Offset = FromHostToGuest;
        // Leaves out the view too, which is a child of the line; otherwise the capture would
        // mirror its own copy.
        line.m_Capture.Exclude = line.SceneObject;
        NetHooks.Active = true;
        NetHooks.Noticed = line.m_Capture.Notice;
        return line;
    }

    public void SendReliable(byte[] buffer, int length)
    {
        // Keeps reliable messages in order: if one is due at 48 ms and the next draws 42 ms, the
        // next also waits until 48. OrderBy is stable, so equal times keep the order of sending.
        m_LastReliable = Math.Max(m_LastReliable, Arrival());
        m_Sent.Add((m_LastReliable, buffer[..length], true));
    }

    public void SendUnreliable(byte[] buffer, int length)
    {
        // A loss of 0 lets everything through and 1 drops everything.
        if (m_Random.NextDouble() >= m_Loss)
            m_Sent.Add((Arrival(), buffer[..length], false));
    }

    protected override void OnTick(float deltaTime)
    {
        foreach (var (_, data, isReliable) in m_Sent.Where(static sent => sent.Time <= Clock.PreciseRealTime).OrderBy(static sent => sent.Time))
        {
            if (isReliable)
                View.ApplyReliable(data, 0, data.Length);
            else
                View.ApplyState(data, 0, data.Length);
        }

        m_Sent.RemoveAll(static sent => sent.Time <= Clock.PreciseRealTime);
    }

    protected override void OnLateTick(float deltaTime)
    {
        m_Capture.Interest = new Rect(InterestAt() - s_InterestSize / 2f, s_InterestSize);
        m_Capture.Update(Clock.PreciseRealTime, this);
    }

    protected override void OnDestroyed() => m_Capture.Dispose();

    private double Arrival() => Clock.PreciseRealTime + m_Latency + m_Random.NextDouble() * m_Jitter;
}
