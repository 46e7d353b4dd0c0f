namespace Veyldrift.Net;

/// <summary>Fetches what has arrived before anything else in the frame runs.</summary>
[TickOrder(Tick = -1200)]
public sealed class NetEarlyPump : Component
{
    public Action? Pump { get; set; }

    protected override void OnTick(float deltaTime)
    {
        try
        {
            Pump?.Invoke();
        }
        catch (Exception exception)
        {
            Log.Exception(exception);
        }
    }
}
