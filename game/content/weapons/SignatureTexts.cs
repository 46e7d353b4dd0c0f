/*
 * Holds the names and descriptions of the weapon signatures and the keys to look them up. Register
 * stores the default texts through Text, which uses the same NameKey and DescKey that are open to
 * callers, so writing and reading cannot drift apart. Both keys rest on Key, which derives its
 * part from the enum member. Register must have run before the default texts can be found.
 */
#nullable enable

using Veyldrift.Localization;
using static Veyldrift.Data.WeaponSignature;

namespace Veyldrift.Data;

public static class SignatureTexts
{
    /// <summary>
    /// This builds a string and looks nothing up, so a signature without a line in Register still
    /// gets a key, one that has no default text from here.
    /// </summary>
    public static string NameKey(WeaponSignature signature) => Key(signature) + ".name";

    public static string DescKey(WeaponSignature signature) => Key(signature) + ".desc";

    internal static void Register()
    {
        // Stored as "weapon.sig.whirlwind.name" and "weapon.sig.whirlwind.desc".
        Text(Whirlwind,   "Whirlwind",   "The third swing of a combo is a full spin that hits all around you.");
        // The figures in these descriptions are plain text and are not computed from the weapon's
        // behaviour. Whoever tunes an effect has to change its sentence too.
        Text(Momentum,    "Momentum",    "Each hit in a row speeds up your next attacks, up to +30%.");
        Text(DrawCut,     "Draw Cut",    "Your first attack after a short pause always crits and deals +50% damage.");
        Text(Execute,     "Execute",     "Deals +75% damage to enemies below 35% health.");
        // The player sees "Cruelty", but the keys come from the member and begin with
        // "weapon.sig.exploit".
        Text(Exploit,     "Cruelty",     "Deals +40% damage to enemies already suffering this weapon's status.");
        Text(Ambush,      "Ambush",      "Hits on enemies at full health always crit.");
        Text(Quake,       "Quake",       "The third swing of a combo also slams a shockwave into the ground.");
        Text(Lunge,       "Lunge",       "Your thrusts, or the third swing of a combo, carry you forward.");
        Text(Sweep,       "Sweep",       "Every third thrust is a wide sweep that hits everything in front of you.");
        Text(Reap,        "Reap",        "Your hits drag enemies toward you.");
        Text(Shatter,     "Shatter",     "Stunned, frozen or chilled enemies take +60% damage and burst in a small shockwave.");
        Text(Fissure,     "Fissure",     "The impact runs on along your aim as three more shockwaves.");
        Text(Burst,       "Burst",       "Each pull of the trigger fires a three-round burst.");
        // The hyphen is in the label alone; the key part is "spinup".
        Text(SpinUp,      "Spin-Up",     "Holding fire speeds the weapon up, from 80% to 145% of its rate.");
        Text(Echo,        "Echo",        "Every fourth shot repeats itself a moment later.");
        Text(Volley,      "Volley",      "A full charge looses two extra arrows in a fan.");
        Text(Crush,       "Crush",
            "The third swing of a combo is an overhead smash: a shockwave that stuns. Stunned enemies take +50% damage.");
        Text(Cluster,     "Cluster",     "Every impact scatters a ring of bomblets that go off a moment later.");
        Text(Singularity, "Singularity", "Every impact opens a vortex that drags enemies in, then implodes.");
        Text(Meteor,      "Meteor",      "Where your shot lands, a meteor falls a moment later and leaves the ground burning.");
        Text(Railgun,     "Railgun",     "A full charge fires an instant rail through every enemy in line, up to the first wall.");
        Text(Nova,        "Nova",        "A full charge also releases a ring of twelve shots all around you.");
        Text(Ricochet,    "Ricochet",
            "Each hit sends it on to the nearest other enemy, harder each time, three times; then it flies home.");
        Text(Lash,        "Lash",        "The tip of the lash cracks for a critical, heavier blow; up close it only stings.");
        Text(Boneburst,   "Boneburst",   "Enemies it kills burst into a ring of bone shards, and those can set off more.");
        Text(Recall,      "Recall",      "Its shards fly back to you, cutting through enemies again on the way.");
        Text(Harpoon,     "Harpoon",
            "The first enemy hit is yanked to you and staggered. A boss is too heavy: it pulls you in instead.");
        Text(Orbit,       "Orbit",       "Its blades circle you for a few seconds, cutting everything they touch, then fly out.");
        Text(Mine,        "Mine",        "Its shots stop and lie armed, bursting when an enemy comes near or when they run out.");

        // Not an interpolated string, so {0} and {1} stay in the stored text as slots to be filled
        // on display. A translation must keep both, and the colour tags around the first.
        Loc.AddDefault("ui.weapon.signature_line", "<color=#8FD8FF>{0}:</color> {1}");
        // This belongs to a weapon family and not to a signature, so it is stored under a full
        // key, as one text with its heading inside. At +10% a hit, the cap of +40% is reached
        // after four.
        Loc.AddDefault("ui.weapon.family_axe",
            "<color=#FF8A7A>Axe:</color> each hit on the same enemy rends it (+10% damage, " +
            "up to +40%); a kill cleaves into the nearest enemy.");
    }

    /// <summary>
    /// One call writes both texts, so a signature listed above has a name as well as a description.
    /// </summary>
    private static void Text(WeaponSignature signature, string name, string desc)
    {
        Loc.AddDefault(NameKey(signature), name);
        Loc.AddDefault(DescKey(signature), desc);
    }

    /// <summary>
    /// Renaming a member changes its keys, and translations stored under the old ones would no
    /// longer be found. The invariant casing keeps the result independent of the player's language
    /// settings.
    /// </summary>
    private static string Key(WeaponSignature signature) => $"weapon.sig.{signature.ToString().ToLowerInvariant()}";
}
