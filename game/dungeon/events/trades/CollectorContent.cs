/*
 * Trades three unworn pieces of loot for one of higher rarity, with Legendary as the limit. Ask
 * gathers the candidates and shows cards; Take removes the chosen piece from the bag and either
 * starts a short countdown or, after the third, calls Pay. When the countdown ends, Tick shows the
 * cards again. m_Given carries the progress between the rounds and m_Giver ties them to one party
 * member. Leaving the cards returns nothing, but the given pieces stay counted, so the trade can
 * go on later.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.Save;

namespace Veyldrift.Dungeon;

/// <summary>Takes three pieces of the run's loot for one that is better than each of them. What he has, he keeps.</summary>
[Event(RoomVariant.EventCollector, Width = 13, Height = 13, FromFloor = 18, Weight = 0.6f)]
internal sealed class CollectorContent : EventContent
{
    private const int PiecesWanted = 3;
    private const float AsksAgainAfterSeconds = 0.35f;

    private static readonly Color s_SigilColor = new(1f, 0.8f, 0.45f, 0.4f);
    private static readonly Color s_Light = new(1f, 0.8f, 0.5f);
    private static readonly Color s_Speech = new(1f, 0.85f, 0.55f);

    private static readonly (string Icon, Vector2 Offset)[] s_Curios =
    [
        ("icon.hue32.item_ring_silver_gem_blue", new(-1.3f, -0.5f)),
        ("icon.hue32.armor_helmet_gold",         new(1.35f, -0.45f)),
        ("icon.hue32.item_gem_diamond_rough",    new(-0.8f, -1.1f)),
    ];

    private readonly List<ItemInstance> m_Candidates = new(16);
    private readonly List<ItemInstance> m_Given = new(PiecesWanted);
    private Countdown m_AskAgain;
    /// <summary>
    /// Has no say until a first piece is given; Take then sets it to whoever gave.
    /// </summary>
    private Member m_Giver = Party.Own;

    private string MoreText => Loc.T("ui.dungeon.event.collector.more", PiecesWanted - m_Given.Count);

    public override void Build()
    {
        RoomKit.Surround(Room, StationFeet, "prop.around_collector");
        DrawSigil(s_SigilColor, width: 1.6f);
        var collector = RoomKit.PlaceMoving(Room, new Station("Collector", StationFeet)
        {
            Pictures = ["npc.king.idle", "enemy.mountain_king.idle", "npc.merchant.idle"],
            Light = s_Light,
            Prompt = () => m_Given.Count == 0 ? Loc.T("ui.dungeon.event.prompt.collector", PiecesWanted) : MoreText,
            OnUse = _ => Ask(),
            CanUse = () => Ready,
            IsForGood = false,
            FacesHero = true,
        }, out _);
        RoomKit.Label(collector, "ui.dungeon.event.name.collector", roleKey: null, height: 1.9f);

        foreach (var (key, offset) in s_Curios)
        {
            if (Icon(key) is var curio && curio.Exists())
                PropFactory.Standing(Room.SceneObject, "Curio", curio, StationFeet + offset, Color.White, shadowWidth: 0.5f);
        }
    }

    public override void Tick(float deltaTime)
    {
        if (!m_AskAgain.Tick(deltaTime) || !Ready || !m_Giver.LivingHero.Exists())
            return;

        // No hero used the station here, so the giver is made the acting member while the cards
        // are put up.
        using (Party.Act(m_Giver))
            Ask();
    }

    /// <summary>
    /// Turns others away while the giver's hero exists. If that hero is gone, another member may go
    /// on with the trade.
    /// </summary>
    private void Ask()
    {
        // The last piece brings something for all three, so that they have to come from one hero.
        if (m_Given.Count > 0 && !m_Giver.IsActing && m_Giver.Hero.Exists())
        {
            Cue.Tell(Loc.T("ui.coop.vote_waiting", m_Giver.Label), color: s_Light);
            Cue.UiSound("sfx.ui_error");
            return;
        }

        RoomKit.UnwornLoot(m_Candidates, Rarity.Legendary, includeExclusives: false);
        // A given piece must not count twice in the sum below. With one given, two candidates are
        // enough (2 + 1 = 3); with a single one the hero is refused before he parts with another
        // piece in vain.
        m_Candidates.RemoveAll(m_Given.Contains);
        if (m_Candidates.Count + m_Given.Count < PiecesWanted)
        {
            Cue.Tell(m_Given.Count == 0 ? Loc.T("ui.dungeon.event.collector.too_few", PiecesWanted) : MoreText, color: s_Light);
            Cue.UiSound("sfx.ui_error");
            return;
        }

        // The lowest rarities come first, so if there are more pieces than cards, the best ones
        // are left out. The callback keeps this array, because m_Candidates is filled anew by the
        // next Ask.
        ItemInstance[] plainest = [.. m_Candidates.OrderBy(item => item.Rarity).Take(MostItemCards)];
        ChoiceOption[] cards = [.. plainest.Select(item => ItemCard(item, Loc.T("ui.dungeon.event.collector.option")))];
        string subtitle = Loc.T("ui.dungeon.event.collector.sub", m_Given.Count + 1, PiecesWanted);
        Choose(Loc.T("ui.dungeon.event.name.collector"), subtitle, cards, card =>
        {
            // As a uint, -1 becomes 4294967295, so one comparison turns away both negative and too
            // large answers.
            if (!m_Used && (uint)card < (uint)plainest.Length)
                Take(plainest[card]);
        });
    }

    private void Take(ItemInstance item)
    {
        m_Given.Add(item);
        RoomKit.RemoveFromBag(item);
        Cue.Sfx("sfx.item", StationFeet);
        if (m_Given.Count == PiecesWanted)
        {
            Pay();
            return;
        }

        Cue.TextPopup(StationFeet + new Vector2(0f, 2.9f), MoreText, s_Speech);
        m_Giver = Party.Acting;
        m_AskAgain.Start(AsksAgainAfterSeconds);
    }

    private void Pay()
    {
        m_Used = true;
        // The best piece sets the reward, one step up: if the best of the three is Rare, he pays
        // with Epic. Legendary has no step above it here and brings Legendary again.
        var best = m_Given.Max(item => item.Rarity);
        var reward = best < Rarity.Legendary ? best + 1 : Rarity.Legendary;
        var at = StationFeet + new Vector2(0f, -1.4f);
        RoomKit.DropPromisedGear(at, reward, Rng, m_Given);
        Cue.Sfx("sfx.rare_drop", StationFeet);
        Cue.LightFlash(StationFeet + Vector2.Up, RoomKit.RarityColor(reward), intensity: 2f, radius: 5f, seconds: 0.6f);
        Cue.Fx("fx.sparkle", at + new Vector2(0f, 0.5f), scale: 1.3f, tint: RoomKit.RarityColor(reward));
        Cue.Tell(Loc.T("ui.dungeon.event.collector.done"), color: s_Speech);
    }
}
