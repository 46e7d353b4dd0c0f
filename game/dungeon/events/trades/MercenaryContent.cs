/*
 * Offers a sellsword who is swapped for a fighting companion once he is paid. Build places him and
 * keeps his scene object in m_Sellsword; Hire needs it to hide the figure and to know where the
 * companion starts. The price depends on the floor and is worked out anew for the prompt and for
 * the payment.
 */
using Veyldrift.Data;
using Veyldrift.Localization;

namespace Veyldrift.Dungeon;

/// <summary>A sellsword who fights along for gold, until the floor ends.</summary>
[Event(RoomVariant.EventMercenary, FromFloor = 2, Weight = 0.9f)]
internal sealed class MercenaryContent : EventContent
{
    private const float BasePrice = 30f;

    private static readonly Color s_Light = new(1f, 0.8f, 0.5f);
    private static readonly Color s_HiredToast = new(1f, 0.85f, 0.55f);

    private SceneObject m_Sellsword = null!;

    private int Price => MetaTuning.RunPrice(BasePrice, Floor.GlobalFloor);

    public override void Build()
    {
        RoomKit.Surround(Room, StationFeet, "prop.around_sellsword");
        m_Sellsword = RoomKit.PlaceMoving(Room, new Station("Sellsword", StationFeet)
        {
            Pictures = ["npc.knight.idle", "npc.elite_knight.idle", "enemy.archer.idle"],
            Light = s_Light,
            Prompt = () => Loc.T("ui.dungeon.event.prompt.hire", Loc.Num(Price)),
            OnUse = _ => Hire(),
            CanUse = () => Ready,
            IsForGood = true,
            FacesHero = true,
        }, out _);
        RoomKit.Label(m_Sellsword, "ui.dungeon.event.name.mercenary", "ui.dungeon.event.role.mercenary", height: 1.9f);
    }

    /// <summary>Who stood here is replaced by who follows.</summary>
    private void Hire()
    {
        // If the payment is refused, he stays and can be asked again.
        if (!RoomKit.PayGold(Price))
            return;

        m_Used = true;
        m_Sellsword.Active = false;
        // Uses the figure's own position, not StationFeet, so that the companion begins where the
        // sellsword was standing.
        RunCompanion.Spawn(Floor.Root, RunCompanion.Kind.Mercenary, m_Sellsword.Transform.Position, Floor.GlobalFloor);
        Cue.Tell(Loc.T("ui.dungeon.event.merc.hired"), color: s_HiredToast);
    }
}
