/*
 * Answers which target a shot should turn to and whether a hero is near it. LookUp has to run
 * first; it stores the heroes, their positions and the enemy services, and the later answers in
 * that frame rest on them. For sends enemy shots to the nearest living hero and a player's shots
 * to the foe with the lowest score. That search passes its state through m_Seeker, m_Best and
 * m_BestScore, so only one can run at a time.
 */
using Veyldrift.Contracts;
using Veyldrift.Combat;

namespace Veyldrift.CombatSystems;

/// <summary>Whom the shots can seek and meet. Looked up once a frame, for all of them.</summary>
internal sealed class ProjectileTargets
{
    private const float QueryWithinOfHero = 3f;
    /// <summary>
    /// Compared with squared distances, so the range is about 12.7.
    /// </summary>
    private const float HostileRangeSquared = 162f;
    private const float FoeRange = 9f;
    private const float BossRange = 13.5f;
    private const float ConeDegrees = 100f;
    private const float AnyAngleDistance = 1.2f;
    private const float DegreesThatDoubleDistance = 60f;

    private static readonly Guard s_Guard = new("Combat");

    private IPlayer? m_Hero;
    private IPlayer? m_Friend;
    private Vector2 m_HeroPosition;
    private Vector2 m_FriendPosition;
    private IEnemyService? m_Enemies;
    private IBossService? m_Bosses;

    private Projectile m_Seeker = null!;
    private Transform? m_Best;
    private float m_BestScore;

    public void LookUp()
    {
        m_Hero = Party.Own.Hero;
        m_HeroPosition = m_Hero.OrNone()?.Position ?? default;
        m_Friend = Party.Friend.Hero.OrNone();
        m_FriendPosition = m_Friend.OrNone()?.Position ?? default;
        m_Enemies = GameServices.Get<IEnemyService>();
        m_Bosses = GameServices.Get<IBossService>();
    }

    /// <summary>
    /// Counts a hero that exists even if dead. A radius of 0.5 reaches 3.5 from the stored
    /// position; a missing hero is never near.
    /// </summary>
    public bool IsNearHero(Vector2 position, float radius)
    {
        float reach = radius + QueryWithinOfHero;
        return (m_Hero.Exists() && (position - m_HeroPosition).LengthSquared <= reach * reach)
            || (m_Friend.Exists() && (position - m_FriendPosition).LengthSquared <= reach * reach);
    }

    /// <summary>Whom the shot should turn to: someone near and ahead of it.</summary>
    public Transform? For(Projectile seeker) => seeker.Team switch
    {
        Team.Enemy => NearestHero(seeker.Position),
        Team.Player => BestFoe(seeker),
        _ => null,
    };

    /// <summary>
    /// A missing or dead hero is infinitely far away, so the other one wins, and with neither the
    /// range check gives null.
    /// </summary>
    private static float DistanceSquared(IPlayer? hero, Vector2 from, Vector2 position) =>
        hero.Exists() && hero.IsAlive ? (position - from).LengthSquared : float.PositiveInfinity;

    private Transform? NearestHero(Vector2 from)
    {
        float toHero = DistanceSquared(m_Hero, from, m_HeroPosition);
        float toFriend = DistanceSquared(m_Friend, from, m_FriendPosition);
        if (MathF.Min(toHero, toFriend) > HostileRangeSquared)
            return null;

        // On a tie the friend is chosen. Whoever is chosen has a finite distance and therefore
        // exists.
        return (toFriend <= toHero ? m_Friend : m_Hero)!.Transform;
    }

    private Transform? BestFoe(Projectile seeker)
    {
        m_Seeker = seeker;
        m_Best = null;
        m_BestScore = float.PositiveInfinity;
        // A guest's foes come from GuestSeat instead of the enemy and boss services. Either way
        // the result arrives in m_Best.
        if (GuestSeat.Active)
            WeighGuestFoes();
        else
            s_Guard.Try(this, static targets => targets.WeighEnemies(), "homing");
        return m_Best;
    }

    private void WeighGuestFoes()
    {
        foreach (var foe in GuestSeat.Foes)
        {
            if (foe.Transform.Exists() && foe.Transform.SceneObject.IsActiveInScene)
                Weigh(foe.Transform, FoeRange);
        }
    }

    private void WeighEnemies()
    {
        var alive = m_Enemies?.Alive ?? [];
        for (int i = 0; i < alive.Count; i++)
        {
            if (alive[i].Exists() && alive[i].IsAlive)
                Weigh(alive[i].Transform, FoeRange);
        }

        // The boss can be sought from further away, but is scored like the rest, so a closer enemy
        // can still win.
        var boss = m_Bosses?.Active;
        if (boss.Exists() && boss.IsAlive)
            Weigh(boss.Transform, BossRange);
    }

    private void Weigh(Transform target, float range)
    {
        var way = target.Position - m_Seeker.Position;
        float distance = way.Length;
        // The angle only adds to the score, so a target no closer than the best score cannot win,
        // and its angle need not be worked out.
        if (distance > range || distance >= m_BestScore)
            return;

        float angle = CombatUtil.AngleBetween(m_Seeker.Direction, way);
        // Lower is better. A foe 4 away and 30 degrees off scores 4 * 1.5 = 6 and loses to one 5
        // away straight ahead.
        float score = distance * (1f + angle / DegreesThatDoubleDistance);
        // Closer than 1.2 the cone does not count: a foe 1 away and right behind still scores 1 *
        // (1 + 3) = 4. On equal scores the earlier one stays.
        if ((distance > AnyAngleDistance && angle > ConeDegrees) || score >= m_BestScore)
            return;

        m_Best = target;
        m_BestScore = score;
    }
}
