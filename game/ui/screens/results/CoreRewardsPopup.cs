using Veyldrift.Data;

namespace Veyldrift.UI;

/// <summary>Reveals rewards one by one. Until it is drawn, it closes at once.</summary>
public sealed class CoreRewardsPopup : CoreView, ICoreModal
{
    public bool ModalOpen => false;

    /// <summary>A piece of gear that stands for its rarity.</summary>
    public static Sprite? GearIcon(Rarity rarity) => null;

    public void Enqueue(string? title, IReadOnlyList<RewardDef> rewards, Action? onClose) =>
        CoreRefs.Invoke(onClose, "Rewards.onClose");

    public void OnBack() { }

    public void ForceClose() { }

    protected override void Build() { }
}
