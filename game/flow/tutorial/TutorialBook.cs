using Veyldrift.Contracts;

namespace Veyldrift.Flow;

/// <summary>The topics of the tutorial cards, in the order of the library, and where their texts and pictures lie.</summary>
public static class TutorialBook
{
    /// <summary>The lessons of the first runs, to be read again.</summary>
    public const string Controls = "controls";

    public static IReadOnlyList<Entry> All { get; } =
    [
        new(Controls, "ui.hub.settings.controls", Pages: 1)
        {
            Lines = ["ui.flow.tut.move", "ui.flow.tut.attack", "ui.flow.tut.dash", "ui.flow.tut.skill", "ui.flow.tut.swap", "tut.controls.more"],
        },
        new("smith",     "ui.dungeon.npc.blacksmith.name", Pages: 4),
        new("abbess",    "ui.dungeon.npc.abbess.name",     Pages: 3),
        new("alchemist", "ui.dungeon.npc.alchemist.name",  Pages: 3),
        new("merchant",  "ui.dungeon.npc.merchant.name",   Pages: 1),
        new("tailor",    "ui.dungeon.npc.tailor.name",     Pages: 1),
        new("herald",    "ui.dungeon.npc.herald.name",     Pages: 1),
        new("heroes",    "tut.heroes.name",                Pages: 2),
        new("run_smith", "tut.run_smith.name",             Pages: 3),
        new("energy",    "tut.energy.name",                Pages: 3),
    ];

    public static bool TryGet(string? id, out Entry entry)
    {
        foreach (var topic in All)
        {
            if (topic.Id == id)
            {
                entry = topic;
                return true;
            }
        }

        entry = default;
        return false;
    }

    /// <summary>The profile's flag for a topic that has been seen.</summary>
    public static string Flag(string id) => "tut.c." + id;

    /// <param name="page">Counted from 1, here and below.</param>
    public static string TitleKey(string id, int page) => FormattableString.Invariant($"tut.{id}.{page}.title");

    public static string BodyKey(string id, int page) => FormattableString.Invariant($"tut.{id}.{page}.body");

    public static string ImagePath(string id, int page) => FormattableString.Invariant($"Tutorials/{id}_{page}");

    public static string? ForHubPanel(HubPanel panel) => panel switch
    {
        HubPanel.ClassSelect => "heroes",
        HubPanel.Inventory   => "smith",
        HubPanel.Alchemist   => "alchemist",
        HubPanel.SkillTree   => "abbess",
        HubPanel.Shop        => "merchant",
        HubPanel.Wardrobe    => "tailor",
        HubPanel.Missions    => "herald",
        _                    => null,
    };

    public readonly record struct Entry(string Id, string NameKey, int Pages)
    {
        /// <summary>The texts of a topic without pictures.</summary>
        public IReadOnlyList<string>? Lines { get; init; }
    }
}
