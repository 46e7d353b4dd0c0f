/*
 * Fills ContentDB.Secrets with things to discover and people to rescue. Register lists them
 * through two helpers: Rescue sets a flag under "npc." and a fixed gem reward, Secret a flag under
 * "secret." and a reward of its own. Both end in Add, which stores the row, its name and codex
 * text, and lastly the hint. The flags mark a find in the profile, so the strings they are made of
 * must stay stable.
 */
#nullable enable

using Veyldrift.Localization;
using static Veyldrift.Data.RewardDef;

namespace Veyldrift.Data;

/// <summary>Each row ends with what the codex says once it is found, and the hint that it gives before.</summary>
internal static class SecretRows
{
    /// <summary>
    /// Only Rescue reads this. The pilgrim, the gravedigger and the imp state their 20 gems in
    /// their own rows and would not follow a change here.
    /// </summary>
    private const int RescueGems = 20;

    public static void Register()
    {
        Rescue("alchemist", "Alchemist Isolde", npc: "alchemist",
            "Freed from her chains beside a hoard. She now brews flask upgrades at Emberhold.",
            "Chains rattle beside a treasure chest in the first act.");
        // The row's id and the npc differ: this secret is "abbess", but its flag is "npc.bishop".
        // The tailor is likewise flagged as "npc.magic_shopkeeper".
        Rescue("abbess", "Abbess Maren", npc: "bishop",
            "Found praying beyond the first lord's lair. She keeps the Rites of the Rirorod at Emberhold.",
            "A prayer echoes past the lord of the first act.");
        Rescue("merchant", "Merchant Fenwick", npc: "merchant",
            "Freed from the brute of the second act. His stall at Emberhold is open again.",
            "Someone haggles with his captor deep in the second act.");
        Rescue("tailor", "Tailor Wren", npc: "magic_shopkeeper",
            "Cut loose from a hidden cell. She sews cloaks and keeps companions at Emberhold.",
            "A thread leads behind a cracked wall, somewhere in the second or third act.");

        // The reward names the class by the id that its skins use as well.
        Secret("beaked_mask", "The Beaked Mask", UnlockClass("plague"),
            "You found the mask of the last physician. The Plague Doctor joins the Rirorod.",
            "Something rots behind a cracked wall in the sewers...");
        // Each of the three sigil secrets grants one, so finding them all gives the three that the
        // text speaks of.
        Secret("sigil_crypts", "Sigil of Bone", Sigils(1),
            "One of three sigils that open the way to the Hollow Crown. Carry all three in one descent.",
            "A cracked wall in the first act hides more than bones.");
        Secret("sigil_wood", "Sigil of Thorn", Sigils(1),
            "One of three sigils that open the way to the Hollow Crown. Carry all three in one descent.",
            "Something whispers behind a cracked wall in the second act.");
        Secret("sigil_cinder", "Sigil of Ash", Sigils(1),
            "One of three sigils that open the way to the Hollow Crown. Carry all three in one descent.",
            "Something smolders behind a cracked wall in the third act.");
        // Though the text tells of a rescue, this goes through Secret, so its flag is
        // "secret.pilgrim" and not "npc.pilgrim".
        Secret("pilgrim", "The Lost Pilgrim", Gems(20),
            "You rescued a pilgrim from the crypts. He now keeps the Codex at Emberhold.",
            "Someone is praying in the dark.");
        Secret("gravedigger", "The Gravedigger", Gems(20),
            "Rescued from below. He offers the Daily Challenge.",
            "Fresh earth, somewhere in the second act.");
        Secret("caged_imp", "The Caged Imp", Gems(20),
            "A talking imp in a cage. He talks more than he should.",
            "Something giggles behind the bars.");
        // Skin comes from RewardDef here, and its id must match a row in SkinRows.
        Secret("saints_altars", "The Forgotten Saint", Skin("skin_knight_ashen_saint"),
            "You prayed at three broken altars in one descent.",
            "Kneel where no one kneels anymore.");
        Secret("hearth_coins", "Offering to the Hearth", Pet("pet_hearth_wisp"),
            "You fed the Hearth with gold on ten different days.",
            "The Hearth hungers for more than wood.");
    }

    private static void Rescue(string id, string name, string npc, string desc, string hint) =>
        Add(id, name, "npc." + npc, Gems(RescueGems), desc, hint);

    private static void Secret(string id, string name, RewardDef reward, string desc, string hint) =>
        Add(id, name, "secret." + id, reward, desc, hint);

    private static void Add(string id, string name, string flag, RewardDef reward, string desc, string hint)
    {
        // A row can hold several rewards, but these helpers pass one, which is wrapped in a list
        // here.
        ContentDB.Secrets.Add(new() { Id = id, Flag = flag, Rewards = [reward] });
        // Text handles name and description; the hint has a key of its own, read from the row that
        // Text returns, and is added separately.
        Loc.AddDefault(ContentDB.Secrets.Text(id, name, desc).HintKey, hint);
    }
}
