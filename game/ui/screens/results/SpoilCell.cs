using Veyldrift.Data;
using Veyldrift.Save;

namespace Veyldrift.UI;

/// <summary>A piece of gear that the run brought.</summary>
internal sealed class SpoilCell
{
    public const float Size = 26f;

    private const float PopSeconds = 0.28f;

    private readonly UIKit.Slot m_Slot;
    private readonly Image m_Glow;

    public SpoilCell(UIRect grid, int index, Action<SpoilCell> onTap)
    {
        m_Slot = UIKit.CreateSlot(grid, Size, () => onTap(this), $"Item{index}");
        m_Glow = CoreWidgets.Glow(m_Slot.Root, Color.Clear, new(40f, 40f));
        m_Glow.SceneObject.MoveToFirst();
    }

    public UIRect Root => m_Slot.Root;

    public ItemInstance? Item { get; private set; }

    public ItemDef? Definition { get; private set; }

    public void Show(ItemInstance item)
    {
        Item = item;
        Definition = ContentDB.Items.TryGet(item.DefId, out var known) ? known : null;
        var color = CoreWidgets.SetItem(m_Slot, item, Definition, item.Upgrade > 0 ? $"+{item.Upgrade}" : null);
        m_Slot.NewBadge.Enabled = item.IsNew;
        m_Glow.Color = color.WithAlpha(item.Rarity >= Rarity.Epic ? 0.5f : 0f);
        Grow(0f);
        Root.Active = true;
    }

    public IEnumerator<Wait> Pop(Func<bool> skip) => CoreTween.Run(PopSeconds, Grow, CoreEase.OutBack, skip);

    /// <summary>The player has looked at it.</summary>
    public void Touch()
    {
        CorePunch.On(Root).Punch(0.2f, 0.25f);
        if (Item is not { IsNew: true } item)
            return;

        CoreRefs.Tell(CoreRefs.Inventory, item, static (inventory, item) => inventory.MarkSeen(item), "IInventoryService.MarkSeen");
        m_Slot.NewBadge.Enabled = false;
    }

    private void Grow(float scale) => Root.Scale = new(scale, scale);
}
