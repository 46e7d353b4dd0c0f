using Veyldrift.Contracts;
using Veyldrift.Save;

namespace Veyldrift.Flow;

// An ending that was cut off, since the game was closed or a host left, comes again as soon as the town is quiet.
public sealed partial class CinematicDirector
{
    /// <summary>Notes the ending that a victory has earned, until the player has seen it.</summary>
    public void OweEnding(RunResult result)
    {
        if (!ShouldPlayEnding(result, out bool trueEnding))
            return;

        Profile.Data.SetFlag(OwedFlag(trueEnding));
        Profile.MarkDirty();
    }

    private static string SeenFlag(bool trueEnding) => trueEnding ? SeenTrueEndingFlag : SeenEndingFlag;

    private static string OwedFlag(bool trueEnding) => SeenFlag(trueEnding) + ".owed";

    private static bool IsOwed(bool trueEnding) => Profile.IsLoaded && Profile.Data.HasFlag(OwedFlag(trueEnding));

    private static void NoteEndingSeen(bool trueEnding)
    {
        Profile.Data.SetFlag(SeenFlag(trueEnding));
        Profile.Data.Flags.Remove(OwedFlag(trueEnding));
        Profile.MarkDirty();
    }
}
