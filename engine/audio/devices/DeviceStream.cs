using SDL;
using static SDL.SDL3;

namespace Veyldrift.Engine;

/// <summary>An open loudspeaker or microphone. The default device follows the system's choice by itself.</summary>
internal sealed unsafe class DeviceStream : ISoundOutput
{
    private static int s_OpenCount;

    private readonly SDL_AudioStream* m_Handle;
    private readonly SDL_AudioSpec m_Format;

    private DeviceStream(SDL_AudioStream* handle, SDL_AudioSpec format)
    {
        m_Handle = handle;
        m_Format = format;
        Interlocked.Increment(ref s_OpenCount);
        SDL_ResumeAudioStreamDevice(handle);
    }

    public static bool AnyOpen => Volatile.Read(ref s_OpenCount) > 0;

    /// <summary>A stream that fails counts as full, so that nobody feeds it without end.</summary>
    public int Queued =>
        SDL_GetAudioStreamQueued(m_Handle) is >= 0 and var bytes ? bytes / (m_Format.channels * sizeof(float)) : int.MaxValue;

    public int Period
    {
        get
        {
            SDL_AudioSpec device;
            int samples;
            bool isKnown = SDL_GetAudioDeviceFormat(SDL_GetAudioStreamDevice(m_Handle), &device, &samples);
            return isKnown && device.freq > 0 ? (int)((long)samples * m_Format.freq / device.freq) : 0;
        }
    }

    /// <summary>Takes floats. None if the device cannot be opened.</summary>
    public static DeviceStream? OpenOutput(uint id, int rate, int channels) =>
        Open(id == SoundDevices.DefaultId ? SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK : (SDL_AudioDeviceID)id, SDL_AUDIO_F32, rate, channels);

    /// <summary>Gives 16 bits, mono. None if the device cannot be opened.</summary>
    public static DeviceStream? OpenInput(uint id, int rate) =>
        Open(id == SoundDevices.DefaultId ? SDL_AUDIO_DEVICE_DEFAULT_RECORDING : (SDL_AudioDeviceID)id, SDL_AUDIO_S16, rate, channels: 1);

    public void Put(ReadOnlySpan<float> samples)
    {
        fixed (float* first = samples)
            SDL_PutAudioStreamData(m_Handle, (nint)first, samples.Length * sizeof(float));
    }

    /// <summary>Fills the whole span, or nothing if so much has not been recorded yet.</summary>
    public bool TryRead(Span<short> samples)
    {
        int bytes = samples.Length * sizeof(short);
        fixed (short* first = samples)
            return SDL_GetAudioStreamAvailable(m_Handle) >= bytes && SDL_GetAudioStreamData(m_Handle, (nint)first, bytes) == bytes;
    }

    public void Dispose()
    {
        SDL_DestroyAudioStream(m_Handle);
        Interlocked.Decrement(ref s_OpenCount);
    }

    private static DeviceStream? Open(SDL_AudioDeviceID device, SDL_AudioFormat kind, int rate, int channels)
    {
        var format = new SDL_AudioSpec { format = kind, freq = rate, channels = channels };
        var handle = SDL_OpenAudioDeviceStream(device, &format, null, 0);
        return handle is null ? null : new DeviceStream(handle, format);
    }
}
