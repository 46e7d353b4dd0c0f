namespace Veyldrift.UI;

public sealed class CoreDialoguePopup : CoreView, ICoreModal
{
    public bool ModalOpen => false;

    public void Enqueue(string? speaker, string? text, Sprite? portrait, Action? onDone) => CoreRefs.Invoke(onDone, "Dialogue.onDone");

    public void OnBack() { }

    public void ForceClose() { }

    protected override void Build() { }
}
