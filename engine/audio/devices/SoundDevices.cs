using SDL;
using static SDL.SDL3;

namespace Veyldrift.Engine;

/// <summary>The devices that voice chat can use. The game's own sound always goes to the system's default device.</summary>
public static class SoundDevices
{
    public const string DefaultName = "Default System Device";
    public const uint DefaultId = 0;

    // 11 ms; with the mixer's reserve and the limiter, a sound is heard some 55 ms after its play call.
    private const string PeriodSamples = "512";

    // A sound server that has ended mostly starts anew at once; whoever has none for long is asked less and less.
    private const double FirstWaitSeconds = 2.0;
    private const double LongestWaitSeconds = 60.0;

    private static SoundDevice[] s_Inputs = [], s_Outputs = [];
    private static uint s_InputId, s_OutputId;
    private static bool s_IsWanted;
    private static bool s_HadFocus;
    private static bool s_IsStale;
    private static double? s_AskAgainAt;
    private static double s_WaitSeconds;

    /// <summary>Raised on the main thread when one of the lists has changed.</summary>
    public static event Action? Changed;

    /// <summary>The default device first; empty without any.</summary>
    public static IReadOnlyList<SoundDevice> Inputs => s_Inputs;

    /// <inheritdoc cref="Inputs"/>
    public static IReadOnlyList<SoundDevice> Outputs => s_Outputs;

    /// <summary>The chosen device; the default one when that is not plugged in; none without any.</summary>
    public static SoundDevice? ActiveInput => Find(s_Inputs, s_InputId) ?? Find(s_Inputs, DefaultId);

    /// <inheritdoc cref="ActiveInput"/>
    public static SoundDevice? ActiveOutput => Find(s_Outputs, s_OutputId) ?? Find(s_Outputs, DefaultId);

    /// <summary>The lists come from the system, not from a test.</summary>
    internal static bool AreReal { get; private set; }

    /// <summary>False for an id that is not listed.</summary>
    public static bool ChooseInput(uint id) => Choose(s_Inputs, id, ref s_InputId);

    /// <inheritdoc cref="ChooseInput"/>
    public static bool ChooseOutput(uint id) => Choose(s_Outputs, id, ref s_OutputId);

    internal static void ResetStatics()
    {
        (s_Inputs, s_Outputs, s_InputId, s_OutputId, Changed) = ([], [], DefaultId, DefaultId, null);
        AreReal = s_IsWanted = s_IsStale = false;
        s_AskAgainAt = null;
    }

    /// <summary>Connects to the system's sound server, if there is one. The connection ends with the window.</summary>
    internal static void Connect()
    {
        s_IsWanted = s_HadFocus = true;
        SDL_SetHint(SDL_HINT_AUDIO_DEVICE_SAMPLE_FRAMES, PeriodSamples);
        AreReal = AreReal || SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
        if (AreReal)
            ReadLists();
    }

    /// <summary>Opens the device for the thread that will feed it.</summary>
    internal static DeviceStream? OpenGameOutput()
    {
        // The runtime's own thread priorities do nothing on Linux; this asks the desktop's service for it, and may be refused.
        SDL_SetCurrentThreadPriority(SDL_ThreadPriority.SDL_THREAD_PRIORITY_TIME_CRITICAL);
        return DeviceStream.OpenOutput(DefaultId, SoundSystem.Rate, channels: 2);
    }

    internal static void ReportPlugging() => s_IsStale = true;

    internal static void Update()
    {
        // Nothing tells of a sound server that starts late, and asking takes time: the player's return to the window is a good moment.
        if (s_IsWanted && !AreReal && App.HasFocus && !s_HadFocus)
            Connect();
        else if (Clock.PreciseRealTime >= s_AskAgainAt && !DeviceStream.AnyOpen)
            ConnectAgain();
        s_HadFocus = App.HasFocus;

        if (s_IsStale && AreReal)
            ReadLists();
    }

    internal static void Report(SoundDevice[] inputs, SoundDevice[] outputs)
    {
        (inputs, outputs) = (WithDefault(inputs), WithDefault(outputs));
        if (inputs.SequenceEqual(s_Inputs) && outputs.SequenceEqual(s_Outputs))
            return;

        (s_Inputs, s_Outputs) = (inputs, outputs);
        Notice.Raise(Changed);

        static SoundDevice[] WithDefault(SoundDevice[] devices) => devices is [] ? [] : [new(DefaultName, DefaultId), .. devices];
    }

    private static void ReadLists()
    {
        s_IsStale = false;
        bool hadAny = s_Outputs is not [];
        Report(Describe(SDL_GetAudioRecordingDevices()), Describe(SDL_GetAudioPlaybackDevices()));
        if (s_Outputs is not [])
            s_AskAgainAt = null;
        else if (hadAny)
            AskAgainIn(FirstWaitSeconds);
    }

    private static void AskAgainIn(double seconds)
    {
        s_WaitSeconds = seconds;
        s_AskAgainAt = Clock.PreciseRealTime + seconds;
    }

    /// <summary>When the last device has gone, the sound server may have ended, and the connection with it.</summary>
    private static void ConnectAgain()
    {
        AskAgainIn(Math.Min(2.0 * s_WaitSeconds, LongestWaitSeconds));
        if (AreReal)
        {
            // Another way to the loudspeakers might keep the server from them once it is back.
            SDL_SetHint(SDL_HINT_AUDIO_DRIVER, SDL_GetCurrentAudioDriver() ?? "");
            SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
            AreReal = false;
        }

        Connect();
    }

    private static SoundDevice[] Describe(SDLArray<SDL_AudioDeviceID>? ids)
    {
        using (ids)
        {
            var devices = new SoundDevice[ids?.Count ?? 0];
            for (int i = 0; i < devices.Length; i++)
                devices[i] = new SoundDevice(SDL_GetAudioDeviceName(ids![i]) ?? "", (uint)ids[i]);
            return devices;
        }
    }

    private static bool Choose(SoundDevice[] devices, uint id, ref uint chosen)
    {
        if (Find(devices, id) is null)
            return false;

        chosen = id;
        return true;
    }

    private static SoundDevice? Find(SoundDevice[] devices, uint id)
    {
        foreach (var device in devices)
        {
            if (device.Id == id)
                return device;
        }

        return null;
    }
}
