/*
 * Shows rewards in one horizontal row, each as an icon with its amount. Every Set is a full pass
 * over the view pool: Begin sets the present cells aside, Next hands out one per reward, End hides
 * those left over. Cells are reused for other rewards, so Show has to write everything that
 * depends on the reward.
 */
using Veyldrift.Data;

namespace Veyldrift.UI;

/// <summary>A row of rewards, each with its picture and amount.</summary>
public sealed class HubRewardStrip
{
    private readonly HubViewPool<Cell> m_Cells;

    public HubRewardStrip(UIRect parent, float iconSize, TextAnchor align)
    {
        Root = UIKit.Rect(parent, "Rewards");
        UIKit.HLayout(Root, spacing: 4f, padding: 0f, align, controlWidth: true).ExpandsHeight = false;
        m_Cells = new HubViewPool<Cell>(() => new Cell(Root, iconSize), static cell => cell.Root.SceneObject);
    }

    public UIRect Root { get; }

    public void Set(params IEnumerable<RewardDef> rewards)
    {
        m_Cells.Begin();
        // No thing is passed to Next, so all cells share the key null and the first one set aside
        // matches: they return in their old order.
        foreach (var reward in rewards)
            m_Cells.Next().Show(reward);
        m_Cells.End();
    }

    private sealed class Cell
    {
        // A figure is known by more than a coin is.
        private const float FigureScale = 2f;

        private readonly float m_IconSize;
        private readonly Image m_Icon;
        private readonly CanvasText m_Amount;

        public Cell(UIRect parent, float iconSize)
        {
            Root = UIKit.Rect(parent, "Reward");
            UIKit.HLayout(Root, spacing: 1f, padding: 0f, TextAnchor.MiddleLeft, controlWidth: true).ExpandsHeight = false;
            m_IconSize = iconSize;
            m_Icon = HubUI.Icon(Root, null, iconSize);
            m_Amount = HubUI.Number(Root, "", 8f, UITheme.Gold, name: "Amount");
        }

        public UIRect Root { get; }

        public void Show(RewardDef reward)
        {
            CoreWidgets.SetIcon(m_Icon, HubUI.RewardIcon(reward));
            m_Icon.Color = HubUI.RewardTint(reward);
            // With an icon size of 12, a skin or pet gets 24. The size is written on each Show
            // because a reused cell may have held the other kind.
            float size = reward.Kind is RewardKind.Skin or RewardKind.Pet ? FigureScale * m_IconSize : m_IconSize;
            UIKit.PlaceSquare(m_Icon.Rect, size);
            UIKit.Layout(m_Icon, prefW: size, prefH: size);
            m_Amount.Text = HubUI.RewardAmount(reward);
            m_Amount.Color = reward.Kind == RewardKind.Currency ? HubUI.CurrencyColor(reward.Currency) : UITheme.Gold;
            // A single thing has an empty amount, so its label is hidden until the cell holds a
            // counted reward again.
            m_Amount.Rect.Active = m_Amount.Text.Length > 0;
        }
    }
}
