namespace Veyldrift.Contracts;

public static class CinematicState
{
    /// <summary>Written by the cinematic director alone.</summary>
    public static bool Playing { get; internal set; }

    internal static void ResetStatics() => Playing = false;
}
