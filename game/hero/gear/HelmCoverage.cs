namespace Veyldrift.Player;

/// <summary>How much of the head a helm hides.</summary>
public enum HelmCoverage : byte
{
    /// <summary>Hair and face show.</summary>
    Open,

    /// <summary>The hair is hidden.</summary>
    Head,

    /// <summary>The face too; the eyes become a visor.</summary>
    Closed,
}
