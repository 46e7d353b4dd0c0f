namespace Veyldrift.Engine;

/// <summary>Keeps the wanted device open and no other. One that fails is logged, and tried again when it is wanted anew.</summary>
internal sealed class DeviceSlot(Func<uint, DeviceStream?> open)
{
    private uint? m_Id;

    public DeviceStream? Stream { get; private set; }

    /// <summary>A device is wanted that cannot be opened.</summary>
    public bool HasFailed => m_Id is not null && Stream is null && SoundDevices.AreReal;

    public void Follow(SoundDevice? wanted)
    {
        if (wanted?.Id == m_Id)
            return;

        m_Id = wanted?.Id;
        Stream?.Dispose();
        Stream = null;
        if (wanted is not { } device || !SoundDevices.AreReal)
            return;

        Stream = open(device.Id);
        if (Stream is null)
            Log.Warning($"[Audio] '{device.Name}' cannot be opened: {SDL.SDL3.SDL_GetError()}");
    }
}
