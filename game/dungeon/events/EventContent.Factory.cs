namespace Veyldrift.Dungeon;

internal abstract partial class EventContent
{
    /// <summary>A fire burns wherever nothing else is known to happen.</summary>
    public static RoomContent Create(RoomVariant variant) => variant switch
    {
        RoomVariant.EventSacrifice    => new SacrificeContent(),
        RoomVariant.EventGambling     => new VotiveShrineContent(),
        RoomVariant.EventGallery      => new GalleryContent(),
        RoomVariant.EventMercenary    => new MercenaryContent(),
        RoomVariant.EventSmith        => new SmithContent(),
        RoomVariant.EventDilemma      => new DilemmaContent(),
        RoomVariant.EventCrowns       => new CrownsContent(),
        RoomVariant.EventOffering     => new OfferingContent(),
        RoomVariant.EventCartographer => new CartographerContent(),
        RoomVariant.EventNest         => new NestContent(),
        RoomVariant.EventParkour      => new ParkourContent(),
        RoomVariant.EventOrbRush      => new OrbRushContent(),
        RoomVariant.EventMimicChests  => new MimicChestsContent(),
        RoomVariant.EventCollapse     => new CollapseContent(),
        RoomVariant.EventSawRails     => new SawRailsContent(),
        RoomVariant.EventTide         => new TideContent(),
        RoomVariant.EventDragonLair   => new DragonLairContent(),
        RoomVariant.EventGoblin       => new GoblinContent(),
        RoomVariant.EventSpores       => new SporesContent(),
        RoomVariant.EventMirror       => new MirrorContent(),
        RoomVariant.EventPuzzle       => new PuzzleContent(),
        RoomVariant.EventTraps        => new TrapsContent(),
        RoomVariant.EventGamble       => new GambleContent(),
        RoomVariant.EventCorruption   => new CorruptionContent(),
        RoomVariant.EventCollector    => new CollectorContent(),
        _                             => new CampfireContent(),
    };
}
