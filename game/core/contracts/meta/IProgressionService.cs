using Veyldrift.Data;

namespace Veyldrift.Contracts;

/// <summary>What each class keeps between runs: its level, skill tree, skill and skin; and the pets, which all classes share.</summary>
public interface IProgressionService
{
    /// <summary>A class that is unknown or locked cannot be selected.</summary>
    string SelectedClass { get; set; }

    int MaxLevel { get; }

    /// <summary>The pet's id.</summary>
    string? EquippedPet { get; }

    bool IsClassUnlocked(string? classId);

    /// <summary>Buys the class; true when it is unlocked afterwards.</summary>
    bool TryUnlockClass(string? classId, bool useGems);

    void UnlockClassFree(string? classId, string? reason);

    int Level(string? classId);

    /// <summary>The experience gathered within the current level.</summary>
    long Xp(string? classId);

    long XpToNext(int level);

    /// <summary>Returns the levels gained.</summary>
    int AddXp(string? classId, long amount);

    /// <summary>The points not yet spent.</summary>
    int SkillPoints(string? classId);

    int NodeRank(string? classId, string? nodeId);

    bool CanRankNode(string? classId, string? nodeId, out string? reasonKey);

    bool RankNode(string? classId, string? nodeId);

    int PointsSpentInBranch(string? classId, int branch);

    /// <summary>In gold.</summary>
    int RespecCost(string? classId);

    bool Respec(string? classId);

    IReadOnlyList<SkillDef> AvailableSkills(string? classId);

    SkillDef? EquippedSkill(string? classId);

    void EquipSkill(string? classId, string? skillId);

    int SkillRank(string? classId, string? skillId);

    /// <summary>The effect keys of the keystones that have a rank.</summary>
    IReadOnlyList<string> ActiveKeystones(string? classId);

    bool OwnsSkin(string? skinId);

    /// <summary>The skin's id.</summary>
    string? EquippedSkin(string? classId);

    /// <summary>None goes back to the class's default skin.</summary>
    void EquipSkin(string? classId, string? skinId);

    bool OwnsPet(string? petId);

    /// <summary>None sends the pet home.</summary>
    void EquipPet(string? petId);
}
