namespace Veyldrift.UI;

public static class InventoryPanel
{
    /// <summary>It is being opened as the bag, and not at the smith's.</summary>
    public static bool OpenFromBag { get; set; }

    internal static void ResetStatics() => OpenFromBag = false;
}
