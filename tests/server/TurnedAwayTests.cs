/*
 * Checks the growing wait of an address that was turned away, on a clock that moves only when
 * told.
 */
using System.Net;

namespace Veyldrift.Server.Tests;

public sealed class TurnedAwayTests
{
    [Fact]
    public void EachTimeTheWaitIsTwiceAsLongUntilTheHostLetsOneIn()
    {
        var time = new MovableTime(standsStill: true);
        var turnedAway = new TurnedAway();
        foreach (int seconds in new[] { 1, 2, 4 })
        {
            turnedAway.Add(IPAddress.Loopback, time);
            // For a wait of 2 seconds this looks at 1.9, when it still holds, and at 2.1, when it
            // is over. Another address is never held up.
            time.Advance(seconds - 0.1);
            Assert.True(turnedAway.MustWait(IPAddress.Loopback, time));
            Assert.False(turnedAway.MustWait(IPAddress.Any, time));
            time.Advance(0.2);
            Assert.False(turnedAway.MustWait(IPAddress.Loopback, time));
        }

        turnedAway.Add(IPAddress.Loopback, time);
        turnedAway.Forgive(IPAddress.Loopback);
        Assert.False(turnedAway.MustWait(IPAddress.Loopback, time));
    }
}
