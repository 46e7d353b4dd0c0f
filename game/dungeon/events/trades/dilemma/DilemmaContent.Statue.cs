/*
 * Sets up a statue in place of a moving stranger and lets the hero touch or smash it. Touch is an
 * even chance between healing and a cursed boon; the statue stays standing, only darker, so Touch
 * sets m_Used itself. Smash drops gold and leaves the rest to Vanish, which hides the figure and
 * spends the event.
 */
using Veyldrift.Contracts;
using Veyldrift.Localization;

namespace Veyldrift.Dungeon;

// Heals or bites who touches it. Inside there is gold.
internal sealed partial class DilemmaContent
{
    private const float BitePrice = 0.25f;

    private static readonly Color s_StatueTint = new(0.8f, 0.75f, 0.95f);
    private static readonly Color s_StatueLight = new(0.7f, 0.5f, 1f);

    private void PlaceStatue()
    {
        m_Figure = RoomKit.Place(Room, new Station($"{m_Who}", StationFeet)
        {
            Pictures = ["prop.statue", "prop.ombrel.stele", "prop.column"],
            Tint = s_StatueTint,
            Light = s_StatueLight,
            Prompt = Prompt,
            OnUse = Talk,
            CanUse = () => Ready,
            IsForGood = false,
        }, out m_Look);
        // The sigil hangs 0.3 above the top of the picture, so its height follows the picture in
        // use.
        DrawSigil(s_StatueLight.WithAlpha(0.4f), width: 1.6f)
            .Float(null, RoomKit.TopOf(m_Look, fallback: 1.4f) + 0.3f, size: 0.875f, spin: false);
    }

    private void MeetStatue() => Ask(
        "ui.dungeon.event.dilemma.statue.sub",
        Deal("ui.dungeon.event.dilemma.statue.touch", "icon.496.i_eye", s_Mystic), Touch,
        Deal("ui.dungeon.event.dilemma.statue.smash", "icon.496.i_rock01", s_Golden), Smash);

    private void Touch()
    {
        m_Used = true;
        Tint(m_Look, s_SpentStatue);
        var hero = Party.Acting.Hero;
        if (Rng.Chance(0.5f))
        {
            RoomKit.Heal(hero, 1f);
            Cue.Tell(Loc.T("ui.dungeon.event.dilemma.statue.good"), color: s_Good);
            return;
        }

        // A hero who cannot bear the bite is spared the bleeding, but still gets the cursed boon.
        if (RoomKit.CanBleed(hero, BitePrice))
            RoomKit.Bleed(hero, BitePrice, Room.SceneObject);
        RoomKit.GrantRandomBoon(Rng, cursed: true);
        Cue.Tell(Loc.T("ui.dungeon.event.dilemma.statue.bad"), color: s_Bad);
    }

    private void Smash()
    {
        // On floor 10 this is 4 * 10 + 15 = 55 gold.
        RoomKit.DropGold(RewardSpot, 4 * Floor.GlobalFloor + 15);
        Cue.Fx("fx.smoke", StationFeet + new Vector2(0f, 0.6f), scale: 1.3f);
        Cue.Sfx("sfx.wall_break", StationFeet);
        Vanish();
    }
}
