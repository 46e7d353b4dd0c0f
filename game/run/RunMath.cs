namespace Veyldrift.Run;

/// <summary>The formulas of a run.</summary>
public static class RunMath
{
    private const int FloorsInAct = 4;
    private const int SecretAct = 8;
    private const int FloorsInSecretAct = 9;

    /// <summary>Counted from 0. An ordinary act takes four numbers however short it is, and its boss has the last.</summary>
    public static int GlobalFloorOf(int act, int floorInAct, bool bossFloor)
    {
        act = Math.Clamp(act, 1, SecretAct);
        int floor = act == SecretAct ? Math.Clamp(floorInAct, 1, FloorsInSecretAct)
            : bossFloor ? FloorsInAct
            : Math.Clamp(floorInAct, 1, FloorsInAct);
        return (act - 1) * FloorsInAct + floor - 1;
    }
}
