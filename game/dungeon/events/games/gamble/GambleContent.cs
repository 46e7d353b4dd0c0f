using Veyldrift.Contracts;
using Veyldrift.Localization;
using Veyldrift.Save;

namespace Veyldrift.Dungeon;

/// <summary>
/// Two slot machines, of which one takes blood and the other gold until they break, and between them an altar that trades one piece of
/// the run's loot for another.
/// </summary>
[Event(RoomVariant.EventGamble, Width = 17, Height = 13, FromFloor = 8, Weight = 0.8f)]
internal sealed partial class GambleContent : EventContent
{
    private static readonly Color s_SigilColor = new(0.7f, 0.5f, 1f, 0.4f);

    private SlotMachine m_Blood = null!;
    private SlotMachine m_Gold = null!;

    private bool IsAsking => m_Busy || DRefs.UI is { RunChoiceOpen: true };

    public override void Reserve() => ReserveRect(new RectInt(CenterCell.X - 6, CenterCell.Y - 1, 13, 4));

    public override void Build()
    {
        RoomKit.Surround(Room, StationFeet, "prop.around_gamble");
        m_Blood = new SlotMachine(
            Room, "BloodSlot", StationFeet + new Vector2(-4.5f, 0f), SlotTheme.Blood,
            static () => Loc.T("ui.dungeon.event.prompt.blood_slot", BloodPercent), PullBlood, () => Ready);
        m_Gold = new SlotMachine(
            Room, "GoldSlot", StationFeet + new Vector2(4.5f, 0f), SlotTheme.Gold,
            () => Loc.T("ui.dungeon.event.prompt.gold_slot", Loc.Num(GoldPrice)), PullGold, () => Ready);

        var sigil = RoomKit.Circle(Room, StationFeet + new Vector2(0f, 0.1f), s_SigilColor, width: 1.6f).SpendWhen(() => m_HasTraded);
        RoomKit.Place(Room, new Station("TradeAltar", StationFeet)
        {
            Pictures = ["prop.ombrel.stele", "prop.shrine"],
            Tint = s_AltarTint,
            Light = s_AltarLight,
            Prompt = () => Loc.T("ui.dungeon.event.prompt.trade"),
            OnUse = _ => OfferTrade(),
            CanUse = () => Ready && !m_HasTraded,
            IsForGood = false,
        }, out m_Altar);
        sigil.Float(null, RoomKit.TopOf(m_Altar, fallback: 1.4f) + 0.3f, size: 0.875f, spin: false);
        RoomKit.Unlight(m_Altar);
    }

    public override void Tick(float deltaTime)
    {
        // A prize may be a card to take or leave. It must not push aside the cards that a hero is looking at: those would never be answered.
        m_Blood.Tick(deltaTime, mayPay: !IsAsking);
        m_Gold.Tick(deltaTime, mayPay: !IsAsking);
    }
}
