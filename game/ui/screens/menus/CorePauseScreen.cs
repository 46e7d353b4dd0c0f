namespace Veyldrift.UI;

public sealed class CorePauseScreen : CoreView, ICoreModal
{
    public bool ModalOpen => false;

    public void Present() { }

    public void Hide() { }

    public void OnBack() { }

    protected override void Build() { }
}
