/*
 * Answers who may take a pickup and from how far. FrameHost and FrameDungeon both go through
 * RefreshFrameFacts, which looks up the host and the dungeon on the first request of a frame and
 * keeps them until the next.
 */
using Veyldrift.Contracts;
using Veyldrift.Stats;

namespace Veyldrift.Meta;

// Which hero may take what. The facts that every pickup asks for are looked up once a frame.
public sealed partial class LootService
{
    private const float UsualPickupRadius = 1.6f;
    private const float LeastPickupRadius = 0.5f;

    /// <summary>
    /// Starts at -1 so that the first request does the lookup.
    /// </summary>
    private int m_FactsFrame = -1;
    private IPlayer? m_FrameHost;
    private IDungeonService? m_FrameDungeon;

    /// <summary>The host's living hero.</summary>
    internal IPlayer? FrameHost
    {
        get
        {
            RefreshFrameFacts();
            return m_FrameHost;
        }
    }

    internal IDungeonService? FrameDungeon
    {
        get
        {
            RefreshFrameFacts();
            return m_FrameDungeon;
        }
    }

    internal static float PickupRadiusOf(IPlayer? hero) =>
        hero.Exists() ? MathF.Max(LeastPickupRadius, hero.Stats.Get(StatType.PickupRadius)) : UsualPickupRadius;

    /// <summary>The hero, if it stands that near.</summary>
    internal static IPlayer? HeroWithin(IPlayer? hero, Vector2 position, float radius) =>
        hero.Exists() && (hero.Position - position).LengthSquared <= radius * radius ? hero : null;

    internal IPlayer? OwnerHero(PickupBase pickup)
    {
        // Loot without an owner is the host's. Owned loot gives null while its owner is dead or
        // gone, and doesn't pass to the host.
        if (!pickup.HasOwner)
            return FrameHost;

        var companion = pickup.Owner;
        return companion.Exists() && companion.IsAlive ? companion : null;
    }

    private void RefreshFrameFacts()
    {
        // A host who dies later in the same frame stays in the stored value until the frame number
        // changes.
        if (m_FactsFrame == Clock.Frame)
            return;

        m_FactsFrame = Clock.Frame;
        var host = PlayerRef.Host;
        m_FrameHost = host.Exists() && host.IsAlive ? host : null;
        m_FrameDungeon = GameServices.Get<IDungeonService>();
    }
}
