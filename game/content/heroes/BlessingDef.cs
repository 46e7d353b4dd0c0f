using Veyldrift.Stats;

namespace Veyldrift.Data;

/// <summary>What players call a boon: a power that lasts for one run.</summary>
public sealed class BlessingDef : Def
{
    public override string Prefix => "blessing";

    public Rarity Rarity { get; init; }
    public string IconKey { get; internal set; } = "";
    public int MaxStacks { get; init; } = 1;

    /// <summary>Given once for every stack.</summary>
    public IReadOnlyList<StatMod> Mods { get; init; } = [];

    public string? EffectKey { get; init; }
    public string? ClassId { get; init; }

    /// <summary>How often random offers hold it; at 0 only event rooms grant it.</summary>
    public float Weight { get; init; } = 1f;

    /// <summary>Offered only when cursed boons are asked for.</summary>
    public bool Cursed { get; internal set; }
}
