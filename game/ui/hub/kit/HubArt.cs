using Veyldrift.Data;

namespace Veyldrift.UI;

/// <summary>The pictures of what the hub's panels list. Each has a plainer one to fall back on.</summary>
public static class HubArt
{
    public static Sprite? SkillIcon(SkillDef? skill) => skill is null
        ? null
        : CoreSprites.Or(skill.IconKey, CoreSprites.Or("icon.skill." + skill.Id, CoreSprites.Try("ui.btn_skill")));

    /// <summary>A node without a picture of its own shows the skill that it teaches or improves.</summary>
    public static Sprite? NodeIcon(SkillNodeDef? node)
    {
        if (node is null)
            return null;

        var skill = ContentDB.Skills.Get(node.UnlockSkillId) ?? ContentDB.Skills.Get(node.UpgradeSkillId);
        return CoreSprites.Or(node.IconKey, SkillIcon(skill).OrNone() ?? CoreSprites.Try("ui.icon_star"));
    }

    public static Sprite? ChestIcon(ChestDef? chest) => chest is null
        ? null
        : CoreSprites.Or("icon.chest." + chest.Id, CoreSprites.Or(chest.IconKey, CoreSprites.Try("prop.chest_full_open")));
}
