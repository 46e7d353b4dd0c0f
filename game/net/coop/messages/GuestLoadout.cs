using Veyldrift.Player;
using Veyldrift.Save;
using Veyldrift.Stats;

namespace Veyldrift.Net;

/// <summary>
/// The guest's hero as its own profile makes it. The host has no such profile: it builds its copy of the hero from this record alone.
/// </summary>
public sealed partial class GuestLoadout
{
    public const int MaxSources = 128;
    public const int MaxMods = 64;
    public const int MaxEffects = 64;
    public const int MaxMarks = 256;

    private readonly List<(string Name, List<StatMod> Mods)> m_Sources = [];

    // Only those that differ from a fresh sheet's.
    private readonly List<(int Stat, float Value)> m_Bases = [];

    public string ClassId { get; private set; } = "";

    public int Level { get; private set; } = 1;

    /// <summary>That of the hero's skin.</summary>
    public string SpriteSet { get; private set; } = "";

    /// <summary>The colour that a full set of gear gives.</summary>
    public Color32 SetTint { get; private set; } = Color.White;

    public string WeaponId { get; private set; } = "";

    /// <summary>How much the worn gear counts towards the pressure of the enemies.</summary>
    public float GearPoints { get; private set; }

    public AimMode Aim { get; private set; } = AimMode.Hybrid;

    /// <summary>The guest aims with a mouse.</summary>
    public bool Desktop { get; private set; }

    public string SkillId { get; private set; } = "";

    public int SkillRank { get; private set; } = 1;

    /// <summary>The keys of the effects that the hero starts with.</summary>
    public List<string> Effects { get; } = [];

    /// <summary>What has come to the guest's profile that comes once for each.</summary>
    public List<string> Marks { get; } = [];

    public GearLookSpec Look { get; private set; }

    public StatSheet BuildSheet()
    {
        var sheet = new StatSheet();
        foreach (var (stat, value) in m_Bases)
            sheet.SetBase((StatType)stat, value);
        foreach (var (name, mods) in m_Sources)
            sheet.AddMods(name, mods);
        return sheet;
    }
}
