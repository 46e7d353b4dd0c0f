/*
 * Measures the handling of simulated input, the receiving of datagrams over loopback, and how well
 * a target frame rate is held. The three benchmarks share no state: each opens its own host or
 * sockets and reports through Measure.
 */
namespace Veyldrift.Bench;

/// <summary>What comes in from outside, and how evenly frames go out.</summary>
internal static class InputBenchmarks
{
    [Benchmark("input", "the input of one frame with 2 pads, 10 touches and 200 mouse events")]
    private static void Input()
    {
        using var host = new Host(new HostOptions { HasWindow = false });
        Gamepad[] pads = [SimulatedInput.PlugPad(), SimulatedInput.PlugPad()];
        for (int finger = 0; finger < 10; finger++)
            SimulatedInput.PutFinger(finger, Vector2.Zero);

        // Runs on through the rounds, so the direction differs from that of the round before.
        // Finger 0 stays at the origin, because its factor is 0.
        int frame = 0;
        Measure.Rounds("input", goalMs: 0.05, round: () =>
        {
            var way = Vector2.FromAngle(++frame);
            for (int i = 0; i < 200; i++)
                SimulatedInput.MoveMouse(way * i);
            for (int finger = 0; finger < 10; finger++)
                SimulatedInput.MoveFinger(finger, way * finger);
            foreach (var pad in pads)
            {
                SimulatedInput.SetStick(pad, PadStick.Left, way);
                SimulatedInput.Tap(pad, PadButton.South);
            }

            InputEvents.BeginFrame();
        });
    }

    [Benchmark("datagrams", "4,096 datagrams of 1,160 bytes received")]
    private static void Datagrams()
    {
        // The system grants no socket a buffer for all of them, so they wait at several.
        const int Total = 4096, PerSocket = 64;
        using var sender = Open();
        var receivers = Enumerable.Range(0, Total / PerSocket).Select(_ => Open()).ToList();
        var buffer = new byte[1160];
        int received = 0;

        // Sending is kept out of the round, which only receives.
        Measure.Rounds("datagrams", goalMs: 8, count: 30, round: Receive, prepare: () =>
        {
            // Datagrams 0 to 63 go to the first socket, 64 to 127 to the second, and so on, which
            // makes 74,240 bytes of payload for each.
            for (int i = 0; i < Total; i++)
                sender.Send(buffer, UdpAddress.Loopback(receivers[i / PerSocket].Port));
        });
        Measure.Print("datagrams received", received, "datagrams", Total);
        receivers.ForEach(receiver => receiver.Dispose());

        void Receive()
        {
            received = 0;
            foreach (var receiver in receivers)
            {
                // Ends when the socket has nothing more to give, so a lost datagram lowers the
                // printed count and does not hang the round.
                while (receiver.TryReceive(buffer, out _, out _))
                    received++;
            }
        }

        static UdpSocket Open() =>
            UdpSocket.TryOpen(new() { BufferBytes = 1 << 20 }, out var socket, out string error) ? socket : throw new IOException(error);
    }

    [Benchmark("pacing", "the frame rates that the limiter holds over a second")]
    private static void FrameRates()
    {
        foreach (int rate in new[] { 30, 60, 144, 240 })
        {
            using var host = new Host(new HostOptions { HasWindow = false });
            Pacing.TargetFrameRate = rate;
            var starts = new List<double>();
            host.Run(beforeFrame: () =>
            {
                starts.Add(Clock.ProcessTime);
                // The result needs the entry at index 2 * rate, so at 60 the program quits at the
                // 121st start.
                if (starts.Count > 2 * rate)
                    App.Quit();
            });
            // The first frames are left out as a run-in. Exactly rate frames lie between the two
            // starts, so at 60 a span of 1.25 seconds gives 48.
            Measure.Print($"pacing {rate}", rate / (starts[2 * rate] - starts[rate]), "frames/s", rate);
        }
    }
}
