using Veyldrift.CombatSystems;
using Veyldrift.Contracts;
using Veyldrift.Data;

namespace Veyldrift.Enemies;

public sealed partial class EnemyController
{
    private const float RetargetSeconds = 0.4f;
    private const float LongestSight = 30f;

    // An enemy that stays this far behind gives up.
    private const float LostDistance = 22f;
    private const float LostSeconds = 4f;

    private const float RoomMargin = 1f;
    private const float SpotMargin = 0.15f;
    private const float SpotFromHero = 1.4f;

    private IPlayer? m_CoopTarget;
    private double m_CoopTargetUntil;
    private float m_ActivationRange;
    private float m_AlertRadius;
    private float m_SecondsLost;

    /// <summary>The hero that it hunts: in co-op the nearest one.</summary>
    public IPlayer? TargetHero
    {
        get
        {
            if (!CoopState.Companion.Exists())
                return Svc.Frame.Player.OrNone();

            if (Clock.PreciseTime >= m_CoopTargetUntil || !IsLiveHero(m_CoopTarget))
            {
                m_CoopTarget = CoopState.NearestAlive(Pos);
                m_CoopTargetUntil = Clock.PreciseTime + RetargetSeconds;
            }

            return m_CoopTarget.OrNone();
        }
    }

    public bool HasPlayer => TargetHero.Exists();

    public Vector2 PlayerPos => CoopState.Companion.Exists() && TargetHero.OrNone() is { } hero ? hero.Position : Svc.Frame.PlayerPos;

    public Vector2 PlayerVel
    {
        get
        {
            if (!CoopState.Companion.Exists())
                return Svc.Frame.PlayerVel;

            return TargetHero.OrNone()?.Velocity ?? Vector2.Zero;
        }
    }

    /// <summary>The distance to the hero when it last thought.</summary>
    public float DistToPlayer { get; private set; } = float.MaxValue;

    public float LiveDistToPlayer => HasPlayer ? Vector2.Distance(Pos, PlayerPos) : float.MaxValue;

    /// <summary>Whether it saw the hero when it last thought.</summary>
    public bool HasLos { get; private set; }

    /// <summary>It shoots only at what it sees.</summary>
    public bool RequiresLos { get; private set; }

    /// <summary>It hunts.</summary>
    public bool Aggro { get; private set; }

    /// <summary>Where it was spawned.</summary>
    public Vector2 Home { get; private set; }

    /// <summary>How much harder the act makes it, from 0.</summary>
    public float Aggression { get; private set; }

    /// <summary>The layers that stop it.</summary>
    public int ObstacleMask => Def.Flying ? EnemyTuning.FlyingObstacleMask : EnemyTuning.GroundObstacleMask;

    /// <summary>The room of that hero who shares it with the enemy, else the host's.</summary>
    public Rect? HeroRoom => Svc.Frame.MateRoom is { } room && room.Contains(Pos) && !(Svc.Frame.Room?.Contains(Pos) ?? false)
        ? room
        : Svc.Frame.Room;

    public static bool IsLiveHero(IPlayer? hero) =>
        hero.Exists() && EnemyService.Guard.Ask(hero, static hero => hero.IsAlive, "hero", false);

    public bool LineOfSight(Vector2 from, Vector2 to) => CombatUtil.LineOfSight(from, to);

    public bool IsBlocked(Vector2 dir, float distance) =>
        dir.LengthSquared > ShortestWay && Physics.CastCircle(Pos + m_ColliderOffset, 0.8f * Radius, dir, distance, ObstacleMask) is not null;

    /// <summary>How far it is to the first wall, at most <paramref name="max"/>.</summary>
    public float WallDistance(Vector2 origin, Vector2 dir, float max) =>
        Physics.CastRay(origin, dir, max, EnemyTuning.WallsMask)?.Distance ?? max;

    /// <summary>It could stand there, inside the room.</summary>
    public bool IsValidSpot(Vector2 point, float radius)
    {
        if (Physics.AnyInCircle(point, MathF.Max(0.1f, radius), ObstacleMask) || HeroRoom?.Grown(-RoomMargin).Contains(point) == false)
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
            if (IsValidSpot(spot, Radius + SpotMargin) && (!HasPlayer || SuitsHero(spot, needLos)))
                return true;
        }

        spot = around;
        return false;
    }

    /// <summary>Starts the hunt.</summary>
    public void SetAggro(bool alertOthers)
    {
        if (Aggro || !IsActive || m_Spawning || !Brain.CanBeAggroed)
            return;

        m_SecondsLost = 0f;
        Aggro = true;
        if (alertOthers && m_AlertRadius > 0f)
            Svc.AlertAround(Pos, m_AlertRadius, this);
    }

    private void TakeSenses()
    {
        RequiresLos = ExtraFlag("require_los", Def.Archetype != EnemyArchetype.Turret);
        m_ActivationRange = MathF.Max(1f, Extra("activation_range", 14f));
        m_AlertRadius = MathF.Max(0f, Extra("alert_radius", 5f));
        bool flinches = !IsElite && Def.Tier is EnemyTier.Fodder or EnemyTier.Regular;
        m_FlinchSeconds = MathF.Max(0f, Extra("flinch", flinches ? 0.08f : 0f));

        Home = Pos;
        Aggro = false;
        HasLos = false;
        DistToPlayer = float.MaxValue;
        m_CoopTarget = null;
        m_SecondsLost = 0f;
        m_WasDisabled = false;
        m_LastThink = Clock.PreciseTime;
        m_NextThink = Clock.PreciseTime + SharedRandom.Range(0f, LongestThink);
    }

    /// <summary>Looks for the hero, begins or ends the hunt, and tells whether it notices the hero at all.</summary>
    private bool Perceive(float elapsed)
    {
        if (!HasPlayer)
        {
            DistToPlayer = float.MaxValue;
            HasLos = false;
            DropAggro();
            return false;
        }

        bool sharesRoom = Svc.Frame.Room?.Contains(Pos) == true || Svc.Frame.MateRoom?.Contains(Pos) == true;
        DistToPlayer = Vector2.Distance(Pos, PlayerPos);
        bool notices = sharesRoom || DistToPlayer <= m_ActivationRange;
        HasLos = notices && DistToPlayer < LongestSight && LineOfSight(Center, PlayerPos);
        if (Aggro)
        {
            m_SecondsLost = sharesRoom || DistToPlayer <= LostDistance ? 0f : m_SecondsLost + elapsed;
            if (m_SecondsLost >= LostSeconds)
                DropAggro();
        }
        else if (sharesRoom || (HasLos && DistToPlayer <= Def.AggroRange))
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
        Brain.OnDeaggro();
    }

    private bool SuitsHero(Vector2 spot, bool needLos) =>
        Vector2.Distance(spot, PlayerPos) >= SpotFromHero && (!needLos || LineOfSight(spot + m_CenterOffset, PlayerPos));
}
