/*
 * Draws one node of the skill tree and reports clicks on it. Place gives the node its definition,
 * size and position and has to come before Show, which reads Def. Show then turns the rank and the
 * flags it is given into frame, icon tint, lock and rank text. The node decides nothing about
 * learning; it passes itself to onClick.
 */
using Veyldrift.Data;

namespace Veyldrift.UI;

/// <summary>A node of the skill tree: its icon, rank and whether it can be learned.</summary>
internal sealed class SkillTreeNode
{
    private const float Size = 24f;
    private const float KeystoneSize = 28f;

    private static readonly Color s_ShutTint = new(0.3f, 0.28f, 0.32f);
    private static readonly Color s_IdleTint = new(0.75f, 0.72f, 0.7f);
    private static readonly Color s_SelectedTint = new(1f, 0.85f, 0.65f);

    private readonly UIKit.Slot m_Slot;
    private readonly Image m_Lock;
    private readonly CanvasText m_Rank;

    public SkillTreeNode(UIRect parent, Action<SkillTreeNode> onClick)
    {
        m_Slot = UIKit.CreateSlot(parent, Size, () => onClick(this), "Node");
        m_Lock = UIKit.Image(Root, "ui.icon_lock", Color.White, name: "Lock");
        m_Lock.Rect.Place(Vector2.Right, new(8f, 8f), new(1f, -1f));
        m_Rank = HubUI.Number(Root, "", 8f, align: TextAlignment.Center, name: "Rank");
        m_Rank.Rect.Place(new(0.5f, 0f), new(30f, 9f), new(0f, -1f), new(0.5f, 1f));
    }

    public UIRect Root => m_Slot.Root;

    public Button Button => m_Slot.Button;

    public SkillNodeDef Def { get; private set; } = null!;

    private bool IsKeystone => !string.IsNullOrEmpty(Def.KeystoneKey);

    /// <summary>
    /// Keystones are drawn at 28 instead of 24. Def is set first, because IsKeystone reads it, and
    /// the scale is reset so that a node placed again starts at its plain size.
    /// </summary>
    public void Place(SkillNodeDef def, Vector2 middle)
    {
        Def = def;
        Root.Place(Vector2.Up, Vector2.One * (IsKeystone ? KeystoneSize : Size), middle, Vector2.Half);
        Root.Scale = Vector2.One;
        CoreWidgets.SetIcon(m_Slot.Icon, HubArt.NodeIcon(def));
    }

    /// <param name="rank">The ranks learned.</param>
    /// <param name="canRank">There is a point for it.</param>
    /// <param name="isShut">The way to it is not open yet.</param>
    /// <param name="isSelected">Its details are shown.</param>
    public void Show(int rank, bool canRank, bool isShut, bool isSelected)
    {
        // A MaxRank of zero or less counts as one rank, which keeps an unlearned node from looking
        // complete.
        int most = Math.Max(1, Def.MaxRank);
        // A node that has a rank or can take one is not drawn as shut, whatever the caller says.
        isShut &= rank == 0 && !canRank;
        // The first match wins: full, learnable, partly learned, keystone, and then the rest by
        // whether they are shut. A node at 2/3 that can take a point gets the learnable colour,
        // and one that can't gets the paler mix.
        var frame = rank >= most ? UITheme.Gold
            : canRank ? UITheme.Ember
            : rank > 0 ? Color.Lerp(UITheme.Ember, UITheme.Text, 0.4f)
            : IsKeystone ? UITheme.Veyl.WithAlpha(0.8f)
            : Color.White.WithAlpha(isShut ? 0.15f : 0.4f);
        HubPulse.On(m_Slot.Frame, speed: 4f, minAlpha: 0.3f).Set(canRank, frame);

        // Dark means shut, dimmed means open but with nothing learned and no point to spend, and
        // white covers the rest.
        m_Slot.Icon.Color = isShut ? s_ShutTint : !canRank && rank == 0 ? s_IdleTint : Color.White;
        m_Lock.Enabled = isShut;
        m_Rank.Text = $"{rank}/{most}";
        m_Rank.Color = rank >= most ? UITheme.Gold : rank == 0 ? UITheme.TextDim : UITheme.Text;
        // If the wanted sprite can't be found, the slot keeps the one it has.
        m_Slot.Background.Sprite = CoreSprites.Try(isSelected ? "ui.slot_selected" : "ui.slot").OrNone() ?? m_Slot.Background.Sprite;
        m_Slot.Background.Color = isSelected ? s_SelectedTint : Color.White;
    }
}
