namespace Veyldrift.Contracts;

/// <summary>Something in the world that a hero can walk up to and use.</summary>
public interface IInteractable : ISceneThing
{
    /// <summary>Of the prompt over a thing without a name.</summary>
    const float PromptHeight = 1.25f;

    bool CanInteract { get; }

    /// <summary>
    /// Using it now leaves, pays, trades or gives up something that nothing brings back. Then a press counts only once the prompt has stood
    /// for a moment, or a hand that presses twice out of habit would do what nobody meant. False for what only asks, or is needed in a fight.
    /// </summary>
    bool IsForGood { get; }

    /// <summary>What the HUD offers, already translated.</summary>
    string Prompt { get; }

    /// <summary>One of <see cref="UsePriority"/>.</summary>
    int Priority { get; }

    /// <summary>How high the name reaches that stands over it; the prompt keeps clear of it.</summary>
    float NameHeight => 0f;

    /// <summary>The ground around its feet that its picture covers, where nobody would see what lies there.</summary>
    Rect HiddenGround => default;

    void Interact(IPlayer player);
}
