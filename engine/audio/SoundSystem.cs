using Veyldrift.Engine.Synthesis;

namespace Veyldrift.Engine;

/// <summary>What all voices share: the audio clock and the global pause.</summary>
/// <remarks>
/// While the host runs by the real clock, a thread of its own mixes and workers render. While it is stepped by hand, both happen
/// inside the step, and only if <see cref="SimulatedSound.Mixed"/> has a listener.
/// </remarks>
public static class SoundSystem
{
    /// <summary>Samples a second of the mix and of all rendered clips.</summary>
    public const int Rate = Block.Rate;

    private static readonly List<Playback> s_Started = [];
    private static readonly Stack<Playback> s_Spare = [];
    private static readonly float[] s_Block = new float[2 * Block.Size];

    private static Mixer s_Mixer = new();
    private static MixerThread? s_Thread;
    private static double s_ManualSeconds;

    /// <summary>Seconds of sound mixed so far. It ignores the time scale, and stands still while the loop is suspended.</summary>
    public static double Time => (double)MixedSamples / Rate;

    internal static long MixedSamples => s_Mixer.Clock;

    internal static ClipStore Clips { get; private set; } = new();

    internal static void ResetStatics()
    {
        s_Started.Clear();
        s_Spare.Clear();
        s_Mixer = new Mixer();
        s_ManualSeconds = 0;
        Clips = new ClipStore();
        SimulatedSound.ResetStatics();
        SoundDevices.ResetStatics();
        Microphone.ResetStatics();
        VoicePlayback.ResetStatics();
    }

    /// <param name="openOutput">Called on the mixer's thread; none if nothing can ever be heard, and so nothing need be rendered.</param>
    internal static void RunByRealClock(Func<ISoundOutput?>? openOutput)
    {
        if (s_Thread is not null)
            return;

        var thread = s_Thread = new MixerThread(s_Mixer, openOutput);
        App.SuspendedChanged += suspended => thread.IsSuspended = suspended;
        if (openOutput is null)
            return;

        SoundDevices.Changed += () => thread.ReportDevices(SoundDevices.Outputs.Count > 0);
        thread.ReportDevices(SoundDevices.Outputs.Count > 0);
        Clips.Queue.HireWorkers(RenderQueue.UsualWorkers);
    }

    internal static void Update(double realSeconds)
    {
        if (s_Thread is null)
            MixByHand(realSeconds);
        TakeBackEnded();

        SoundDevices.Update();
        Microphone.Update(realSeconds);
        VoicePlayback.Update(realSeconds);
    }

    internal static void Close()
    {
        s_Thread?.Dispose();
        s_Thread = null;
        Clips.Queue.Clear();
        Microphone.Close();
        VoicePlayback.Close();
    }

    internal static Playback Rent() => s_Spare.TryPop(out var spare) ? spare : new Playback();

    internal static void Start(Playback playback)
    {
        s_Started.Add(playback);
        s_Mixer.Add(playback);
    }

    internal static void Forget(SoundClip clip)
    {
        foreach (var playback in s_Started)
        {
            if (ReferenceEquals(playback.Clip, clip))
                playback.Stop();
        }

        Clips.Drop(clip);
    }

    private static void MixByHand(double seconds)
    {
        s_ManualSeconds += seconds;
        for (double due = (s_ManualSeconds + Clock.Slack) * Rate; s_Mixer.Clock + Block.Size <= due;)
        {
            if (SimulatedSound.HasListener)
            {
                Clips.Queue.RenderWhatIsDue();
                s_Mixer.Mix(s_Block);
                SimulatedSound.ReportMixed(s_Block);
            }
            else
            {
                s_Mixer.Skip();
            }
        }
    }

    private static void TakeBackEnded()
    {
        for (int i = s_Started.Count - 1; i >= 0; i--)
        {
            var playback = s_Started[i];
            if (!playback.IsOver)
                continue;

            s_Started.RemoveAt(i);
            playback.Owner.Forget(playback);
            Clips.Release(playback.Samples);
            playback.Clear();
            s_Spare.Push(playback);
        }
    }
}
