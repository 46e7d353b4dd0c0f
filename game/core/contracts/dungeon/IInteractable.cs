namespace Veyldrift.Contracts;

/// <summary>Something in the world that a hero can walk up to and use.</summary>
public interface IInteractable : ISceneThing
{
    bool CanInteract { get; }

    /// <summary>What the HUD offers, already translated.</summary>
    string Prompt { get; }

    /// <summary>One of <see cref="UsePriority"/>.</summary>
    int Priority { get; }

    void Interact(IPlayer player);
}
