/*
 * Fills the pet table with eight companions. Register first adds a PetDef for each through Pet,
 * then gives the same ids their name and description through Text, so an id must be spelt alike in
 * both blocks. The numbers that a player reads in a description are typed by hand, apart from the
 * StatMod that carries the real bonus.
 */
#nullable enable

using Veyldrift.Stats;
using static Veyldrift.Data.CurrencyCost;
using static Veyldrift.Stats.StatMod;
using static Veyldrift.Stats.StatType;

namespace Veyldrift.Data;

internal static class PetRows
{
    public static void Register()
    {
        //  id                   sprites               light     cost         source     order bonus
        Pet("pet_ember_fox",     "pet.dog_orange",     0xFFB060, Gems(0),     "starter",    0, Pct(GoldFind, 0.05f));
        Pet("pet_ember_hound",   "pet.dog_black",      0xFF7040, Gems(0),     "pass",       1, Pct(Damage, 0.05f));
        // The "shop" rows are the ones with a price; the starter, pass and secret pets carry
        // Gems(0), so Source and not a zero cost tells how they are won.
        Pet("pet_veyl_cat",      "pet.cat_black",      0xB07CFF, Gems(250),   "shop",       2, Pct(MagicFind, 0.05f));
        Pet("pet_grave_raccoon", "pet.racoon",         0xD6C69A, Gold(6000),  "shop",       3, Flat(PickupRadius, 0.3f));
        Pet("pet_bog_frog",      "pet.frog",           0x8FE06A, Gems(200),   "shop",       4, Pct(PoisonDamage, 0.05f));
        Pet("pet_sun_cub",       "pet.lion_cub",       0xFFE08A, Gems(400),   "shop",       5, Flat(MaxHealth, 10));
        Pet("pet_iron_boar",     "pet.wild_boar_gray", 0xC0C0C0, Gold(10000), "shop",       6, Flat(MaxShield, 10));
        // Pct takes a fraction, so 0.1f is the "+10% XP" of the text, while Flat(MaxHealth, 10)
        // adds 10 points.
        Pet("pet_hearth_wisp",   "pet.parrot_red",     0xFF9A3D, Gems(0),     "secret",     7, Pct(XpGain, 0.1f));

        Text("pet_ember_fox",     "Ember Fox",     "A fox with a coal for a heart. +5% gold found.");
        Text("pet_ember_hound",   "Ember Hound",   "Loyal beyond death. +5% damage.");
        Text("pet_veyl_cat",      "Veyl Cat",      "It sees what hides in the dark. +5% magic find.");
        Text("pet_grave_raccoon", "Grave Raccoon", "Steals from the dead so you don't have to. +0.3 pickup radius.");
        Text("pet_bog_frog",      "Bog Frog",      "Smells of the Plague Sewers. +5% poison damage.");
        Text("pet_sun_cub",       "Sunlion Cub",   "A last cub of the Saint's lions. +10 max health.");
        Text("pet_iron_boar",     "Iron Boar",     "Stubborn and thick-skinned. +10 shield.");
        Text("pet_hearth_wisp",   "Hearth Wisp",   "Born from gold tossed into the Hearth. +10% XP.");
    }

    /// <summary>
    /// Wraps the single bonus in a list, because PetDef.Bonus can hold several but a row here gives
    /// just one.
    /// </summary>
    private static void Pet(string id, string sprites, uint light, CurrencyCost cost, string source, int order, StatMod bonus) =>
        ContentDB.Pets.Add(new()
        {
            Id = id,
            SpriteSet = sprites,
            LightColor = Color.FromRgb(light),
            Cost = cost,
            Source = source,
            SortOrder = order,
            Bonus = [bonus],
        });

    private static void Text(string id, string name, string desc) => ContentDB.Pets.Text(id, name, desc);
}
