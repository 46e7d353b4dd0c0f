namespace Veyldrift.Contracts;

/// <summary>Sent to the online guest by number: add at the end only.</summary>
public enum HubPanel
{
    None,
    RunSetup,
    ClassSelect,
    Inventory,
    Forge,
    Alchemist,
    SkillTree,
    Shop,
    Wardrobe,
    Missions,
    SeasonPass,
    Calendar,
    Achievements,
    Codex,
    Settings,
    Credits,
}
