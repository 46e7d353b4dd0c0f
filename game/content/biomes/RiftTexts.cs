/*
 * Registers the default wording for rifts: door prompts, the confirmation dialog, the cinematic,
 * and the codex pages for relics. `Register` hands each text to `Loc` under a plain string key, so
 * a renamed key still compiles here but no longer matches any lookup of the old name.
 */
#nullable enable

using Veyldrift.Localization;

namespace Veyldrift.Data;

/// <summary>What the prompts, the cinematic and the codex say about rifts and their relics.</summary>
internal static class RiftTexts
{
    public static void Register()
    {
        Loc.AddDefault("ui.dungeon.prompt.enter_rift", "Enter the rift");
        Loc.AddDefault("ui.dungeon.prompt.rift_exit",  "Return to the descent");
        Loc.AddDefault("msg.dungeon.rift_opened",      "The world tears open.");
        Loc.AddDefault("ui.run.rift_title",            "Enter the rift?");
        // The `\n` splits the body into two lines. The text promises that the floor is replaced
        // and that a fall ends the descent, so it has to change along with those rules.
        Loc.AddDefault("ui.run.rift_body",
            "A realm the Veyl swallowed whole lies beyond. It takes the place of this floor, and there is no way back.\n" +
            "Its relics exist nowhere else, but few who cross come back: if you fall in there, the descent ends.");
        Loc.AddDefault("ui.run.rift_enter",            "Enter");
        // `{0}` takes the act, so act 3 reads "Act 3 — Beyond the Rift".
        Loc.AddDefault("ui.run.banner_rift",           "Act {0} — Beyond the Rift");
        Loc.AddDefault("msg.run.rift_closed",          "Behind you, the rift seals forever.");

        Loc.AddDefault("ui.run.rift_body_lifeline",
            "A gentler realm the Veyl keeps for itself lies beyond. It takes the place of this floor, and there is no way back.\n" +
            "Its guardian holds treasures worth the risk, and its relics exist nowhere else. If you fall in there, the descent ends.");
        // The three lines are numbered in reading order. The second says "two" in plain words, so
        // it won't follow a change in the number of gentler realms.
        Loc.AddDefault("cine.lifeline.1",           "Every fall teaches the Veyl, Rirorod... and it teaches me too.");
        Loc.AddDefault("cine.lifeline.2",           "Two gentler rifts have torn open below: a starlit orrery, and a dream of gold.");
        Loc.AddDefault("cine.lifeline.3",           "Seek them on your next descent. What they guard can carry you further than ever.");

        Loc.AddDefault("msg.rift.hug",               "Hug!");
        Loc.AddDefault("ui.meta.item.subtitle_rift", "{0} Rift {1}");
        Loc.AddDefault("ui.core.rarity.rift",        "Rift");
        Loc.AddDefault("ui.weapon.rift",             "Rift");
        // With 3 found of 12 this reads "Relics 3/12"; swapping the placeholders would turn the
        // count around.
        Loc.AddDefault("ui.hub.codex.relic_counts",  "Relics {0}/{1}");
        Loc.AddDefault("ui.hub.codex.pick_relic",    "Choose a relic.");
        Loc.AddDefault("ui.hub.codex.relic_unknown", "You have not found this relic yet. Relics of the rifts are found nowhere else.");
        Loc.AddDefault("ui.hub.codex.relic_from",    "Found only in: {0}");
        Loc.AddDefault("ui.hub.codex.no_relics",     "No rift has been charted yet.");
        Loc.AddDefault("ui.core.stat.hunters",       "Hunters slain");
    }
}
