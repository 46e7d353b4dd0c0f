using Veyldrift.CombatSystems;
using Veyldrift.Contracts;
using Veyldrift.Data;

namespace Veyldrift.Enemies;

/// <summary>What one enemy knows of the heroes and of the room around it, and whether it hunts.</summary>
public sealed class EnemySenses
{
    private const float RetargetSeconds = 0.4f;
    private const float LongestSight = 30f;

    // An enemy that stays this far behind gives up.
    private const float LostDistance = 22f;
    private const float LostSeconds = 4f;

    private const float RoomMargin = 1f;
    private const float SpotMargin = 0.15f;
    private const float SpotFromHero = 1.4f;

    private readonly EnemyController m_Owner;
    private readonly float m_ActivationRange;
    private readonly float m_AlertRadius;

    private IPlayer? m_CoopTarget;
    private double m_CoopTargetUntil;
    private float m_SecondsLost;

    public EnemySenses(EnemyController owner)
    {
        m_Owner = owner;
        Home = owner.Pos;
        RequiresLos = owner.ExtraFlag("require_los", owner.Def.Archetype != EnemyArchetype.Turret);
        m_ActivationRange = MathF.Max(1f, owner.Extra("activation_range", 14f));
        m_AlertRadius = MathF.Max(0f, owner.Extra("alert_radius", 5f));
    }

    /// <summary>Where it was spawned.</summary>
    public Vector2 Home { get; }

    /// <summary>It shoots only at what it sees.</summary>
    public bool RequiresLos { get; }

    /// <summary>It hunts.</summary>
    public bool Aggro { get; private set; }

    /// <summary>The distance to the hero when it last thought.</summary>
    public float DistToPlayer { get; private set; } = float.MaxValue;

    /// <summary>Whether it saw the hero when it last thought.</summary>
    public bool HasLos { get; private set; }

    /// <summary>The hero that it hunts: in co-op the nearest one.</summary>
    public IPlayer? TargetHero
    {
        get
        {
            if (!Party.IsPair)
                return Frame.Player.OrNone();

            if (Clock.PreciseTime >= m_CoopTargetUntil || !IsLiveHero(m_CoopTarget))
            {
                m_CoopTarget = Party.Nearest(m_Owner.Pos);
                m_CoopTargetUntil = Clock.PreciseTime + RetargetSeconds;
            }

            return m_CoopTarget.OrNone();
        }
    }

    public bool HasPlayer => TargetHero.Exists();

    public Vector2 PlayerPos => Party.IsPair && TargetHero.OrNone() is { } hero ? hero.Position : Frame.PlayerPos;

    /// <summary>Alone, where the hero stood when this frame began.</summary>
    public Vector2 PlaceOf(IPlayer hero) => Party.IsPair ? hero.Position : Frame.PlayerPos;

    public Vector2 PlayerVel
    {
        get
        {
            if (!Party.IsPair)
                return Frame.PlayerVel;

            return TargetHero.OrNone()?.Velocity ?? Vector2.Zero;
        }
    }

    public float LiveDistToPlayer => HasPlayer ? Vector2.Distance(m_Owner.Pos, PlayerPos) : float.MaxValue;

    /// <summary>The room of that hero who shares it with the enemy, else the host's.</summary>
    public Rect? HeroRoom => Frame.FriendRoom is { } room && room.Contains(m_Owner.Pos) && !(Frame.Room?.Contains(m_Owner.Pos) ?? false)
        ? room
        : Frame.Room;

    private ref EnemyFrame Frame => ref m_Owner.Svc.Frame;

    public static bool IsLiveHero(IPlayer? hero) =>
        hero.Exists() && EnemyService.Guard.Ask(hero, static hero => hero.IsAlive, "hero", false);

    /// <summary>How far it is to the first wall, at most <paramref name="max"/>.</summary>
    public static float WallDistance(Vector2 origin, Vector2 dir, float max) =>
        Physics.CastRay(origin, dir, max, EnemyTuning.WallsMask)?.Distance ?? max;

    /// <summary>It could stand there, inside the room.</summary>
    public bool IsValidSpot(Vector2 point, float radius)
    {
        if (Physics.AnyInCircle(point, MathF.Max(0.1f, radius), m_Owner.Motor.ObstacleMask) || HeroRoom?.Grown(-RoomMargin).Contains(point) == false)
            return false;

        return EnemyService.Guard.Ask(
            (Dungeon: GameServices.Get<IDungeonService>(), point), static it => it.Dungeon?.IsWalkable(it.point) ?? true, "walkable", true);
    }

    /// <summary>A free place around a point; the point itself and false when there is none.</summary>
    public bool FindSpot(Vector2 around, float minR, float maxR, bool needLos, out Vector2 spot, int tries)
    {
        for (; tries > 0; tries--)
        {
            spot = around + Vector2.FromAngle(SharedRandom.Range(0f, 360f)) * SharedRandom.Range(MathF.Max(0f, minR), MathF.Max(minR, maxR));
            if (IsValidSpot(spot, m_Owner.Radius + SpotMargin) && (!HasPlayer || SuitsHero(spot, needLos)))
                return true;
        }

        spot = around;
        return false;
    }

    /// <summary>Starts the hunt.</summary>
    public void SetAggro(bool alertOthers)
    {
        if (Aggro || !m_Owner.IsActive || m_Owner.Entrance.IsOn || !m_Owner.Brain.CanBeAggroed)
            return;

        m_SecondsLost = 0f;
        Aggro = true;
        if (alertOthers && m_AlertRadius > 0f)
            m_Owner.Svc.AlertAround(m_Owner.Pos, m_AlertRadius, m_Owner);
    }

    /// <summary>Looks for the hero, begins or ends the hunt, and tells whether it notices the hero at all.</summary>
    public bool Perceive(float elapsed)
    {
        if (!HasPlayer)
        {
            DistToPlayer = float.MaxValue;
            HasLos = false;
            DropAggro();
            return false;
        }

        bool sharesRoom = Frame.Room?.Contains(m_Owner.Pos) == true || Frame.FriendRoom?.Contains(m_Owner.Pos) == true;
        DistToPlayer = Vector2.Distance(m_Owner.Pos, PlayerPos);
        bool notices = sharesRoom || DistToPlayer <= m_ActivationRange;
        HasLos = notices && DistToPlayer < LongestSight && CombatUtil.LineOfSight(m_Owner.Center, PlayerPos);
        if (Aggro)
        {
            m_SecondsLost = sharesRoom || DistToPlayer <= LostDistance ? 0f : m_SecondsLost + elapsed;
            if (m_SecondsLost >= LostSeconds)
                DropAggro();
        }
        else if (sharesRoom || (HasLos && DistToPlayer <= m_Owner.Def.AggroRange))
        {
            SetAggro(alertOthers: true);
        }

        return notices;
    }

    private void DropAggro()
    {
        if (!Aggro)
            return;

        Aggro = false;
        m_SecondsLost = 0f;
        m_Owner.Brain.OnDeaggro();
    }

    private bool SuitsHero(Vector2 spot, bool needLos) =>
        Vector2.Distance(spot, PlayerPos) >= SpotFromHero
        && (!needLos || CombatUtil.LineOfSight(spot + m_Owner.CenterOffset, PlayerPos));
}
