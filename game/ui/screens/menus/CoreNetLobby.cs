namespace Veyldrift.UI;

/// <summary>Where online games are hosted and joined. Until it is drawn, it does not open.</summary>
public sealed class CoreNetLobby : CoreView, ICoreModal
{
    public bool ModalOpen => false;

    public void Present() { }

    public void Close() { }

    public void OnBack() => Close();

    /// <summary>Closes at once and without a sound.</summary>
    public void ForceClose() { }

    protected override void Build() { }
}
