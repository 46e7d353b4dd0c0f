namespace Veyldrift.UI;

/// <summary>The run's bag. Until it is drawn, it does not open.</summary>
public sealed class CoreInventoryScreen : CoreView, ICoreModal
{
    public bool ModalOpen => false;

    /// <summary>What was found in this run since the bag was last open.</summary>
    public int UnseenLoot => 0;

    public void Present() { }

    public void Close() { }

    public void OnBack() => Close();

    /// <summary>Closes at once and without a sound.</summary>
    public void ForceClose() { }

    protected override void Build() { }
}
