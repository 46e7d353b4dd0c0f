namespace Veyldrift.Net;

/// <summary>
/// Something that the host's game shows or plays outside its scene, as the guest's game is to do at the same moment of the mirrored
/// picture. The host writes it, the guest reads and plays it.
/// </summary>
internal interface ICue<T> where T : struct, ICue<T>
{
    static abstract PresentationKind Kind { get; }

    static abstract T Read(NetReader body);

    void Write(NetWriter body);

    void Play(CoopNetGuest guest);
}
