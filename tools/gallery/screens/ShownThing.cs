using Veyldrift.Contracts;
using Veyldrift.Localization;

namespace Veyldrift.Gallery;

/// <summary>Something that a hero could use, if it did anything.</summary>
internal sealed class ShownThing : Component, IInteractable
{
    public bool CanInteract => true;
    public string Prompt => Loc.T("ui.core.interact");
    public int Priority => 0;
    public bool IsForGood => false;

    public void Interact(IPlayer player) { }
}
