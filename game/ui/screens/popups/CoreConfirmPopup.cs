namespace Veyldrift.UI;

public sealed class CoreConfirmPopup : CoreView, ICoreModal
{
    public bool ModalOpen => false;

    public void Enqueue(string? title, string? body, string? confirmText, Action? onConfirm, Action? onCancel, bool strict) =>
        CoreRefs.Invoke(onConfirm, "Confirm.onConfirm");

    public void OnBack() { }

    public void ForceClose() { }

    protected override void Build() { }
}
