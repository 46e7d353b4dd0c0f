namespace Veyldrift.Net;

// The player's choice of devices and volumes. It is kept by name, and comes into force whenever such a device is there.
public static partial class OnlineVoice
{
    private const string InputVolumeKey = "vd.voice.in_vol";
    private const string OutputVolumeKey = "vd.voice.out_vol";
    private const string InputKey = "vd.voice.input";
    private const string OutputKey = "vd.voice.output";
    private const int LoudestVolume = 50;

    /// <summary>The volume of the player's own microphone, from -50 to 50.</summary>
    public static int InputVolume
    {
        get => ReadVolume(InputVolumeKey);
        set => StoreVolume(InputVolumeKey, value);
    }

    /// <summary>The volume of the partner's voice, from -50 to 50.</summary>
    public static int OutputVolume
    {
        get => ReadVolume(OutputVolumeKey);
        set => StoreVolume(OutputVolumeKey, value);
    }

    /// <summary>The microphone in use, or until one is, the chosen one. None for the system's choice.</summary>
    public static string? InputName => NameOf(SoundDevices.ActiveInput, InputKey);

    /// <inheritdoc cref="InputName"/>
    public static string? OutputName => NameOf(SoundDevices.ActiveOutput, OutputKey);

    /// <summary>Empty until <see cref="Ready"/>.</summary>
    public static List<Device> Inputs() => Describe(SoundDevices.Inputs, SoundDevices.ActiveInput);

    /// <inheritdoc cref="Inputs"/>
    public static List<Device> Outputs() => Describe(SoundDevices.Outputs, SoundDevices.ActiveOutput);

    public static void SetInput(string? name)
    {
        Choose(InputKey, name);
        Log.Info($"[Voice] Microphone: {name}");
    }

    public static void SetOutput(string? name)
    {
        Choose(OutputKey, name);
        Log.Info($"[Voice] Output: {name}");
    }

    private static int ReadVolume(string key) => Math.Clamp(Preferences.GetInt(key), -LoudestVolume, LoudestVolume);

    private static void StoreVolume(string key, int volume)
    {
        Store(key, Math.Clamp(volume, -LoudestVolume, LoudestVolume));
        ApplyDevices();
    }

    private static string? NameOf(SoundDevice? active, string key) =>
        Ready && active is { } device ? device.Name : Preferences.GetText(key) is { Length: > 0 } chosen ? chosen : null;

    private static List<Device> Describe(IReadOnlyList<SoundDevice> devices, SoundDevice? active) =>
        Ready ? [.. devices.Select(device => new Device(device.Name, device == active))] : [];

    private static void Choose(string key, string? name)
    {
        Preferences.Set(key, name ?? "");
        Preferences.Save();
        ApplyDevices();
    }

    private static void ApplyDevices()
    {
        if (!Ready)
            return;

        if (Find(SoundDevices.Inputs, InputKey) is { } input)
            SoundDevices.ChooseInput(input.Id);
        if (Find(SoundDevices.Outputs, OutputKey) is { } output)
            SoundDevices.ChooseOutput(output.Id);
        Microphone.Volume = InputVolume;
        VoicePlayback.Volume = OutputVolume;
    }

    private static SoundDevice? Find(IReadOnlyList<SoundDevice> devices, string key)
    {
        string chosen = Preferences.GetText(key);
        foreach (var device in devices)
        {
            if (device.Name == chosen)
                return device;
        }

        return null;
    }

    public readonly record struct Device(string Name, bool Active);
}
