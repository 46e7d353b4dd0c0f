/*
 * Owns the three pools of sound voices and the music player, and decides how loud each may be.
 * OnCreated must build them before it takes the settings, because the volume setters write
 * straight into them. Each tick looks whether a lead voice is audible, and moves the world's duck
 * and the music's towards the matching goal. A pause holds the world and the lead, only lowers the
 * music, and leaves the interface alone.
 */
using Veyldrift.Contracts;
using Veyldrift.Gfx;

namespace Veyldrift.FX;

/// <summary>
/// Every sound of the game, by its key, on a few voices: repeats and far-away sounds are dropped, and a boss that speaks is heard
/// over everything else. It runs in real time, whatever the game's clock does.
/// </summary>
public sealed partial class AudioService : Component, IPitchedAudio
{
    private const int WorldVoices = 20;
    private const int InterfaceVoices = 4;
    private const int LeadVoices = 3;
    private const int InterfacePriority = 32;
    private const int WorldPriority = 128;
    private const int LeadPriority = 0;

    private const float PausedMusic = 0.3f;
    private const float SfxUnderLead = 0.25f;
    private const float MusicUnderLead = 0.35f;
    /// <summary>
    /// Going from 1 down to 0.25 takes 0.075 seconds, the way back about 0.34.
    /// </summary>
    private const float DuckPerSecond = 10f;
    private const float RecoveryPerSecond = 2.2f;

    private static readonly Guard s_Guard = new("Audio");

    private readonly Subscriptions m_Heard = new();
    private SfxVoices m_World = null!;
    private SfxVoices m_Interface = null!;
    private SfxVoices m_Lead = null!;
    private MusicPlayer m_Music = null!;
    private float m_SfxDuck = 1f;
    private bool m_IsPaused;

    public float SfxVolume
    {
        get;
        set
        {
            // NaN would get through the clamp and spoil each level computed from it.
            if (float.IsNaN(value) || field == Maths.Clamp01(value))
                return;

            // Stored first, since Level and WorldLevel read it back.
            field = Maths.Clamp01(value);
            m_World.SetLevel(WorldLevel);
            m_Lead.SetLevel(Level);
            m_Interface.SetLevel(Level);
        }
    }

    public float MusicVolume { get => m_Music.Volume; set => m_Music.Volume = value; }

    /// <summary>Loudness grows with the square of the setting.</summary>
    private float Level => SfxVolume * SfxVolume;

    /// <summary>
    /// Only the world's voices take the duck. A setting of 0.5 gives Level 0.25, and under a lead
    /// 0.0625 here.
    /// </summary>
    private float WorldLevel => Level * m_SfxDuck;

    public void SetPaused(bool paused)
    {
        if (m_IsPaused == paused)
            return;

        m_IsPaused = paused;
        m_Music.SetDuck(paused ? PausedMusic : 1f);
        m_World.SetHeld(paused);
        m_Lead.SetHeld(paused);
    }

    protected override void OnCreated()
    {
        m_World = new SfxVoices(SceneObject, "Sfx", WorldVoices, WorldPriority);
        m_Interface = new SfxVoices(SceneObject, "Ui", InterfaceVoices, InterfacePriority);
        m_Lead = new SfxVoices(SceneObject, "Boss voice", LeadVoices, LeadPriority);
        // The player calls back here whenever a clip that does not loop has ended.
        m_Music = new MusicPlayer(SceneObject) { NextInPlaylist = NextInPlaylist };
        TakeSettings();
    }

    protected override void OnEnabled() => m_Heard.Listen<SettingsChangedEvent>(_ => TakeSettings());

    protected override void OnDisabled() => m_Heard.Clear();

    protected override void OnTick(float deltaTime)
    {
        float seconds = Clock.RealDeltaTime;
        // A held lead voice is not audible, so the ducks recover during a pause.
        bool isSpeaking = m_Lead.AnyAudible;
        m_Music.SetVoiceDuck(isSpeaking ? MusicUnderLead : 1f);
        float goal = isSpeaking ? SfxUnderLead : 1f;
        // Skipped at the goal, so that the voices' volumes are not set again in each tick.
        if (m_SfxDuck != goal)
            DuckWorld(Maths.MoveTowards(m_SfxDuck, goal, seconds * (goal < m_SfxDuck ? DuckPerSecond : RecoveryPerSecond)));
        m_Music.Tick(seconds);
    }

    /// <summary>
    /// Null if there is no entry, no clip, or none that exists.
    /// </summary>
    private static SoundClip? PickClip(AudioEntry? entry)
    {
        if (entry?.Clips is not { Length: > 0 } clips)
            return null;

        var picked = clips[clips.Length == 1 ? 0 : SharedRandom.Range(0, clips.Length)];
        // If the drawn clip is gone, the first existing one takes its place.
        return picked.Exists() ? picked : Array.Find(clips, clip => clip.Exists());
    }

    private static void WarnOfMissing(string key) => s_Guard.WarnOnce("Missing key: " + key);

    private void TakeSettings()
    {
        SfxVolume = FxSettings.SfxVolume;
        MusicVolume = FxSettings.MusicVolume;
    }

    private void DuckWorld(float duck)
    {
        m_SfxDuck = duck;
        m_World.SetLevel(WorldLevel);
    }
}
