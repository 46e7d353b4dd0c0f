using Veyldrift.Stats;

namespace Veyldrift.Data;

/// <summary>One of the six hero classes.</summary>
public sealed class ClassDef : Def
{
    public override string Prefix => "class";

    public string SpriteSet { get; init; } = "";
    public Color Color { get; init; } = Color.White;
    public int SortOrder { get; init; }
    public UnlockDef Unlock { get; init; }

    public IReadOnlyList<StatMod> BaseStats { get; init; } = [];

    /// <summary>Applied once for every level above the first.</summary>
    public IReadOnlyList<StatMod> PerLevel { get; init; } = [];

    public string StartingWeaponId { get; init; } = "";

    /// <summary>The hero has affinity with every weapon of these families.</summary>
    public IReadOnlyList<WeaponArchetype> PreferredArchetypes { get; init; } = [];

    public IReadOnlyList<string> SkillIds { get; init; } = [];
    public string PassiveKey { get; init; } = "";

    /// <summary>Only texts use these; the nodes of the tree carry the branch's number.</summary>
    public IReadOnlyList<string> BranchIds { get; init; } = [];

    public string DefaultSkillId => SkillIds.Count > 0 ? SkillIds[0] : "";
    public string DefaultSkinId => field ??= $"skin_{Id}_default";

    public string RoleKey => TextKey("role");
    public string PassiveNameKey => TextKey("passive.name");
    public string PassiveDescKey => TextKey("passive.desc");
}
