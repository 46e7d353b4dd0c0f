using Veyldrift.Contracts;

namespace Veyldrift.Enemies;

public sealed partial class EnemyService
{
    /// <summary>A shot or an ailment can outlive whoever caused it, and must not count for another in the same body.</summary>
    private const double RestSeconds = 8;

    /// <summary>Where the heroes and their rooms are in this frame.</summary>
    public EnemyFrame Frame;

    // All that are out of the pool, the dying included, in the order in which they are ticked.
    private readonly List<EnemyController> m_Live = new(UsualCount);
    // In the order in which they were freed.
    private readonly Queue<(EnemyController Body, double Since)> m_Free = new(UsualCount);
    private readonly WaysAround m_WaysToHost = new();
    private readonly WaysAround m_WaysToFriend = new();
    private SceneObject m_PoolRoot = null!;
    private bool m_IsTicking;
    private int m_FriendRoom = -1;

    /// <summary>The next point on the way past pits and walls to a hero; none when no way leads there.</summary>
    internal Vector2? WayAround(Vector2 from, IPlayer hero) => GameServices.Get<IDungeonService>() is { } dungeon
        ? (hero == Party.Friend.Hero ? m_WaysToFriend : m_WaysToHost).Next(from, hero.Position, dungeon)
        : null;

    /// <summary>Takes a body back into the pool.</summary>
    internal void Release(EnemyController enemy)
    {
        NotifyDeath(enemy);
        enemy.Deactivate(m_PoolRoot);
        if (!m_IsTicking)
            Compact();
    }

    protected override void OnTick(float deltaTime)
    {
        RefreshFrame();

        // One that is spawned meanwhile has its first tick in this frame too.
        m_IsTicking = true;
        for (int i = 0; i < m_Live.Count; i++)
        {
            if (m_Live[i] is { IsDestroyed: false, IsReleased: false } enemy)
                Guard.Try((enemy, deltaTime), static it => it.enemy.Tick(it.deltaTime), "tick");
        }

        m_IsTicking = false;
        Compact();
        if (m_Living.RemoveAll(static enemy => !enemy.Exists()) > 0)
            Recount();
        RefreshTargetable();
        Ghosts.Tick(deltaTime);
        EnemyVoices.Tick();
    }

    protected override void OnFixedTick(float step)
    {
        m_IsTicking = true;
        for (int i = 0; i < m_Live.Count; i++)
        {
            if (m_Live[i] is { IsDestroyed: false, IsReleased: false } enemy)
                Guard.Try((enemy, step), static it => it.enemy.FixedTick(it.step), "fixedtick");
        }

        m_IsTicking = false;
        Compact();
    }

    /// <summary>The cells of the room and half a unit around them.</summary>
    private static Rect AreaOf(IRoom room)
    {
        var size = Vector2.Max(Vector2.One, new Vector2(room.Bounds.Width, room.Bounds.Height)) + Vector2.One;
        return new Rect(room.Center - size / 2f, size);
    }

    private EnemyController TakeShell()
    {
        while (m_Free.TryPeek(out var oldest) && Clock.PreciseTime - oldest.Since >= RestSeconds)
        {
            m_Free.Dequeue();
            if (oldest.Body.Exists())
                return oldest.Body;
        }

        return EnemyController.CreateShell(m_PoolRoot, this);
    }

    private void Compact()
    {
        int kept = 0;
        for (int i = 0; i < m_Live.Count; i++)
        {
            var enemy = m_Live[i];
            if (!enemy.Exists())
                continue;

            if (enemy.IsReleased)
                m_Free.Enqueue((enemy, Clock.PreciseTime));
            else
                m_Live[kept++] = enemy;
        }

        m_Live.RemoveRange(kept, m_Live.Count - kept);
    }

    private void RefreshTargetable()
    {
        m_Targetable.Clear();
        foreach (var enemy in m_Living)
        {
            if (enemy.IsTargetable)
                m_Targetable.Add(enemy);
        }
    }

    private void RefreshFrame()
    {
        var hero = Party.Own.Hero;
        Frame.Player = EnemySenses.IsLiveHero(hero) ? hero : null;
        if (Frame.Player.Exists())
        {
            Frame.PlayerPos = Frame.Player.Position;
            Frame.PlayerVel = Frame.Player.Velocity;
        }

        var dungeon = GameServices.Get<IDungeonService>();
        Frame.Room = Guard.Ask(dungeon, static dungeon => dungeon.CurrentRoom is { } room ? AreaOf(room) : (Rect?)null, "room", null);
        Frame.FriendRoom = Guard.Ask((Service: this, dungeon), static it => it.Service.FindFriendRoom(it.dungeon), "room", null);
    }

    /// <summary>Looks at the room of the last frame first.</summary>
    private Rect? FindFriendRoom(IDungeonService? dungeon)
    {
        if (dungeon?.Rooms is not { } rooms || Party.Friend.Hero.OrNone() is not { } friend)
            return null;

        var position = friend.Position;
        if (m_FriendRoom >= 0 && m_FriendRoom < rooms.Count && AreaOf(rooms[m_FriendRoom]) is var last && last.Contains(position))
            return last;

        for (m_FriendRoom = 0; m_FriendRoom < rooms.Count; m_FriendRoom++)
        {
            var area = AreaOf(rooms[m_FriendRoom]);
            if (area.Contains(position))
                return area;
        }

        return null;
    }
}
