namespace Veyldrift.Core;

/// <summary>How much detail the decorative systems build: 0 (least) to <see cref="Highest"/>.</summary>
public static class QualityTier
{
    public const int Highest = 2;

    public static int Current
    {
        get;
        internal set => field = Maths.Clamp(value, 0, Highest);
    } = Highest;

    public static bool PostProcessing => Current > 0;

    internal static void ResetStatics() => Current = Highest;
}
