using Veyldrift.Contracts;

namespace Veyldrift.Net;

/// <summary>
/// Stands where the host's thing stands that the guest's hero can use, so that the HUD can offer it. The press itself goes to the host.
/// </summary>
public sealed class GuestPrompt : Component, IInteractable
{
    public string Prompt { get; set; } = "";

    public bool CanInteract => true;

    public int Priority => 0;

    /// <summary>The host's game judges the press.</summary>
    public bool IsForGood => false;

    public float NameHeight { get; set; }

    public void Interact(IPlayer player) { }
}
