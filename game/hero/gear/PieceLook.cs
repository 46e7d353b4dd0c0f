namespace Veyldrift.Player;

/// <summary>How one worn piece is painted. A colour whose alpha is 0 is none.</summary>
public record struct PieceLook
{
    /// <summary>Whether a piece is worn at all; if not, the rest means nothing.</summary>
    public bool Worn;
    public Ramp Mat;
    public HelmCoverage Coverage;
    public HelmOrnament Ornament;

    /// <summary>The helm takes the place of the plume that the hero is drawn with.</summary>
    public bool NoPlume;

    /// <summary>The helm is of cloth, and has a long tip where others have the plume.</summary>
    public bool HasPeak;
    public bool PauldronB;
    public bool PauldronF;
    public bool Cape;
    public Color32 CapeColor;

    /// <summary>Shines from the eyes or the visor of a helm.</summary>
    public Color32 Glow;

    /// <summary>How thickly the trim colour is worked into the light parts, 0 to 3.</summary>
    public byte Filigree;

    /// <summary>Two pieces with the same key look the same.</summary>
    public int Key;
}
