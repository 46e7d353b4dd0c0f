using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Localization;

namespace Veyldrift.UI;

/// <summary>A tier on the season's track: its number on the line, and a reward above and below.</summary>
internal sealed class PassTierColumn
{
    private const float Width = 56f;

    private static readonly Vector2 s_NodeSize = new(22f, 15f);
    private static readonly Color s_Unreached = new(0.35f, 0.33f, 0.36f);

    private readonly Image m_Link;
    private readonly Image m_Node;
    private readonly CanvasText m_Number;

    public PassTierColumn(UIRect track, Action<PassRewardSlot> onClaim)
    {
        Root = UIKit.Rect(track, "Tier");
        UIKit.Layout(Root, prefW: Width, flexH: 1f);
        m_Link = UIKit.Solid(Root, Color.White, "Link");

        // The line reaches the next node, across the gap between the columns.
        m_Link.Rect.Stretch(new(0.5f, 0.5f), new(1.5f, 0.5f), new Padding(0f, -2f, Top: -2f, Bottom: -2f));
        m_Node = UIKit.Image(Root, "ui.button", Color.White, sliced: true, "Node");
        m_Node.Rect.Place(Vector2.Half, s_NodeSize);
        m_Number = HubUI.Number(Root, "", 10f, align: TextAlignment.Center, name: "TierNum");
        m_Number.Rect.Place(Vector2.Half, s_NodeSize);
        Slots = [new PassRewardSlot(Root, isPremium: false, onClaim), new PassRewardSlot(Root, isPremium: true, onClaim)];
    }

    public UIRect Root { get; }

    /// <summary>The reward of the upper lane comes first.</summary>
    public PassRewardSlot[] Slots { get; }

    public void Show(PassTierDef tier, ISeasonPassService pass, bool hasNext)
    {
        bool isReached = tier.Tier <= pass.Tier;
        m_Number.Text = tier.Tier.ToString(Loc.Culture);
        m_Number.Color = isReached ? UITheme.Text : UITheme.TextDim;
        m_Node.Color = isReached ? UITheme.Ember : s_Unreached;
        m_Link.Enabled = hasNext;
        m_Link.Color = tier.Tier < pass.Tier ? UITheme.Ember : Color.White.WithAlpha(0.15f);
        foreach (var slot in Slots)
            slot.Show(tier, pass);
    }
}
