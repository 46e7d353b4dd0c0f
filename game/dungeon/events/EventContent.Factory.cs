namespace Veyldrift.Dungeon;

internal abstract partial class EventContent
{
    /// <summary>A fire burns wherever nothing else is known to happen.</summary>
    public static RoomContent Create(RoomVariant variant) => variant switch
    {
        RoomVariant.EventSacrifice    => new SacrificeContent(),
        RoomVariant.EventGambling     => new VotiveShrineContent(),
        RoomVariant.EventMercenary    => new MercenaryContent(),
        RoomVariant.EventDilemma      => new DilemmaContent(),
        RoomVariant.EventCrowns       => new CrownsContent(),
        RoomVariant.EventOffering     => new OfferingContent(),
        RoomVariant.EventCartographer => new CartographerContent(),
        RoomVariant.EventParkour      => new ParkourContent(),
        RoomVariant.EventCollapse     => new CollapseContent(),
        RoomVariant.EventTide         => new TideContent(),
        RoomVariant.EventCorruption   => new CorruptionContent(),
        RoomVariant.EventCollector    => new CollectorContent(),
        _                             => new CampfireContent(),
    };
}
