/*
 * Frees the spirit for some of the hero's health, or binds it for a boon. Free tries to grant the
 * flask boon and heals instead if that fails, which HasDeepestFlask foresees for the card's text.
 * Bind is closed while the servant boon is held.
 */
using Veyldrift.Contracts;

namespace Veyldrift.Dungeon;

// Thanks for its freedom, or serves in chains.
internal sealed partial class DilemmaContent
{
    private const string ServantBoon = "ev_spirit";
    private const string ThanksBoon = "ev_flask";
    private const int FreedomPercent = 15;
    /// <summary>
    /// Cards show 15, bleeding takes 0.15; both come from one number.
    /// </summary>
    private const float FreedomPrice = FreedomPercent / 100f;

    /// <summary>Its thanks are health then.</summary>
    private static bool HasDeepestFlask => RoomKit.BoonStacks(ThanksBoon) >= RoomKit.Boon(ThanksBoon)?.MaxStacks;

    private void MeetSpirit(IPlayer hero) => Ask(
        "ui.dungeon.event.dilemma.spirit.sub",
        Deal(HasDeepestFlask ? "ui.dungeon.event.dilemma.spirit.heal" : "ui.dungeon.event.dilemma.spirit.free", "icon.496.i_bottle01", new(0.5f, 0.8f, 1f), FreedomPercent, disabled: !RoomKit.CanBleed(hero, FreedomPrice)), Free,
        Deal("ui.dungeon.event.dilemma.spirit.bind", "icon.496.s_holy01", s_Mystic, disabled: RoomKit.BoonStacks(ServantBoon) > 0), Bind);

    private void Free()
    {
        var hero = Party.Acting.Hero;
        // The hero's health may have changed since the card was shown.
        if (!RoomKit.CanBleed(hero, FreedomPrice))
            return;

        RoomKit.Bleed(hero, FreedomPrice, Room.SceneObject);
        if (!RoomKit.GrantBoon(ThanksBoon))
            RoomKit.Heal(hero, 0.5f);
        Vanish();
    }

    private void Bind()
    {
        RoomKit.GrantBoon(ServantBoon);
        Vanish();
    }
}
