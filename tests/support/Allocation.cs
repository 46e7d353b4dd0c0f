namespace Veyldrift.Tests;

public static class Allocation
{
    /// <summary>The bytes that the action allocates once it has warmed up.</summary>
    public static long Of(Action action)
    {
        action();
        long before = GC.GetAllocatedBytesForCurrentThread();
        action();
        return GC.GetAllocatedBytesForCurrentThread() - before;
    }
}
