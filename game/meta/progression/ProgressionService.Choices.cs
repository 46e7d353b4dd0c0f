/*
 * Answers which skills, skins and pets a hero may use and which are chosen, and stores new
 * choices. Readers check the saved choice against what is owned or unlocked now and fall back when
 * it no longer holds, without mending the profile. The Equip methods refuse with an error sound,
 * leave quietly if nothing would change, and otherwise write, mark the profile dirty and play a
 * sound.
 */
using Veyldrift.Data;
using Veyldrift.Save;
using Veyldrift.Contracts;

namespace Veyldrift.Meta;

// What a hero casts and wears, and who comes along.
public sealed partial class ProgressionService
{
    private const string OwnedByAll = "default";

    public string? EquippedPet => OwnsPet(Profile.Data.EquippedPet) ? Profile.Data.EquippedPet : null;

    public IReadOnlyList<SkillDef> AvailableSkills(string? classId)
    {
        if (!ContentDB.Classes.TryGet(classId, out var hero))
            return [];

        // A single rank in a node is enough to open its skill.
        var unlocked = NodesOf(classId).Where(node => NodeRank(classId, node.Id) > 0).Select(static node => node.UnlockSkillId);
        return
        [
            .. unlocked.Prepend(hero.DefaultSkillId).Distinct()
                .Select(static id => ContentDB.Skills.TryGet(id, out var skill) ? skill : null).OfType<SkillDef>()
                .OrderBy(skill => hero.SkillIds.ToList().IndexOf(skill.Id) is >= 0 and var place ? place : int.MaxValue),
        ];
    }

    public SkillDef? EquippedSkill(string? classId)
    {
        var available = AvailableSkills(classId);
        // The first available skill stands in when the saved one is unset or its node has lost its
        // ranks; null is left only if there are none.
        return available.FirstOrDefault(skill => skill.Id == Saved(classId)?.EquippedSkill) ?? available.FirstOrDefault();
    }

    public void EquipSkill(string? classId, string? skillId)
    {
        // This also turns away an unknown class, whose list is empty, before GetClass is reached.
        if (!AvailableSkills(classId).Any(skill => skill.Id == skillId))
        {
            Cue.UiSound("sfx.ui_error");
            return;
        }

        var saved = Profile.Data.GetClass(classId);
        if (saved.EquippedSkill == skillId)
            return;

        saved.EquippedSkill = skillId;
        Profile.MarkDirty();
        Cue.UiSound("sfx.ui_equip");
    }

    public int SkillRank(string? classId, string? skillId)
    {
        if (string.IsNullOrEmpty(skillId))
            return 1;

        // Every skill starts at rank 1, and each rank in a node that upgrades it adds one: nodes
        // at 2 and 1 make 4, cut to 3 if MaxRank is 3. A skill unknown to the content isn't cut.
        int rank = 1 + NodesOf(classId).Where(node => node.UpgradeSkillId == skillId).Sum(node => NodeRank(classId, node.Id));
        return ContentDB.Skills.TryGet(skillId, out var skill) ? Maths.Clamp(rank, 1, Math.Max(1, skill.MaxRank)) : rank;
    }

    public IReadOnlyList<string> ActiveKeystones(string? classId) =>
    [
        .. NodesOf(classId).Where(node => !string.IsNullOrEmpty(node.KeystoneKey) && NodeRank(classId, node.Id) > 0)
            .Select(static node => node.KeystoneKey!).Distinct(),
    ];

    /// <summary>
    /// A skin is owned if its source is the common one, if it is the default of any class, or if
    /// the profile lists it.
    /// </summary>
    public bool OwnsSkin(string? skinId) => !string.IsNullOrEmpty(skinId) && (
        (ContentDB.Skins.TryGet(skinId, out var skin) && OwnedByAll.Equals(skin.Source, StringComparison.OrdinalIgnoreCase)) ||
        ContentDB.Classes.All.Any(hero => hero.DefaultSkinId == skinId) ||
        Profile.Data.OwnedSkins.Contains(skinId));

    public string? EquippedSkin(string? classId)
    {
        string? saved = Saved(classId)?.EquippedSkin;
        // Owning isn't enough, as a skin may belong to another class; both must hold or the class
        // default is worn.
        return OwnsSkin(saved) && Fits(classId, saved) ? saved : ContentDB.Classes.Get(classId)?.DefaultSkinId;
    }

    public void EquipSkin(string? classId, string? skinId)
    {
        if (!ContentDB.Classes.TryGet(classId, out _))
            return;

        bool isDefault = string.IsNullOrEmpty(skinId);
        if (!isDefault && !(OwnsSkin(skinId) && Fits(classId, skinId)))
        {
            Cue.UiSound("sfx.ui_error");
            return;
        }

        var saved = Profile.Data.GetClass(classId);
        // The default is stored as null when no id is given, so the skin is looked up from the
        // class at each reading.
        string? wanted = isDefault ? null : skinId;
        if (saved.EquippedSkin == wanted)
            return;

        saved.EquippedSkin = wanted;
        Profile.MarkDirty();
        Cue.UiSound("sfx.ui_equip");
        // Sent after the write, with the skin that is really worn, so null arrives as the class
        // default.
        EventBus.Publish(new SkinChangedEvent(classId!, EquippedSkin(classId) ?? ""));
    }

    public bool OwnsPet(string? petId) => !string.IsNullOrEmpty(petId) && Profile.Data.OwnedPets.Contains(petId);

    public void EquipPet(string? petId)
    {
        string? wanted = string.IsNullOrEmpty(petId) ? null : petId;
        if (wanted is not null && !OwnsPet(wanted))
        {
            Cue.UiSound("sfx.ui_error");
            return;
        }

        // Null and an empty string both mean no pet, and are made equal here so that taking off
        // nothing doesn't dirty the profile.
        if (wanted == (string.IsNullOrEmpty(Profile.Data.EquippedPet) ? null : Profile.Data.EquippedPet))
            return;

        Profile.Data.EquippedPet = wanted;
        Profile.MarkDirty();
        Cue.UiSound(wanted is null ? "sfx.ui_click" : "sfx.ui_equip");
    }

    /// <summary>
    /// A skin the content doesn't know has no class to compare, so it fits only where it is that
    /// class's default.
    /// </summary>
    private static bool Fits(string? classId, string? skinId) => ContentDB.Skins.TryGet(skinId, out var skin)
        ? string.IsNullOrEmpty(skin.ClassId) || skin.ClassId == classId
        : ContentDB.Classes.Get(classId)?.DefaultSkinId == skinId;
}
