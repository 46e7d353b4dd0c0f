namespace Veyldrift.Dungeon;

internal abstract partial class EventContent
{
    /// <summary>A fire burns wherever nothing else is known to happen.</summary>
    public static RoomContent Create(RoomVariant variant) => variant switch
    {
        RoomVariant.EventSacrifice => new SacrificeContent(),
        _                          => new CampfireContent(),
    };
}
