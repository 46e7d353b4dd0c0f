using Veyldrift.Data;

namespace Veyldrift.Player;

/// <summary>How all that a hero wears is painted; the default wears nothing. A colour whose alpha is 0 is none.</summary>
public record struct GearLookSpec
{
    public PieceLook Helm;
    public PieceLook Armor;
    public PieceLook Gloves;
    public PieceLook Boots;

    /// <summary>What the hero's light leans towards.</summary>
    public Color32 Aura;

    /// <summary>The sparkles of a full set.</summary>
    public Color32 Spark;
    public bool FullSet;
    public Rarity BestRarity;

    /// <summary>Two looks with the same hash are painted the same.</summary>
    public readonly int Hash => Mix(Mix(Mix(Mix(17, Helm), Armor), Gloves), Boots);

    public readonly bool IsEmpty => !(Helm.Worn || Armor.Worn || Gloves.Worn || Boots.Worn);

    private static int Mix(int hash, in PieceLook piece) => unchecked(31 * hash + (piece.Worn ? piece.Key : 0));
}
