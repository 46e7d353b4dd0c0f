/*
 * Rolls one of four strangers when the room is built and leads the talk with him. Build stores
 * m_Who, m_Figure and m_Look, on which the later steps rely. Using the station calls Talk, which
 * turns to the stranger's own Meet method, and that hands two cards with their actions to Ask. Ask
 * adds a card for leaving and runs the chosen action unless the event is spent. An action that
 * completes its deal has to set m_Used, directly or through Vanish, or the stranger could be asked
 * again.
 */
using Veyldrift.Contracts;
using Veyldrift.Localization;

namespace Veyldrift.Dungeon;

/// <summary>One of four strangers, who offers a fair deal and a greedy one. The hero may also walk away.</summary>
[Event(RoomVariant.EventDilemma, FromFloor = 5, Weight = 1.1f)]
internal sealed partial class DilemmaContent : EventContent
{
    private static readonly Color s_Good = new(0.5f, 0.9f, 0.55f);
    private static readonly Color s_Bad = new(0.9f, 0.4f, 0.55f);
    private static readonly Color s_Leave = new(0.7f, 0.7f, 0.75f);
    private static readonly Color s_Mystic = new(0.75f, 0.5f, 1f);
    private static readonly Color s_Golden = new(1f, 0.85f, 0.4f);
    private static readonly Color s_SpentStatue = new(0.45f, 0.45f, 0.5f);

    private Stranger m_Who;
    /// <summary>
    /// Filled by Place or PlaceStatue, one of which runs in each branch of Build; the label and
    /// Vanish need it.
    /// </summary>
    private SceneObject m_Figure = null!;
    private SpriteRenderer? m_Look;

    /// <summary>
    /// Build casts a rolled number to this type. A new member needs a wider roll and its own case
    /// in Build, NameKey and Talk, since whatever has no case there is treated as Spirit.
    /// </summary>
    private enum Stranger { Pilgrim, Statue, Swindler, Spirit }

    private Vector2 RewardSpot => StationFeet + new Vector2(0f, -1.4f);

    public override void Build()
    {
        RoomKit.Surround(Room, StationFeet, "prop.around_stranger");
        m_Who = (Stranger)Rng.Range(0, 4);
        switch (m_Who)
        {
            case Stranger.Pilgrim:
                Place(["npc.townsfolk_m.idle", "enemy.normal_nun.idle"], new(0.8f, 0.75f, 0.75f), new(0.9f, 0.8f, 0.65f));
                break;
            case Stranger.Statue:
                PlaceStatue();
                break;
            case Stranger.Swindler:
                Place(["npc.thief.idle", "npc.merchant.idle"], Color.White, new(1f, 0.8f, 0.5f));
                break;
            default:
                DrawSigil(new(0.6f, 0.85f, 1f, 0.5f), width: 1.6f);
                Place(["npc.princess.idle", "npc.mage.idle", "npc.tall_nun.idle"], new(0.7f, 0.9f, 1f, 0.75f), new(0.55f, 0.8f, 1f));
                break;
        }

        RoomKit.Label(m_Figure, NameKey(m_Who), roleKey: null, height: m_Who == Stranger.Statue ? 2.2f : 1.9f);
    }

    private static string Prompt() => Loc.T("ui.dungeon.event.prompt.talk");

    private static string NameKey(Stranger who) => who switch
    {
        Stranger.Pilgrim  => "ui.dungeon.event.dilemma.pilgrim.name",
        Stranger.Statue   => "ui.dungeon.event.dilemma.statue.name",
        Stranger.Swindler => "ui.dungeon.event.dilemma.swindler.name",
        _                 => "ui.dungeon.event.dilemma.spirit.name",
    };

    private void Place(string[] pictures, Color tint, Color light)
    {
        m_Figure = RoomKit.PlaceMoving(Room, new Station($"{m_Who}", StationFeet)
        {
            Pictures = pictures,
            Tint = tint,
            Light = light,
            Prompt = Prompt,
            OnUse = Talk,
            CanUse = () => Ready,
            IsForGood = false,
            FacesHero = true,
        }, out m_Look);
    }

    /// <summary>
    /// The hero is passed on only to the spirit, whose card is disabled when he cannot pay with
    /// health. Actions that need a hero take the acting one once a card is chosen.
    /// </summary>
    private void Talk(IPlayer hero)
    {
        switch (m_Who)
        {
            case Stranger.Pilgrim:  MeetPilgrim();    break;
            case Stranger.Statue:   MeetStatue();     break;
            case Stranger.Swindler: MeetSwindler();   break;
            default:                MeetSpirit(hero); break;
        }
    }

    /// <param name="textKey">The card's title; what it says below has the same key with "_desc" behind it.</param>
    private static ChoiceOption Deal(string textKey, string iconKey, Color color, int amount = 0, string? footer = null, bool disabled = false) =>
        Opt(Loc.T(textKey), Loc.T(textKey + "_desc", Loc.Num(amount)), Icon(iconKey), color, footer, disabled);

    /// <summary>
    /// The answer is the card's place in the list, so takeFirst belongs to 0 and takeSecond to 1.
    /// Leaving is 2 and runs nothing, which keeps the event open.
    /// </summary>
    private void Ask(string subtitleKey, ChoiceOption first, Action takeFirst, ChoiceOption second, Action takeSecond)
    {
        var leave = Deal("ui.dungeon.event.dilemma.leave", "icon.496.a_shoes01", s_Leave);
        leave.Leaves = true;
        Choose(Loc.T(NameKey(m_Who)), Loc.T(subtitleKey), [first, second, leave], card =>
        {
            // The event may have been spent between question and answer.
            if (m_Used)
                return;

            if (card == 0)
                takeFirst();
            else if (card == 1)
                takeSecond();
        });
    }

    /// <summary>
    /// Ends a deal for good. The smoke rises where the figure stands now, which need not be
    /// StationFeet for one that moves.
    /// </summary>
    private void Vanish()
    {
        m_Used = true;
        Cue.Fx("fx.smoke", m_Figure.Transform.Position + new Vector2(0f, 0.6f), scale: 1.2f);
        m_Figure.Active = false;
    }
}
