/*
 * Builds and fills the card that slides in at the right edge for a new item. Create calls Build
 * once, which makes the widgets and leaves the card inactive; after that, Present calls Fill for
 * an item before it turns the card on. Fill takes its colours from the item's slot and cuts the
 * item's description into subtitle and stats, and SetStats measures the stats to set the card's
 * height. Slide reads the positions and plate alphas kept here while it moves and fades the card.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.Save;

namespace Veyldrift.UI;

// What the card shows, and where.
public sealed partial class CoreItemToasts
{
    private const float Width = 140f;
    private const float Top = -78f;
    private const float RestX = -6f;
    /// <summary>
    /// The card hangs by its right edge, so this leaves its left edge 152 - 140 = 12 units outside.
    /// </summary>
    private const float HiddenX = 152f;
    private const float Pad = 5f;
    private const float IconSize = 22f;
    /// <summary>
    /// Just under the divider, whose middle lies 30 units below the card's top.
    /// </summary>
    private const float StatsTop = 33f;
    private const float FooterHeight = 8f;
    private const float SmallestStatsHeight = 9f;

    // In a fight, foes and shots must be seen through it.
    private const float PlateAlpha = 0.96f;
    private const float PlateAlphaInFight = 0.7f;

    // A phone's buttons reach this far up from the lower edge.
    private const float TouchControlsHeight = 160f;

    private const string FlavorTag = "<i>";
    private const string SmallGap = "<size=2> </size>";

    private static readonly Color s_Shadow = Color.Black.WithAlpha(0.9f);

    /// <summary>
    /// IsShowing reads whether its rect is active, so that flag also decides if Show presents an
    /// item or queues it.
    /// </summary>
    private FadeGroup m_Card = null!;
    private Image m_Plate = null!;
    private Image m_Glow = null!;
    private Image m_Band = null!;
    private UIKit.Slot m_Slot = null!;
    private CanvasText m_Name = null!;
    private CanvasText m_Sub = null!;
    private Image m_Divider = null!;
    private CanvasText m_Stats = null!;
    private CanvasText m_Footer = null!;

    private void Build()
    {
        m_Plate = UIKit.Image(Rect, "ui.panel_dark", sliced: true, name: "ItemCard");
        var card = m_Plate.Rect;
        m_Card = card.Add<FadeGroup>();
        m_Card.BlocksHits = false;
        m_Glow = CoreWidgets.Glow(card, Color.Clear, new(186f, 108f));
        m_Band = CoreWidgets.SpriteImage(card, CoreSprites.Gradient, Color.Clear, "Band", preserveAspect: false);
        m_Slot = CoreWidgets.RaritySlot(card, IconSize, null, Color.Clear);
        m_Name = CoreWidgets.Label(card, null, 10f, UITheme.Text, TextAlignment.TopLeft, "Name");
        m_Sub = CoreWidgets.Label(card, null, 8f, UITheme.TextDim, TextAlignment.TopLeft, "Sub");
        m_Divider = UIKit.Divider(card, new Color(1f, 0.8f, 0.6f, 0.25f));
        m_Stats = UIKit.Text(card, null, 7f, align: TextAlignment.TopLeft, name: "Stats");
        m_Footer = UIKit.Text(card, null, 6f, UITheme.TextDim, TextAlignment.BottomLeft, name: "Footer");

        // The height stays 0 until SetStats works it out for an item.
        card.Place(Vector2.One, new(Width, 0f), new(RestX, Top));
        m_Glow.Rect.Place(new(0.5f, 1f), new(186f, 108f), new(0f, -23f), Vector2.Half);
        m_Band.Rect.Place(new(0.5f, 1f), new(Width - 6f, 30f), new(0f, -16f), Vector2.Half).Scale = new(1f, -1f);
        m_Slot.Root.Place(Vector2.Up, new(IconSize, IconSize), new(Pad, -Pad));
        m_Name.Rect.Place(Vector2.Up, new(103f, 13f), new(32f, -4f));
        m_Sub.Rect.Place(Vector2.Up, new(103f, 10f), new(32f, -17f));
        m_Divider.Rect.Place(new(0.5f, 1f), new(126f, 3f), new(0f, -30f), Vector2.Half);
        // Spans 4 to 12 units above the lower edge, which leaves one unit free below the stats.
        m_Footer.Rect.Stretch(Vector2.Zero, new(1f, 0f), new Padding(Pad, Pad, Top: -FooterHeight - 4f, Bottom: 4f));

        UIKit.FitLine(m_Name, min: 6f);
        UIKit.FitLine(m_Sub, min: 6f);
        UIKit.FitBlock(m_Stats, min: 6f);
        m_Footer.Style = TextStyle.Italic;
        CoreTextFx.DropShadow(m_Name, s_Shadow);
        CoreTextFx.DropShadow(m_Sub, s_Shadow);
        // An inactive card counts as not showing, so the first Show presents its item at once.
        card.Active = false;
    }

    private void Fill(ItemInstance item, Member owner, ItemDef? definition, bool isPlain)
    {
        var color = CoreWidgets.SetItem(m_Slot, item, definition);
        m_Band.Color = color.WithAlpha(0.35f);
        m_Glow.Color = color.WithAlpha(isPlain ? 0.16f : 0.4f);
        m_Name.Text = CoreText.Name(item, definition);
        m_Name.Color = color;
        m_Sub.Color = Color.Lerp(color, UITheme.Text, 0.7f);

        // Whoever gets it may be told later, when nobody acts.
        using var seat = Party.Act(owner);
        // The first line is skipped, the second is the subtitle and the rest are stats. With no
        // answer the array is a single empty string, so the subtitle falls back to the item's tag
        // and the stats stay empty.
        string[] lines = (CoreRefs.Ask(CoreRefs.Inventory, inventory => inventory.Describe(item, false), "IInventoryService.Describe") ?? "")
            .Split('\n');
        m_Sub.Text = lines.ElementAtOrDefault(1) is { Length: > 0 } second ? second : CoreText.ItemTag(definition, item.Rarity);
        SetStats(lines.Skip(2));
        m_Footer.Text = Loc.T(owner == Party.Own ? "ui.core.item.to_bag" : "ui.core.item.to_friend");
        m_Footer.Color = owner == Party.Own ? UITheme.TextDim : owner.Color;
    }

    /// <summary>The card grows with them.</summary>
    private void SetStats(IEnumerable<string> lines)
    {
        // Flavour lines are dropped, and a blank line becomes a gap of size 2 instead of a full
        // line.
        var shown = lines.Where(static line => !line.StartsWith(FlavorTag, StringComparison.Ordinal))
            .Select(static line => string.IsNullOrWhiteSpace(line) ? SmallGap : line);
        m_Stats.Text = string.Join('\n', shown).Trim();
        TextScaler.Take(m_Stats);
        // Without text the height is 0, so the divider goes and the card shrinks to 33 + 0 + 8 + 5
        // = 46.
        float height = m_Stats.Text.Length == 0 ? 0f : MathF.Ceiling(m_Stats.HeightAt(Width - 2f * Pad)) + 2f;
        if (!GamePlatform.IsDesktop)
            height = MathF.Min(height, RoomAboveTouchControls());

        m_Stats.Rect.Place(Vector2.Up, new(Width - 2f * Pad, MathF.Max(1f, height)), new(Pad, -StatsTop));
        m_Divider.Rect.Active = height > 0f;
        m_Card.Rect.Height = StatsTop + height + FooterHeight + Pad;
    }

    /// <summary>
    /// What is left for the stats: a screen 360 high gives 360 - 78 - 160 - 33 - 8 - 5 = 76. Below
    /// 293 the result stays at the smallest height, 9.
    /// </summary>
    private float RoomAboveTouchControls()
    {
        // A height under 1 is no usable size, so the reference height stands in.
        float screen = Rect.Height >= 1f ? Rect.Height : UIKit.ReferenceSize.Y;
        return MathF.Max(SmallestStatsHeight, MathF.Floor(screen + Top - TouchControlsHeight - StatsTop - FooterHeight - Pad));
    }
}
