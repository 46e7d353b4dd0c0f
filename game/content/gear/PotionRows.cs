/*
 * Fills ContentDB.Potions with one row per drink and then attaches names and descriptions by id.
 * The rows come first because Text needs the potion to be in the table. Amounts and durations
 * appear twice, as numbers in the row and as words in the description, and nothing ties the two
 * together, so they must be changed as a pair.
 */
#nullable enable

using static Veyldrift.Data.PotionKind;
using static Veyldrift.Data.Rarity;

namespace Veyldrift.Data;

internal static class PotionRows
{
    public static void Register()
    {
        //     id           kind       rarity    amount seconds weight icon
        Potion("healing",   Heal,      Common,   0.30f,      0, 1.40f, "item.flask_red");
        // The weights add up to 5.52. By weight alone, healing comes up about 25% of the time
        // (1.40 of 5.52) and the elixir about 2%.
        Potion("mana",      Energy,    Common,   0.50f,      0, 1.20f, "item.flask_blue");
        // Amount is only the heal, 10%; the cures follow from the kind.
        Potion("antidote",  Antidote,  Common,   0.10f,      0, 0.80f, "item.flask_green");
        Potion("rage",      Rage,      Uncommon, 0.30f,     10, 0.60f, "item.flask_yellow");
        Potion("swiftness", Swiftness, Uncommon, 0.25f,     10, 0.60f, "item.flask_big_green");
        Potion("ironskin",  Ironskin,  Uncommon, 0.50f,     12, 0.50f, "item.flask_big_blue");
        // Has 0 seconds because it lasts until the next floor, not because it acts at once.
        Potion("fortune",   Fortune,   Rare,     0.25f,      0, 0.30f, "item.flask_big_yellow");
        Potion("elixir",    Elixir,    Epic,     1.00f,      0, 0.12f, "item.flask_big_red");

        Text("healing",   "Healing Draught",  "Restores 30% of your health.");
        Text("mana",      "Ember Tonic",      "Restores 50% of your energy.");
        Text("antidote",  "Antidote",         "Cures poison, burn and bleeding and heals 10%.");
        Text("rage",      "Draught of Wrath", "+30% damage for 10 seconds.");
        Text("swiftness", "Quicksilver",      "+25% movement speed for 10 seconds.");
        Text("ironskin",  "Ironskin Brew",    "Grants a shield worth 50% of your max shield for 12 seconds.");
        Text("fortune",   "Gambler's Luck",   "+25% gold and magic find until the next floor.");
        Text("elixir",    "Saint's Elixir",   "Fully restores your health, shield and energy.");
    }

    /// <summary>
    /// The icon is passed here because a potion's IconKey can't be set after creation, unlike an
    /// item's.
    /// </summary>
    private static void Potion(string id, PotionKind kind, Rarity rarity, float amount, float seconds, float weight, string icon) =>
        ContentDB.Potions.Add(new()
        {
            Id = id,
            Kind = kind,
            Rarity = rarity,
            Amount = amount,
            Duration = seconds,
            DropWeight = weight,
            IconKey = icon,
        });

    private static void Text(string id, string name, string desc) => ContentDB.Potions.Text(id, name, desc);
}
