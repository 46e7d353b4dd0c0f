/*
 * Runs the sound system by the real clock, with a fake output in place of a device. A test plugs
 * devices in and out, or minimizes the window, and then steps the loop until the output or the
 * voice shows the effect. As real time passes meanwhile, the tests wait for conditions and compare
 * with ranges rather than exact sample counts.
 */
namespace Veyldrift.Engine.Tests;

public sealed class MixerThreadTests : HostedTest
{
    private readonly Speaker m_Speaker = new();
    private readonly SoundVoice m_Voice;

    public MixerThreadTests()
    {
        m_Voice = new SceneObject("Voice").Add<SoundVoice>();
        // A twentieth of a second at a steady 0.5, so a Last above 0.49 means that the voice is
        // heard in full.
        m_Voice.Clip = new SoundClip("hum", [.. Enumerable.Repeat(0.5f, SoundSystem.Rate / 20)], SoundSystem.Rate);
    }

    [Fact]
    public void WithoutADeviceVoicesEndByTheRealClockAndOneThatAppearsIsUsed()
    {
        double startedAt = Clock.ProcessTime;
        SoundSystem.RunByRealClock(() => m_Speaker);
        m_Voice.Play();
        RunUntil(() => !m_Voice.IsPlaying);
        // The clip lasts 0.05 s. The lower bound leaves some slack, yet fails if the voice ends at
        // once.
        Assert.True(Clock.ProcessTime - startedAt > 0.03);
        Assert.Equal(0, m_Speaker.Queued);

        m_Voice.Loop = true;
        m_Voice.Play();
        SimulatedSound.SetDevices([], ["Speaker"]);
        RunUntil(() => m_Speaker.Last > 0.49f);
        Assert.Equal("[Audio] No sound device; the game is silent until one appears.", Assert.Single(Logged).Message);

        SimulatedSound.SetDevices([], []);
        RunUntil(() => m_Speaker.IsClosed);
        // With the device gone, the audio clock must still move on.
        double unpluggedAt = SoundSystem.Time;
        RunUntil(() => SoundSystem.Time > unpluggedAt + 0.02);
    }

    [Fact]
    public void TheDeviceGetsItsReserveAndOneThatTakesNothingDoesNotHoldTheVoices()
    {
        SimulatedSound.SetDevices([], ["Speaker"]);
        SoundSystem.RunByRealClock(() => m_Speaker);
        RunUntil(() => m_Speaker.Queued > 0);

        m_Voice.Play();
        RunUntil(() => !m_Voice.IsPlaying);

        // The speaker plays nothing, so Queued is all it was ever given. Without one period, 25 to
        // 30 ms must remain: 1,200 to 1,487 samples at 48,000 a second.
        Assert.InRange(1000 * (m_Speaker.Queued - m_Speaker.Period) / SoundSystem.Rate, 25, 30);
        Assert.Empty(Logged);
    }

    [Fact]
    public void SuspensionFadesOutAndStopsTheClock()
    {
        SimulatedSound.SetDevices([], ["Speaker"]);
        m_Voice.Loop = true;
        m_Voice.Play();
        SoundSystem.RunByRealClock(() => m_Speaker);
        RunUntil(() => m_Speaker.Last > 0.49f);

        SimulatedWindow.SetMinimized(true);
        RunUntil(() => m_Speaker.Last == 0f);
        double stoodAt = SoundSystem.Time;
        // An emptied queue would invite more samples, so a clock that still stands shows real
        // suspension and not just a full device.
        m_Speaker.Drain();
        Thread.Sleep(50);
        Assert.Equal(stoodAt, SoundSystem.Time);

        SimulatedWindow.SetMinimized(false);
        RunUntil(() => m_Speaker.Last > 0.49f);
    }

    [Fact]
    public void SteadyPlayAllocatesNothing()
    {
        SimulatedSound.Mixed += static _ => { };

        Assert.Equal(0, Allocation.Of(() =>
        {
            for (int frame = 0; frame < 30; frame++)
            {
                m_Voice.Stop();
                m_Voice.Pitch = 1f + frame / 30f;
                m_Voice.Play();
                m_Voice.PlayOnce(m_Voice.Clip);
                Step();
            }
        }));
    }

    /// <summary>
    /// Steps at least once unless the condition holds already, and fails after 20 seconds instead
    /// of hanging.
    /// </summary>
    private void RunUntil(Func<bool> condition)
    {
        for (double limit = Clock.ProcessTime + 20; !condition(); Thread.Sleep(1))
        {
            Assert.True(Clock.ProcessTime < limit, "It never came to that.");
            Step();
        }
    }

    private sealed class Speaker : ISoundOutput
    {
        private int m_Queued;

        public int Queued => Volatile.Read(ref m_Queued);

        public int Period => 512;

        public float Last { get; private set; }

        public bool IsClosed { get; private set; }

        public void Put(ReadOnlySpan<float> samples)
        {
            // Samples come in pairs of left and right, and Queued counts pairs. Last is therefore
            // from the right channel.
            Interlocked.Add(ref m_Queued, samples.Length / 2);
            Last = samples[^1];
        }

        public void Drain() => Volatile.Write(ref m_Queued, 0);

        public void Dispose() => IsClosed = true;
    }
}
