/*
 * Shows one reward as a slot with an icon, a glow and a caption. Show fills these for the given
 * reward and leaves the cell active at scale 0; the tween from Pop then drives Grow, which
 * enlarges the cell and brightens its glow together. The glow takes its colour from the slot's
 * frame, so the slot has to be set before Grow runs.
 */
using Veyldrift.Data;

namespace Veyldrift.UI;

/// <summary>A reward with its picture and its name.</summary>
internal sealed class RewardCell
{
    public static readonly Vector2 Size = new(64f, 64f);

    private const float PopSeconds = 0.32f;
    private const float GlowAlpha = 0.45f;
    private const float IconInset = 3f;

    // Experience has no picture of its own, only a star that would fill the slot.
    private static readonly Vector2 s_StarSize = new(20f, 20f);

    private readonly UIKit.Slot m_Slot;
    private readonly Image m_Glow;
    private readonly CanvasText m_Caption;

    public RewardCell(UIRect grid, int index)
    {
        Root = UIKit.Rect(grid, $"Reward{index}");
        m_Glow = CoreWidgets.Glow(Root, Color.Clear, new(56f, 56f));
        m_Slot = CoreWidgets.RaritySlot(Root, 32f, null, Color.White);
        m_Caption = UIKit.Text(Root, null, 8f, align: TextAlignment.Top, name: "Caption");

        m_Glow.Rect.Place(Anchor.Top, m_Glow.Rect.Size, new(0f, -18f), Anchor.Middle);
        m_Slot.Root.Place(Anchor.Top, m_Slot.Root.Size, new(0f, -2f));
        m_Caption.Rect.Stretch(Anchor.BottomLeft, Anchor.BottomRight, new Padding(Top: -27f));
        UIKit.FitBlock(m_Caption, min: 7f);
    }

    public UIRect Root { get; }

    public UIRect Slot => m_Slot.Root;

    public Color Color => m_Slot.Frame.Color;

    public void Show(RewardDef reward)
    {
        // These kinds get no number on the slot. Others get one only above 1, so an amount of 3
        // reads "x3" and a single piece stays bare.
        bool isCounted = reward.Kind is RewardKind.Currency or RewardKind.PassXp or RewardKind.Xp;
        UIKit.SetSlot(m_Slot, HubUI.RewardIcon(reward), ColorOf(reward), !isCounted && reward.Amount > 1 ? $"x{reward.Amount}" : null);
        if (reward.Kind is RewardKind.PassXp or RewardKind.Xp)
            UIKit.PixelFit(m_Slot.Icon, s_StarSize);
        else
            UIKit.PixelFit(m_Slot.Icon, box: Vector2.Zero, IconInset);
        m_Slot.Icon.Color = HubUI.RewardTint(reward);
        m_Caption.Text = HubUI.RewardText(reward);
        Grow(0f);
        Root.Active = true;
    }

    public IEnumerator<Wait> Pop(Func<bool> skip) => CoreTween.Run(PopSeconds, Grow, CoreEase.OutBack, skip);

    /// <summary>
    /// A random piece goes by its MinRarity, and a skin whose id is not in the content counts as
    /// epic. Both kinds of experience have no arm of their own and fall through to ember.
    /// </summary>
    private static Color ColorOf(RewardDef reward) => reward.Kind switch
    {
        RewardKind.Currency    => HubUI.CurrencyColor(reward.Currency),
        RewardKind.Chest       => UITheme.Gold,
        RewardKind.Item        => ColorOfItem(reward),
        RewardKind.RandomGear  => RarityColors.Of(reward.MinRarity),
        RewardKind.Skin        => RarityColors.Of(ContentDB.Skins.TryGet(reward.Id, out var skin) ? skin.Rarity : Rarity.Epic),
        RewardKind.Pet         => RarityColors.Of(Rarity.Epic),
        RewardKind.ClassUnlock => RarityColors.Of(Rarity.Legendary),
        _                      => UITheme.Ember,
    };

    private static Color ColorOfItem(RewardDef reward)
    {
        var item = ContentDB.Items.TryGet(reward.Id, out var known) ? known : null;
        // The higher of the two rarities wins. For an unknown item the comparison with null is
        // false, which leaves the reward's MinRarity.
        return CoreText.ItemColor(item, item?.Rarity > reward.MinRarity ? item.Rarity : reward.MinRarity);
    }

    private void Grow(float scale)
    {
        Root.Scale = new(scale, scale);
        // Full glow is reached at a scale of about 0.71, before the cell has its size; half scale
        // gives 0.45 * 0.7 = 0.315. The clamp also keeps the overshoot of OutBack from brightening
        // it further.
        m_Glow.Color = Color.WithAlpha(GlowAlpha * Maths.Clamp01(1.4f * scale));
    }
}
