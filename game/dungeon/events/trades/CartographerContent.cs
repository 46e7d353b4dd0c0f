/*
 * Sells the hero a full map of the floor for gold. Build places the seller once and hands him
 * callbacks, so the price, the prompt and the readiness are worked out whenever they are asked
 * for. SellMap takes the gold, spends the event, sets the floor's flag and tells the room; a
 * second notice follows only if the floor still hides a secret room.
 */
using Veyldrift.Data;
using Veyldrift.Localization;

namespace Veyldrift.Dungeon;

/// <summary>Sells a map of the whole floor, with a hint at what is walled up.</summary>
[Event(RoomVariant.EventCartographer, FromFloor = 5, Weight = 0.7f)]
internal sealed class CartographerContent : EventContent
{
    private const float BasePrice = 18f;

    private static readonly Color s_Light = new(0.8f, 0.9f, 1f);
    private static readonly Color s_MapToast = new(0.6f, 0.9f, 1f);
    private static readonly Color s_SecretToast = new(0.85f, 0.7f, 1f);

    private int Price => MetaTuning.RunPrice(BasePrice, Floor.GlobalFloor);

    /// <summary>
    /// A negative index means that the plan has no secret room, so it is tested before the floor is
    /// asked for that room.
    /// </summary>
    private bool HidesSecret => Floor.Plan.SecretRoom >= 0 && !Floor.Room(Floor.Plan.SecretRoom).Exists();

    public override void Build()
    {
        RoomKit.Surround(Room, StationFeet, "prop.around_maps");
        var seller = RoomKit.PlaceMoving(Room, new Station("Cartographer", StationFeet)
        {
            Pictures = ["npc.herald.idle", "npc.mage.idle", "npc.townsfolk_m.idle"],
            Light = s_Light,
            Prompt = () => Loc.T("ui.dungeon.event.prompt.map", Loc.Num(Price)),
            OnUse = _ => SellMap(),
            CanUse = () => Ready,
            IsForGood = true,
            FacesHero = true,
        }, out _);
        RoomKit.Label(seller, "ui.dungeon.event.name.cartographer", "ui.dungeon.event.role.cartographer", height: 1.9f);
    }

    private void SellMap()
    {
        // Payment comes first: if it is refused, the event stays open.
        if (!RoomKit.PayGold(Price))
            return;

        m_Used = true;
        Floor.MapRevealed = true;
        Room.NotifyChanged();
        Cue.Tell(Loc.T("ui.dungeon.event.map.bought"), Icon("icon.496.i_map"), s_MapToast);
        if (HidesSecret)
            Cue.Tell(Loc.T("ui.dungeon.event.map.secret"), color: s_SecretToast);
    }
}
