namespace Veyldrift.Dungeon;

/// <summary>The sub-kind of a room. The numbers are stored and sent, so new ones go at the end.</summary>
public enum RoomVariant
{
    Default,
    ShrineBoon, ShrineBlood, ShrineMana,
    EliteMiniBoss, ElitePack,
    TutorialMove, TutorialWeapon, TutorialDash, TutorialSkill,
    EventCampfire, EventSacrifice, EventGambling, EventGallery, EventTraps, EventMercenary, EventSmith,
    EventDilemma, EventCrowns, EventOffering, EventCartographer, EventPuzzle, EventNest,
    TreasureCursed, TreasureAmbush,
    AmbientDark, AmbientPoison, AmbientIce, AmbientLava,
    RiftReliquary,
    EventParkour, EventOrbRush, EventMimicChests, EventCollapse, EventSawRails, EventTide,
    EventDragonLair, EventGamble, EventGoblin, EventSpores, EventMirror, EventCorruption, EventCollector,
}
