/*
 * Checks that air effects driven by a clock that starts over show no jump, and that a guest's own
 * air holds a single share of the fog.
 */
using Veyldrift.Dungeon;

namespace Veyldrift.Tests;

public sealed class AirClockTests : GameTest
{
    [Fact]
    public void EverySpeedComesFullCircleWhenTheClockStartsOver()
    {
        // The clock wraps at 4096 seconds: 4100 becomes 4, and -1 becomes 4095.
        Assert.Equal(4f, AirClock.Wrapped(4100));
        Assert.Equal(4095f, AirClock.Wrapped(-1));
        // Scroll speeds snap to multiples of 1/4096: 0.035 * 4096 = 143.36 becomes 143, a whole
        // number of loops per wrap.
        Assert.Equal(-143f / 4096f, AirClock.Scroll(-0.035f));
        foreach (float speed in new[] { 0f, 0.13f, 3.2f })
        {
            float rounds = AirClock.Angular(speed) * AirClock.WrapSeconds / MathF.Tau;
            Assert.Equal(MathF.Round(rounds), rounds, 2);
            // Even a speed of 0 is raised to at least one full turn.
            Assert.True(rounds > 0.5f);
        }
    }

    [Fact]
    public void AGuestSeesItsOwnAirMoveAndHoldsOneShareOfTheFog()
    {
        RemoteAir.End();
        RemoteAir.Begin();
        RemoteAir.Begin();
        RemoteAir.Tick(new Vector2(1f, 2f), null);
        // The absent second hero is put at 100000, far from anything drawn.
        Assert.Equal(new Vector4(1f, 2f, 100000f, 100000f), Graphics.Globals.GetVector("_Heroes"));
        FogField.Burst(Vector2.Zero, 1f);
        Assert.Equal(1, FogField.Movers.Gusts.Length);

        // One End undoes both Begins, so the fog takes no more gusts.
        RemoteAir.End();
        FogField.Burst(Vector2.Zero, 1f);
        Assert.Equal(0, FogField.Movers.Gusts.Length);
    }
}
