using Veyldrift.Contracts;
using Veyldrift.Save;

namespace Veyldrift.Dungeon;

public static partial class DRefs
{
    /// <summary>Notes what the party has found in the profiles of both its heroes. True when it is new to this one.</summary>
    public static bool Remember(string flag)
    {
        Party.ShareFlag(flag);
        if (!Profile.Data.SetFlag(flag))
            return false;

        Profile.MarkDirty();
        return true;
    }
}
