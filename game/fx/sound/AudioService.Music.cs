/*
 * Turns a music key into clips and hands them to m_Music, which does the fading. The public calls
 * meet in the private PlayMusic: it chooses a clip, announces the choice through NetHooks when
 * asked to, tries a fallback key if no clip exists, and only then plays or stops. A key is played
 * as an intro with its loop, as a playlist, or as one variant of several. s_LastMusic is static,
 * so the memory of the last clip outlives the component until ResetStatics clears it.
 */
using Veyldrift.Gfx;
using Veyldrift.Net;

namespace Veyldrift.FX;

public sealed partial class AudioService
{
    /// <summary>With two clips, the first is the intro and the second the loop.</summary>
    private const string TitleKey = "music.title";

    /// <summary>Its clips play one after another.</summary>
    private const string HubKey = "music.hub";

    /// <summary>The clip that each key played last, so that the next is another one.</summary>
    private static readonly Dictionary<string, SoundClip> s_LastMusic = new(StringComparer.Ordinal);

    public void PlayMusic(string? musicKey, float fadeSeconds) => PlayMusic(musicKey, NetHooks.NoMusicVariant, fadeSeconds, isAnnounced: true);

    /// <summary>What the host hears, on the guest's side.</summary>
    public void PlayMusicVariant(string? musicKey, int variant, float fadeSeconds) =>
        PlayMusic(musicKey, variant, fadeSeconds, isAnnounced: false);

    public string? CurrentMusic => m_Music.CurrentKey;

    public void StopMusic(float fadeSeconds) => m_Music.Stop(fadeSeconds);

    public void HoldMusic(bool held) => m_Music.Hold(held);

    internal static void ResetStatics() => s_LastMusic.Clear();

    /// <summary>
    /// Needs exactly two clips, both existing. With any other number the title is treated like a
    /// piece with variants.
    /// </summary>
    private static bool HasIntro(string key, AudioEntry? entry) =>
        key == TitleKey && entry?.Clips is [var intro, var loop] && intro.Exists() && loop.Exists();

    private static bool IsPlaylist(string key, AudioEntry? entry) => key == HubKey && entry?.Clips is { Length: > 1 };

    /// <summary>
    /// A playlist must not loop, because the player asks for its next clip only after one has
    /// ended.
    /// </summary>
    private static bool Loops(string key, AudioEntry entry) =>
        !IsPlaylist(key, entry) && (entry.Loop || key is not ("music.victory" or "music.defeat" or "music.intro"));

    private static SoundClip? PickVariant(string key, AudioEntry? entry)
    {
        var picked = PickClip(entry);
        if (!picked.Exists() || entry?.Clips is not { Length: > 1 } clips)
            return picked;

        if (s_LastMusic.TryGetValue(key, out var last) && ReferenceEquals(picked, last))
            picked = PickOther(clips, not: last);
        return s_LastMusic[key] = picked;
    }

    /// <summary>The same one again if there is no other.</summary>
    private static SoundClip PickOther(SoundClip?[] clips, SoundClip not)
    {
        // A random start and one walk round the array reach each clip once: with three clips and
        // start 2 the order is 2, 0, 1.
        int start = SharedRandom.Range(0, clips.Length);
        for (int i = 0; i < clips.Length; i++)
        {
            var clip = clips[(start + i) % clips.Length];
            if (clip.Exists() && !ReferenceEquals(clip, not))
                return clip;
        }

        return not;
    }

    private static SoundClip? NextInPlaylist(string key, SoundClip ended)
    {
        var entry = AudioRegistry.Get(key);
        return IsPlaylist(key, entry) ? PickOther(entry!.Clips!, not: ended) : null;
    }

    private void PlayMusic(string? key, int variant, float fadeSeconds, bool isAnnounced)
    {
        if (string.IsNullOrEmpty(key))
        {
            Announce(key, NetHooks.NoMusicVariant, isAnnounced);
            m_Music.Stop(fadeSeconds);
            return;
        }

        if (m_Music.CurrentKey == key)
        {
            // The piece plays on untouched, but is announced again with the variant that NetHooks
            // holds for it, if its last music was this key.
            Announce(key, NetHooks.LastMusic == key ? NetHooks.LastMusicVariant : NetHooks.NoMusicVariant, isAnnounced);
            return;
        }

        var entry = AudioRegistry.Get(key);
        bool hasIntro = HasIntro(key, entry);
        bool hasVariants = entry?.Clips is { Length: > 1 } && !hasIntro && !IsPlaylist(key, entry);
        // As uint a negative variant becomes a huge number, so one comparison refuses both ends of
        // the range.
        var clip = hasVariants && (uint)variant < (uint)entry!.Clips!.Length ? entry.Clips[variant].OrNone() : null;
        if (clip.Exists())
            s_LastMusic[key] = clip;
        else
            clip = PickVariant(key, entry);
        // Announced before the fallback is tried, so listeners get the key that was asked for.
        Announce(key, hasVariants ? Array.IndexOf(entry!.Clips!, clip) : NetHooks.NoMusicVariant, isAnnounced);

        if (!clip.Exists())
        {
            // Volume and looping now come from the fallback's entry, while the player still gets
            // the requested key.
            entry = AudioRegistry.Get(AudioKeys.MusicFallback(key));
            clip = PickClip(entry);
        }

        if (!clip.Exists())
        {
            WarnOfMissing(key);
            m_Music.Stop(fadeSeconds);
            return;
        }

        // With an intro the entry is still the key's own: both clips exist, so the fallback was
        // not needed.
        if (hasIntro)
            m_Music.Play(key, entry!.Clips![0]!, entry.Volume, loop: true, fadeSeconds, loopAfter: entry.Clips[1]);
        else
            m_Music.Play(key, clip, entry!.Volume, Loops(key, entry), fadeSeconds);
    }

    private static void Announce(string? key, int variant, bool isAnnounced)
    {
        if (isAnnounced)
            NetHooks.RaiseMusic(key, variant);
    }
}
