/*
 * Draws one reward of a season pass tier on the free or the premium lane, and passes itself to
 * onClaim when pressed. The lane is fixed at construction, while Show takes the tier, its reward
 * and its claim state from the definition, the profile and the pass service. Callers read those
 * properties later, so they are as fresh as the last Show.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Save;

namespace Veyldrift.UI;

/// <summary>A reward of the season pass.</summary>
internal sealed class PassRewardSlot
{
    private const float Size = 36f;
    /// <summary>
    /// Heights as a share of the column: free rewards sit at 0.76, premium ones at 0.24, mirrored
    /// about the tier's node at the middle.
    /// </summary>
    private const float UpperAt = 0.76f;
    private const float LowerAt = 0.24f;

    private static readonly Color s_ClaimedTint = new(0.45f, 0.45f, 0.45f, 0.7f);
    private static readonly Color s_UnreachedTint = new(0.7f, 0.68f, 0.72f, 0.85f);

    private readonly UIKit.Slot m_Slot;
    private readonly Image m_Check;

    public PassRewardSlot(UIRect column, bool isPremium, Action<PassRewardSlot> onClaim)
    {
        IsPremium = isPremium;
        m_Slot = UIKit.CreateSlot(column, Size, () => onClaim(this), isPremium ? "Premium" : "Free");
        Root.Place(new(0.5f, isPremium ? LowerAt : UpperAt), new(Size, Size), Vector2.Zero, Vector2.Half);
        m_Check = UIKit.Image(Root, "ui.icon_check", UITheme.Good, name: "Check");
        m_Check.Rect.Place(Vector2.Half, new(18f, 18f));
    }

    public UIRect Root => m_Slot.Root;

    public bool IsPremium { get; }

    public int Tier { get; private set; }

    public RewardDef Reward { get; private set; }

    public bool IsClaimed { get; private set; }

    public bool IsClaimable { get; private set; }

    public void Show(PassTierDef tier, ISeasonPassService pass)
    {
        Tier = tier.Tier;
        Reward = IsPremium ? tier.Premium : tier.Free;
        // A tier may have nothing on this lane. The slot is then hidden but keeps its place in the
        // column's array.
        Root.Active = !Reward.IsNothing;
        IsClaimed = (IsPremium ? Profile.Data.Pass.ClaimedPremium : Profile.Data.Pass.ClaimedFree).Contains(Tier);
        // The service decides, by tier and lane; this value drives only the frame, the pulse and
        // the count on the claim-all button.
        IsClaimable = pass.CanClaim(Tier, IsPremium);

        // Claimable wins over the lane colour: full gold, else faint gold for premium and faint
        // white for free.
        var frame = IsClaimable ? UITheme.Gold : IsPremium ? UITheme.Gold.WithAlpha(0.4f) : Color.White.WithAlpha(0.25f);
        UIKit.SetSlot(m_Slot, HubUI.RewardIcon(Reward), frame, HubUI.RewardAmount(Reward));
        // A claimed reward loses its own tint altogether. An unreached one keeps it, multiplied by
        // a darker colour.
        m_Slot.Icon.Color = IsClaimed ? s_ClaimedTint : HubUI.RewardTint(Reward) * (Tier <= pass.Tier ? Color.White : s_UnreachedTint);
        m_Check.Enabled = IsClaimed;
        HubPulse.On(m_Slot.Frame, speed: 4f, minAlpha: 0.3f, scale: 0.06f).Set(IsClaimable, frame);
    }
}
