namespace Veyldrift.Save;

public sealed class SalvagedItem
{
    /// <summary>The class in whose bag it lay.</summary>
    public string? ClassId;

    public ItemInstance? Item;
    public int Shards;
}
