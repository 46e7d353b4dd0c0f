namespace Veyldrift.Combat;

/// <summary>How hard a body is to stagger.</summary>
public enum GuardKind
{
    /// <summary>It has no guard meter.</summary>
    None,
    Heavy,
    Elite,
    MiniBoss,
}
