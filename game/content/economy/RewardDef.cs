namespace Veyldrift.Data;

/// <summary>One reward of a secret, mission, calendar day or season tier, or one thing that a chest paid out.</summary>
public record struct RewardDef
{
    public RewardKind Kind;
    public CurrencyType Currency;

    /// <summary>The item, skin, pet, chest, class or potion; null for the other kinds.</summary>
    public string? Id;

    public int Amount;

    /// <summary>The lowest rarity of random gear.</summary>
    public Rarity MinRarity;

    /// <summary>Some tiers of a season give nothing on one of their two tracks.</summary>
    public readonly bool IsNothing => Amount <= 0 && string.IsNullOrEmpty(Id);

    public static RewardDef Gold(int amount) => Of(CurrencyType.Gold, amount);
    public static RewardDef Gems(int amount) => Of(CurrencyType.Gems, amount);
    public static RewardDef Shards(int amount) => Of(CurrencyType.Shards, amount);
    public static RewardDef Sigils(int amount) => Of(CurrencyType.Sigils, amount);

    public static RewardDef Item(string id) => Of(RewardKind.Item, id, 1);
    public static RewardDef Skin(string id) => Of(RewardKind.Skin, id, 1);
    public static RewardDef Pet(string id) => Of(RewardKind.Pet, id, 1);
    public static RewardDef UnlockClass(string id) => Of(RewardKind.ClassUnlock, id, 1);
    public static RewardDef Chest(string id, int count = 1) => Of(RewardKind.Chest, id, count);

    public static RewardDef Gear(Rarity min, int count = 1) => new() { Kind = RewardKind.RandomGear, Amount = count, MinRarity = min };
    public static RewardDef PassXp(int amount) => new() { Kind = RewardKind.PassXp, Amount = amount };

    private static RewardDef Of(CurrencyType currency, int amount) =>
        new() { Kind = RewardKind.Currency, Currency = currency, Amount = amount };

    private static RewardDef Of(RewardKind kind, string id, int amount) => new() { Kind = kind, Id = id, Amount = amount };
}
