/*
 * Captures the scene late in the frame, holds what the capture sends in m_Sent with a time of
 * arrival, and hands it to the view in a later tick once that time has come. Begin must be used
 * instead of adding the component alone, since it sets View and what the capture leaves out. The
 * random numbers have a fixed seed, so the same calls draw the same delays and losses.
 */
using Veyldrift.Net.Mirror;

namespace Veyldrift.Game.Tests;

/// <summary>Both halves of the scene mirror in one scene, with a network between them that is late, uneven and loses states.</summary>
internal sealed class MirrorTrip : Component, IMirrorSink
{
    /// <summary>From an original to its copy.</summary>
    public static readonly Vector2 Offset = new(1000f, 0f);

    private readonly Random m_Random = new(1);
    private readonly List<(double Time, byte[] Data, bool IsReliable)> m_Sent = [];
    private double m_LastReliable;

    public MirrorCapture Capture { get; } = new(1, 2);

    public MirrorView View { get; private set; } = null!;

    public double Latency { get; set; } = 0.03;

    public double Jitter { get; set; }

    public double Loss { get; set; }

    /// <summary>How much later reliable messages come, as on a line that has much to carry.</summary>
    public double Backlog { get; set; }

    /// <summary>All that the host has sent.</summary>
    public List<byte[]> Messages { get; } = [];

    public static MirrorTrip Begin()
    {
        var trip = new SceneObject("Trip").Add<MirrorTrip>();
        trip.View = new SceneObject("[Mirror]", trip.SceneObject).Add<MirrorView>();
        trip.View.Offset = Offset;
        // The view is a child of the trip, so this keeps the copies from being captured as
        // originals.
        trip.Capture.Exclude = trip.SceneObject;
        return trip;
    }

    public Transform? CopyOf(Component original) => CopyOf(original.Transform);

    public Transform? CopyOf(Transform original) => View.NodeTransform(Capture.NodeIdOf(original.SceneObject));

    public void SendReliable(byte[] buffer, int length)
    {
        // Reliable messages may not overtake each other. With a Jitter of 0.15 one could draw 0.10
        // and the next, a frame later, 0.01; the second then waits for the first's time, and the
        // stable sort in OnTick keeps equal times in order of sending.
        m_LastReliable = Math.Max(m_LastReliable, Arrival() + Backlog);
        Messages.Add(buffer[..length]);
        m_Sent.Add((m_LastReliable, buffer[..length], true));
    }

    public void SendUnreliable(byte[] buffer, int length)
    {
        Messages.Add(buffer[..length]);
        // NextDouble stays below 1, so a Loss of 1 drops every state and 0 drops none.
        if (m_Random.NextDouble() >= Loss)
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

    protected override void OnLateTick(float deltaTime) => Capture.Update(Clock.PreciseRealTime, this);

    protected override void OnDestroyed() => Capture.Dispose();

    private double Arrival() => Clock.PreciseRealTime + Latency + m_Random.NextDouble() * Jitter;
}
