using Veyldrift.Contracts;
using Veyldrift.Stats;

namespace Veyldrift.Meta;

// Whose loot it is, and which hero is near enough. The facts that every pickup asks for are looked up once a frame.
public sealed partial class LootService
{
    private const float UsualPickupRadius = 1.6f;
    private const float LeastPickupRadius = 0.5f;

    private int m_FactsFrame = -1;
    private IPlayer? m_Host;
    private IDungeonService? m_Dungeon;

    /// <summary>The host's living hero.</summary>
    internal IPlayer? Host
    {
        get
        {
            RefreshFrameFacts();
            return m_Host;
        }
    }

    internal IDungeonService? Dungeon
    {
        get
        {
            RefreshFrameFacts();
            return m_Dungeon;
        }
    }

    internal static float PickupRadiusOf(IPlayer? hero) =>
        hero.Exists() ? MathF.Max(LeastPickupRadius, hero.Stats.Get(StatType.PickupRadius)) : UsualPickupRadius;

    internal static bool IsWithin(IPlayer hero, Vector2 position, float radius) =>
        (hero.Position - position).LengthSquared <= radius * radius;

    /// <summary>The living hero who may take it.</summary>
    internal IPlayer? OwnerHero(PickupBase pickup)
    {
        if (pickup.IsPartys)
            return Party.Nearest(pickup.FloorPosition);
        if (!pickup.IsFriends)
            return Host;

        return pickup.IsOwnerHere && Party.Friend.Hero.OrNone() is { IsAlive: true } friend ? friend : null;
    }

    /// <summary>Both heroes earn the loot, each with rolls of their own.</summary>
    private static void ForEachSeat(Action drop)
    {
        foreach (var _ in Party.Each)
            drop();
    }

    private void RefreshFrameFacts()
    {
        if (m_FactsFrame == Clock.Frame)
            return;

        m_FactsFrame = Clock.Frame;
        m_Host = Party.Own.Hero is var host && host.Exists() && host.IsAlive ? host : null;
        m_Dungeon = GameServices.Get<IDungeonService>();
    }
}
