namespace Veyldrift.Engine;

/// <summary>A queue of samples that a device plays at its own pace.</summary>
internal interface ISoundOutput : IDisposable
{
    /// <summary>Samples of each channel that still wait.</summary>
    int Queued { get; }

    /// <summary>Samples of each channel that the device takes at once.</summary>
    int Period { get; }

    void Put(ReadOnlySpan<float> samples);
}
