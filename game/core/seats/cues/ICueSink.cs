namespace Veyldrift.Net;

/// <summary>Takes the cues of a hosted game to its guest.</summary>
public interface ICueSink
{
    void Take<T>(in T cue) where T : struct, ICue<T>;
}
