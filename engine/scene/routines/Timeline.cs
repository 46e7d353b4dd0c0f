namespace Veyldrift.Engine;

/// <summary>Time that runs at a pace of its own, as that of a slowed body, for routines to wait on.</summary>
public sealed class Timeline
{
    public double Seconds { get; private set; }

    public void Advance(float seconds) => Seconds += MathF.Max(0f, seconds);
}
