using Veyldrift.Data;

namespace Veyldrift.Save;

public sealed class ClassSave
{
    public string? Id;
    public bool Unlocked;
    public int Level = 1;

    /// <summary>Gathered towards the next level.</summary>
    public long Xp;

    /// <summary>Unspent ones.</summary>
    public int SkillPoints;

    public Dictionary<string, int> NodeRanks = [];
    public string? EquippedSkill;
    public string? EquippedSkin;
    public Dictionary<GearSlot, long> Equipped = [];
    public List<ItemInstance> Items = [];
    public int MaxGloomUnlocked;

    /// <summary>Where the gate stands. None chooses the highest that is open, as after a victory has opened it.</summary>
    public int? ChosenGloom;

    public int RunsCompleted;
    public int RunsStarted;

    public int Rank(string nodeId) => NodeRanks.GetValueOrDefault(nodeId);

    public long EquippedUid(GearSlot slot) => Equipped.GetValueOrDefault(slot);
}
