using System.Security.Cryptography;
using System.Text.RegularExpressions;
using Veyldrift.Localization;

namespace Veyldrift.Net;

/// <summary>The two players of an online game talk in a channel that only they know. Nothing here throws.</summary>
public static partial class OnlineVoice
{
    private const string EnabledKey = "vd.voice.enabled";
    private const string MutedKey = "vd.voice.muted";
    private const string NamelessPlayer = "Player";
    private const int LongestName = 24;

    /// <summary>What the session asked for, also while voice chat is off.</summary>
    private static string? s_Wanted;
    private static string? s_Name;

    /// <summary>The one that is being joined, or that we are in.</summary>
    private static VoiceChannel? s_Channel;
    private static Task? s_Preparation;
    private static bool s_HasToldRefusal;

    /// <summary>Each join asks the server. A partner who names channel after channel must not use up what this player may ask there.</summary>
    private static PeerAllowance? s_Joins;

    /// <summary>Voices travel through a server.</summary>
    public static bool Supported => OnlineServer.IsSet;

    /// <summary>The devices are in use as the player has chosen. That takes no server.</summary>
    public static bool Ready { get; private set; }

    public static bool InChannel => s_Channel is { IsJoined: true };

    /// <summary>The system does not let the game listen. The player still hears the partner.</summary>
    public static bool MicDenied => Microphone.IsRefused;

    public static bool SelfSpeaking => Microphone.IsSpeaking;

    public static bool PartnerSpeaking => s_Channel is { HasPartner: true } && VoicePlayback.IsPartnerSpeaking;

    /// <summary>As it came from the partner: clean it before it is shown.</summary>
    public static string? PartnerName => s_Channel?.PartnerName;

    public static bool Enabled
    {
        get => Preferences.GetInt(EnabledKey, 1) == 1;
        set
        {
            Store(EnabledKey, value ? 1 : 0);
            if (!value)
                LeaveJoined();
            else if (s_Wanted is not null && !InChannel)
                Join(s_Wanted, s_Name);
        }
    }

    public static bool MicMuted
    {
        get => Preferences.GetInt(MutedKey) == 1;
        set
        {
            Store(MutedKey, value ? 1 : 0);
            ApplyMic();
        }
    }

    /// <summary>A name that nobody can guess.</summary>
    public static string NewChannel() => "vd_" + RandomNumberGenerator.GetHexString(16, lowercase: true);

    /// <summary>While the microphone is refused, asks for it again instead.</summary>
    public static void ToggleMic()
    {
        if (MicDenied)
            Microphone.AskAgain();
        else
            MicMuted = !MicMuted;
    }

    /// <summary>Takes the place of any other channel. A newer call, or <see cref="Leave"/>, makes it come to nothing.</summary>
    public static async void Join(string? channel, string? displayName)
    {
        (s_Wanted, s_Name) = (channel, displayName);
        if (!Enabled || string.IsNullOrEmpty(channel) || channel == s_Channel?.Name)
            return;

        // The partner has sent it, and it becomes part of what the server is asked.
        if (!ChannelName().IsMatch(channel))
        {
            Log.Warning("[Voice] Could not join: the partner has named no channel.");
            return;
        }

        s_Joins ??= new PeerAllowance(atOnce: 30, perSecond: 0.5);
        if (!Supported || !s_Joins.TryTake(1))
            return;

        StopMicTest();
        LeaveJoined();
        var joining = s_Channel = new VoiceChannel(channel, Clip(displayName));
        try
        {
            await OnlineRelay.SignIn();
            await Prepared();
            await joining.JoinAsync();
            if (joining != s_Channel)
                return;

            Microphone.IsInChannel = true;
            ApplyMic();
            VoiceBadge.Show();
            Log.Info("[Voice] In the channel.");
        }
        catch (Exception failure)
        {
            Log.Warning($"[Voice] Could not join: {failure.GetType().Name}: {failure.Message}");
            if (joining == s_Channel)
                LeaveJoined();
        }
    }

    public static void Leave()
    {
        s_Wanted = null;
        LeaveJoined();
    }

    /// <summary>Whether microphone and speakers can be used; the first call takes a moment.</summary>
    public static async Task<bool> PrepareAsync()
    {
        try
        {
            await Prepared();
            return true;
        }
        catch (Exception failure)
        {
            Log.Warning($"[Voice] Not ready: {failure.GetType().Name}: {failure.Message}");
            return false;
        }
    }

    internal static void ResetStatics()
    {
        (s_Wanted, s_Name, s_Channel, s_Preparation, s_Joins) = (null, null, null, null, null);
        Ready = s_HasToldRefusal = MicTesting = false;
    }

    /// <summary>The name without control characters, cut to a length that fits.</summary>
    internal static string Clip(string? name)
    {
        string clipped = PlayerText.Cut(string.Concat((name ?? "").Where(static letter => !char.IsControl(letter))), LongestName);
        return clipped.Length > 0 ? clipped : NamelessPlayer;
    }

    [GeneratedRegex("^vd_[0-9a-f]{16}$")]
    private static partial Regex ChannelName();

    private static void Store(string key, int value)
    {
        Preferences.Set(key, value);
        Preferences.Save();
    }

    /// <summary>Callers share one attempt; after one that failed, the next caller tries anew.</summary>
    private static Task Prepared() => s_Preparation is null or { IsFaulted: true } ? s_Preparation = Prepare() : s_Preparation;

    private static async Task Prepare()
    {
        await SpeechCodec.WarmUpAsync();

        Ready = true;
        ApplyDevices();
        SoundDevices.Changed += ApplyDevices;
        Microphone.Captured += static packet => s_Channel?.Send(packet);
        new SceneObject("[Voice]").Add<NetEarlyPump>().Pump = Update;
    }

    private static void LeaveJoined()
    {
        s_Channel?.Dispose();
        s_Channel = null;
        Microphone.IsInChannel = false;
        VoiceBadge.Hide();
    }

    private static void ApplyMic()
    {
        if (InChannel)
            Microphone.IsMuted = MicMuted;
    }

    private static void Update()
    {
        s_Channel?.Update();
        if (!MicDenied)
            return;

        // In a game it is told once, and the badge goes on showing it.
        if (MicTesting || !s_HasToldRefusal)
            Cue.Tell(Loc.T("ui.voice.mic_denied"));
        s_HasToldRefusal |= InChannel;
        StopMicTest();
    }
}
