/*
 * Sets up a station in the middle of the room and lets one hero use it once, for healing or for a
 * stack of one of two boons. Build wires the station to OfferWarmth, which lays out three cards
 * and passes them to Choose with Take as the answer. Take applies the picked card and sets m_Used,
 * which turns Ready false and so closes the station. The order of the cards in OfferWarmth is the
 * meaning of the index in Take, so the two must change together.
 */
using Veyldrift.Contracts;
using Veyldrift.Gfx;
using Veyldrift.Localization;

namespace Veyldrift.Dungeon;

/// <summary>A fire that burns long enough for one thing: a rest, a deeper flask or a sharper blade.</summary>
[Event(RoomVariant.EventCampfire, Weight = 1.2f)]
internal sealed class CampfireContent : EventContent
{
    private const string Fire = "prop.hearth_fire";
    private const string FlaskBoon = "ev_flask";
    private const string WhetBoon = "ev_whet";
    private const int MostFlasks = 3;
    private const int MostWhets = 5;
    /// <summary>
    /// A whole percent, because the card's text shows it; Take divides by 100, so 35 heals by 0.35.
    /// </summary>
    private const int RestPercent = 35;
    private const float BurntDown = 0.6f;

    private static readonly Color s_Embers = new(1f, 0.6f, 0.25f, 0.4f);
    private static readonly Color s_Firelight = new(1f, 0.62f, 0.3f);
    private static readonly Color s_RestColor = new(0.45f, 0.9f, 0.5f);
    private static readonly Color s_FlaskColor = new(0.45f, 0.7f, 1f);
    private static readonly Color s_WhetColor = new(1f, 0.6f, 0.25f);

    /// <summary>
    /// Kept from Build so that Take can shrink the burnt fire to 0.6 of its size.
    /// </summary>
    private SceneObject? m_Campfire;

    public override void Build()
    {
        RoomKit.Surround(Room, StationFeet, "prop.around_campfire");
        DrawSigil(s_Embers, width: 1.6f);
        m_Campfire = RoomKit.PlaceMoving(Room, new Station("Campfire", StationFeet)
        {
            Pictures = [Fire, "prop.lava.torch", "prop.shrine"],
            Light = s_Firelight,
            Prompt = () => Loc.T("ui.dungeon.event.prompt.rest"),
            OnUse = OfferWarmth,
            CanUse = () => Ready,
            IsForGood = false,
        }, out var flames);

        // A fire is not darkened by the light of its room.
        if (Art.HasAnim(Fire))
            RoomKit.Unlight(flames);
    }

    private void OfferWarmth(IPlayer hero)
    {
        // A hero without Health counts as hurt, so the rest card is then not marked futile.
        bool isUnhurt = hero.Health.Exists() && hero.Health.Normalized >= 1f;
        // With three stacks of ev_flask its card is disabled and FullStack supplies the reason;
        // with two it is open and has no footer.
        ChoiceOption[] cards =
        [
            Opt(Loc.T("ui.dungeon.event.campfire.rest"), Loc.T("ui.dungeon.event.campfire.rest_desc", RestPercent),
                Icon("icon.496.i_c_meat"), s_RestColor, isUnhurt ? Loc.T("ui.player.full_health") : null),
            Opt(Loc.T("ui.dungeon.event.campfire.flask"), Loc.T("ui.dungeon.event.campfire.flask_desc"),
                Icon("icon.496.i_bottle01"), s_FlaskColor, FullStack(FlaskBoon, MostFlasks), RoomKit.BoonStacks(FlaskBoon) >= MostFlasks),
            Opt(Loc.T("ui.dungeon.event.campfire.whet"), Loc.T("ui.dungeon.event.campfire.whet_desc"),
                Icon("icon.496.e_metal01"), s_WhetColor, FullStack(WhetBoon, MostWhets), RoomKit.BoonStacks(WhetBoon) >= MostWhets),
        ];
        cards[0].IsFutile = isUnhurt;
        Choose(Loc.T("ui.dungeon.event.name.campfire"), Loc.T("ui.dungeon.event.campfire.sub"), cards, Take);
    }

    /// <summary>Why the card is dark; none while it is not.</summary>
    private static string? FullStack(string boon, int most) =>
        RoomKit.BoonStacks(boon) >= most ? Loc.T("ui.core.boon.stack", most, most) : null;

    private void Take(int card)
    {
        // A choice closed without a pick gives -1 and leaves the fire unspent, so it can be used
        // again.
        if (card < 0 || m_Used)
            return;

        // Choose runs this in the seat of the hero who was asked, so Party.Acting is the one to
        // heal, not whoever stands nearest.
        if (card == 0)
            RoomKit.Heal(Party.Acting.Hero, RestPercent / 100f);
        else
            RoomKit.GrantBoon(card == 1 ? FlaskBoon : WhetBoon);

        m_Used = true;
        Cue.Tell(Loc.T("ui.dungeon.event.campfire.done"));
        if (m_Campfire.Exists())
            m_Campfire.Transform.LocalScale = Vector2.One * BurntDown;
    }
}
