namespace Veyldrift.Dungeon;

/// <summary>Knows every event room. The compiler lists the classes with an <see cref="EventAttribute"/>.</summary>
internal static partial class EventRegistry
{
    private static readonly Dictionary<RoomVariant, Registered<EventAttribute, RoomContent>> s_Events =
        FindAll().ToDictionary(static it => it.Says.Kind);

    /// <summary>In the order of their kinds.</summary>
    public static IEnumerable<EventAttribute> All => s_Events.Values.Select(static it => it.Says).OrderBy(static it => it.Kind);

    public static EventAttribute Of(RoomVariant kind) => Find(kind).Says;

    public static RoomContent Create(RoomVariant kind) => Find(kind).Make();

    private static Registered<EventAttribute, RoomContent> Find(RoomVariant kind) =>
        s_Events.TryGetValue(kind, out var found) ? found : throw new InvalidOperationException($"No class has [Event({kind})].");

    private static partial Registered<EventAttribute, RoomContent>[] FindAll();
}
