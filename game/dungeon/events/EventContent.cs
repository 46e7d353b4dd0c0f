using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Gfx;
using Veyldrift.Localization;
using Veyldrift.Save;

namespace Veyldrift.Dungeon;

/// <summary>
/// A room with an event in its middle. Its station is used there, usually by a choice of cards, until the event is spent. The room
/// keeps what has happened in it as long as the floor stands.
/// </summary>
internal abstract class EventContent : RoomContent
{
    protected const int MostItemCards = 4;

    /// <summary>The event is spent. It never comes back.</summary>
    protected bool m_Used;

    /// <summary>A choice is open, maybe on the other hero's screen.</summary>
    protected bool m_Busy;

    /// <summary>Where the station's feet stand.</summary>
    protected Vector2 StationFeet => new(CenterCell.X + 0.5f, CenterCell.Y + 1.05f);

    protected bool Ready => !m_Used && !m_Busy;

    public override bool IsDiscovery => true;

    public override void Reserve() => ReserveRect(new RectInt(CenterCell.X - 2, CenterCell.Y - 1, 5, 4));

    protected static ChoiceOption Opt(
        string title, string desc, Sprite? icon, Color color, string? footer = null, bool disabled = false, string? tag = null) => new()
    {
        Title = title,
        Desc = desc,
        Icon = icon,
        Color = color,
        Footer = footer,
        Disabled = disabled,
        Tag = tag,
    };

    /// <summary>The picture of a key, or the first of its animation.</summary>
    protected static Sprite? Icon(string? key) => Art.TrySprite(key);

    /// <summary>A card for a piece of gear that the hero may give away. Its power tells it from others of the same name.</summary>
    protected static ChoiceOption ItemCard(ItemInstance item, string desc) => Opt(
        RoomKit.ItemName(item), desc, RoomKit.ItemIcon(item), RoomKit.RarityColor(item.Rarity),
        GameServices.Get<IInventoryService>() is { } inventory ? Loc.T("ui.core.pause.power", inventory.ItemPower(item)) : null,
        tag: Loc.T($"ui.hub.rarity.{item.Rarity}".ToLowerInvariant()));

    protected static void Tint(SpriteRenderer? figure, Color color)
    {
        if (figure.Exists())
            figure.Color = color;
    }

    /// <summary>Asks the acting hero. While a choice is open, a second one is not shown.</summary>
    /// <param name="onPick">Gets the index of the card, or -1 for none, and runs in the seat of the hero who was asked.</param>
    protected void Choose(string title, string subtitle, ChoiceOption[] options, Action<int> onPick, bool cancellable = true)
    {
        if (m_Busy || DRefs.UI is not { } ui)
            return;

        m_Busy = true;
        var answer = Party.Wrap<int>(index =>
        {
            m_Busy = false;
            DRefs.Try((onPick, index), static it => it.onPick(it.index), $"event.pick.{Plan.Variant}");
        });
        if (!DRefs.Try(() => ui.ShowChoice(title, subtitle, options, answer, cancellable), $"event.choice.{Plan.Variant}"))
            m_Busy = false;
    }

    /// <summary>Asks the acting hero for one piece of the run's loot, and shows the rarest.</summary>
    /// <param name="limit">What is rarer than this is not asked for.</param>
    /// <param name="desc">The text of the card for a piece.</param>
    protected void AskForLoot(string title, string subtitle, Rarity limit, Func<ItemInstance, string> desc, Action<ItemInstance> onGiven)
    {
        List<ItemInstance> loot = [];
        RoomKit.UnwornLoot(loot, limit, includeExclusives: false);
        if (loot.Count == 0)
        {
            Cue.Tell(Loc.T("ui.dungeon.event.offering.nothing"));
            Cue.UiSound("sfx.ui_error");
            return;
        }

        ItemInstance[] rarest = [.. loot.OrderByDescending(item => item.Rarity).Take(MostItemCards)];
        Choose(title, subtitle, [.. rarest.Select(item => ItemCard(item, desc(item)))], card =>
        {
            if ((uint)card < (uint)rarest.Length)
                onGiven(rarest[card]);
        });
    }

    /// <summary>The sigil under the station. It goes dark with the event's end.</summary>
    protected EventSigil DrawSigil(Color color, float width) =>
        RoomKit.Circle(Room, StationFeet + new Vector2(0f, 0.1f), color, width).SpendWhen(() => m_Used);
}
