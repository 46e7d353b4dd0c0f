namespace Veyldrift.Contracts;

/// <summary>Something in the world that a hero can walk up to and use.</summary>
public interface IInteractable : ISceneThing
{
    bool CanInteract { get; }

    /// <summary>What the HUD offers, already translated.</summary>
    string Prompt { get; }

    /// <summary>Of two in reach, the higher wins.</summary>
    int Priority { get; }

    void Interact(IPlayer player);
}
