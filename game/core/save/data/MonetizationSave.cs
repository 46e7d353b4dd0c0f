namespace Veyldrift.Save;

public sealed class MonetizationSave
{
    /// <summary>0 means that the free chest is ready now.</summary>
    public long FreeChestReadyUtc;
}
