namespace Veyldrift.Net;

// The microphone test of the settings, in which the player hears the own voice. It never leaves this device.
public static partial class OnlineVoice
{
    /// <summary>On, or about to be.</summary>
    public static bool MicTesting { get; private set; }

    /// <summary>How loud the own microphone is, from 0 to 1.</summary>
    public static float MicLevel => Microphone.Level;

    /// <summary>Not while the microphone serves a game.</summary>
    public static async void StartMicTest()
    {
        if (MicTesting || InChannel)
            return;

        MicTesting = true;
        if (!await PrepareAsync())
            MicTesting = false;
        if (!MicTesting || Microphone.IsTesting)
            return;

        Microphone.IsTesting = true;
        Microphone.IsMuted = false;
        Log.Info("[Voice] Microphone test on.");
    }

    public static void StopMicTest()
    {
        MicTesting = false;
        if (!Microphone.IsTesting)
            return;

        Microphone.IsTesting = false;
        Log.Info("[Voice] Microphone test off.");
    }
}
