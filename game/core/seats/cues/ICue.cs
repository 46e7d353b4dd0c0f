namespace Veyldrift.Net;

/// <summary>
/// Something that the host's game shows or plays outside its scene, as the guest's game is to do at the same moment of the mirrored
/// picture. <see cref="NetHooks.Raise"/> sends it.
/// </summary>
public interface ICue<T> where T : struct, ICue<T>
{
    static abstract PresentationKind Kind { get; }

    /// <summary>The guest's own game makes it for what its hero does.</summary>
    static virtual bool IsPredicted => false;

    static abstract T Read(NetReader body);

    /// <summary>Nobody would miss this one, so it is not sent again when it gets lost.</summary>
    static virtual bool MayGetLost(in T cue) => false;

    /// <summary>Whether anything of it is to be seen or heard there.</summary>
    static virtual bool Reaches(in T cue, Rect view) => true;

    void Write(NetWriter body);
}
