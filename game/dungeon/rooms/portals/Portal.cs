namespace Veyldrift.Dungeon;

/// <summary>A portal that forms when a hero comes near and folds away when all have left.</summary>
public sealed class Portal : Component
{
    private Func<bool>? m_Extra;

    /// <summary>May be used again after a use that worked.</summary>
    public bool Reusable { get; set; }

    /// <summary>Never folds once it is open.</summary>
    public bool KeepOpen { get; set; }

    /// <summary>In an online game, only the host may use it.</summary>
    public bool HostStarts { get; set; }

    public WorldInteractable Interactable { get; private set; } = null!;

    public bool IsOpen => false;

    /// <param name="appear">It forms at once, with a bang, whether or not a hero is near.</param>
    public static Portal Create(
        SceneObject parent, Vector2 feet, Color color, string promptKey, Action? onUse, bool appear,
        string? nameKey = null, Color? frameTint = null, string? frameKey = null)
    {
        var portal = new SceneObject(nameof(Portal), parent, feet).Add<Portal>();
        portal.Interactable = WorldInteractable.Add(portal.SceneObject, promptKey, _ => onUse?.Invoke(), 1.1f, new Vector2(0f, 0.4f), priority: 10);
        return portal;
    }

    /// <summary>It can only be used while this holds too.</summary>
    public void SetCondition(Func<bool>? condition) => m_Extra = condition;
}
