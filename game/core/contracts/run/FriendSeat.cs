namespace Veyldrift.Contracts;

/// <summary>What a friend has in a run, whether that friend plays along just now or not. The names of the fields are keys of the saved run.</summary>
public sealed class FriendSeat
{
    /// <summary>Stands for the host's own device, at which the friend takes up a second pad.</summary>
    public const string ThisDevice = "";

    /// <summary>The device of an online guest, or <see cref="ThisDevice"/>.</summary>
    public string Device = ThisDevice;

    public RunState Run = new();

    /// <summary>The gold that has left the seat with its owner, whose own profile was paid it.</summary>
    public int GoldTaken;

    /// <summary>How long the friend has played along.</summary>
    public float Seconds;

    /// <summary>All gold that the seat has brought and not spent.</summary>
    public int GoldEarned => (int)Math.Min(int.MaxValue, (long)Math.Max(0, Run.Gold) + GoldTaken);

    /// <summary>Whoever drops out takes half of the gold along. Doing so again takes only what has been earned since.</summary>
    public void TakeGoldAlong()
    {
        int taken = Math.Clamp((GoldEarned / 2) - GoldTaken, 0, Math.Max(0, Run.Gold));
        Run.Gold -= taken;
        GoldTaken += taken;
    }
}
