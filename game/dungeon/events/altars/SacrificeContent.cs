/*
 * Trades a hero's blood for loot, five times at most. Build places the altar and hands Offer to
 * its station. Each Offer checks that the hero can bleed, takes the blood, raises m_Offerings and
 * lets Reward choose the prize by that count. The fifth sets m_Used, and from then on Offer
 * returns at once.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Localization;

namespace Veyldrift.Dungeon;

/// <summary>An altar that drinks five times from a hero, and gives more for each sip.</summary>
[Event(RoomVariant.EventSacrifice, FromFloor = 1, Weight = 0.8f)]
internal sealed class SacrificeContent : EventContent
{
    private const float BloodPrice = 0.1f;
    private const int MostOfferings = 5;

    /// <summary>From this floor on its chests are of better make.</summary>
    private const int RicherFromFloor = 4;

    private static readonly Color s_RefusalColor = new(1f, 0.45f, 0.45f);

    private int m_Offerings;
    private BloodSigil m_Sigil = null!;

    public override void Build()
    {
        RoomKit.Surround(Room, StationFeet, "prop.around_blood_altar");
        m_Sigil = BloodSigil.Create(Room.SceneObject, StationFeet + new Vector2(0f, 0.1f));
        RoomKit.Place(Room, new Station("BloodAltar", StationFeet)
        {
            Prompt = () => Loc.T("ui.dungeon.event.prompt.spikes"),
            OnUse = Offer,
            CanUse = () => Ready,
            IsForGood = true,
        }, out _);
    }

    private void Offer(IPlayer hero)
    {
        if (m_Used)
            return;

        // The refusal comes before anything is taken or counted, so a hero who was too weak finds
        // the same prize waiting later.
        if (!RoomKit.CanBleed(hero, BloodPrice))
        {
            Cue.Tell(Loc.T("ui.dungeon.event.sacrifice.weak"), color: s_RefusalColor);
            Cue.UiSound("sfx.ui_error");
            return;
        }

        RoomKit.Bleed(hero, BloodPrice, Room.SceneObject);
        // Must go up before Reward, which expects 1 to 5. With a count of 0 the first sip would
        // fall into the default case and give the last chest.
        m_Offerings++;
        Reward(StationFeet + new Vector2(0f, -1.6f), Floor.GlobalFloor);
        Cue.Sfx("sfx.shrine", Room.Center);
        m_Sigil.Flare();
        if (m_Offerings < MostOfferings)
            return;

        m_Used = true;
        Cue.Tell(Loc.T("ui.dungeon.event.sacrifice.done"));
        m_Sigil.Spend();
    }

    private void Reward(Vector2 at, int floor)
    {
        bool isRicher = floor >= RicherFromFloor;
        // On floor 4 the five sips give 24 gold, a potion, an iron chest, a key with 36 gold, and
        // a gold chest. On floor 3 the chests are wood and iron.
        switch (m_Offerings)
        {
            case 1:
                RoomKit.DropGold(at, 3 * floor + 12);
                break;
            case 2:
                RoomKit.Drop(at, PickupKind.Potion, 1);
                break;
            case 3:
                RoomKit.Chest(at + new Vector2(-1.5f, 0f), isRicher ? "iron" : "wood");
                break;
            case 4:
                RoomKit.Drop(at, PickupKind.Key, 1);
                RoomKit.DropGold(at, 4 * floor + 20);
                break;
            default:
                RoomKit.Chest(at + new Vector2(1.5f, 0f), isRicher ? "gold" : "iron");
                break;
        }
    }
}
