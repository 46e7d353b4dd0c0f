/*
 * Holds a fixed number of voices that share one kind of sound. PickFree only chooses a voice and
 * does not reserve it, so the caller must start it before asking again. A held voice still counts
 * as sounding, which keeps its place and its share of the limit during a pause.
 */
namespace Veyldrift.FX;

/// <summary>A pool of voices, made once. When all are busy, the oldest sound gives way.</summary>
internal sealed class SfxVoices
{
    private readonly SfxVoice[] m_Voices;

    public SfxVoices(SceneObject parent, string name, int count, int priority)
    {
        m_Voices = new SfxVoice[count];
        for (int i = 0; i < count; i++)
        {
            var source = new SceneObject($"{name} {i}", parent).Add<SoundVoice>();
            source.Priority = priority;
            m_Voices[i] = new SfxVoice(source);
        }
    }

    /// <summary>
    /// Held voices do not count here, unlike in the two counts below.
    /// </summary>
    public bool AnyAudible
    {
        get
        {
            foreach (var voice in m_Voices)
            {
                if (voice.IsAudible)
                    return true;
            }

            return false;
        }
    }

    /// <summary>None only when every voice has been destroyed.</summary>
    public SfxVoice? PickFree()
    {
        SfxVoice? oldest = null;
        foreach (var voice in m_Voices)
        {
            if (voice.IsGone)
                continue;
            if (!voice.IsSounding)
                return voice;
            // Of voices started at 5, 2 and 9 seconds, the one from 2 is given up. At equal times
            // the first in the array is.
            if (oldest is null || voice.StartedAt < oldest.StartedAt)
                oldest = voice;
        }

        return oldest;
    }

    /// <summary>
    /// The key must match exactly. Held sounds are counted.
    /// </summary>
    public int CountSounding(string key)
    {
        int count = 0;
        foreach (var voice in m_Voices)
            count += voice.IsSounding && voice.Key == key ? 1 : 0;
        return count;
    }

    public int CountStartingWith(string prefix)
    {
        int count = 0;
        foreach (var voice in m_Voices)
            count += voice.IsSounding && voice.Key.StartsWith(prefix, StringComparison.Ordinal) ? 1 : 0;
        return count;
    }

    /// <summary>
    /// Reaches only sounding or held voices. An idle one gets its level in Start.
    /// </summary>
    public void SetLevel(float level)
    {
        foreach (var voice in m_Voices)
            voice.SetLevel(level);
    }

    /// <summary>
    /// Releasing wakes only the voices that were playing when they were held.
    /// </summary>
    public void SetHeld(bool held)
    {
        foreach (var voice in m_Voices)
        {
            if (held)
                voice.Hold();
            else
                voice.Release();
        }
    }
}
