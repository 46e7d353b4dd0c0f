using Veyldrift.Combat;
using Veyldrift.Contracts;

namespace Veyldrift.Dungeon;

/// <summary>
/// How the floor treats one hero: what burns it, where it slides, and how it gets out of a pit. A dash carries it over all of that.
/// </summary>
internal sealed class HeroOnHazards(HazardField field)
{
    private const float PoolEvery = 0.45f;

    /// <summary>The most by which a hero's velocity can change on ice, in units a second, each second.</summary>
    private const float IceGrip = 7.5f;

    /// <summary>How much of the speed that a wall has taken is lost in one step.</summary>
    private const float SpeedLostAtWall = 0.6f;

    private const float FallSeconds = 0.38f;
    private const float ShrinksBy = 0.9f;
    private const float LeastFallDamage = 4f;
    private const float FallDamageShare = 0.12f;
    private const float SafeSecondsAfterFall = 1f;
    private const float FallShake = 0.2f;
    private const float LongestWayBack = 6f;

    private IPlayer? m_Hero;
    private PhysicsBody? m_Body;
    private float m_PoolTimer;
    private bool m_IsOnIce;
    private bool m_WasDashing;
    private Vector2 m_Slide;
    private Vector2 m_LastPlace;
    private Routine? m_Fall;
    private Vector2 m_Scale;
    private bool m_HoldsControls;

    // Where the fallen lies in harm, since there is no better ground around.
    private Vector2? m_HopelessSpot;

    public bool IsBound => m_Hero.Exists();

    /// <summary>Where the hero last stood safely.</summary>
    public Vector2 SafeSpot { get; set; }

    private bool IsFalling => m_Fall is { IsRunning: true };

    /// <summary>Where it last stood safely. If that is far away, somebody has brought the hero here since, and it is where it stands.</summary>
    public Vector2 WayBack(Vector2 from) => Vector2.Distance(SafeSpot, from) < LongestWayBack ? SafeSpot : from;

    /// <summary>Says whom this is about. True when another hero than before has come, not when one has gone.</summary>
    public bool Bind(IPlayer? hero)
    {
        if (ReferenceEquals(hero, m_Hero))
            return false;

        Release();
        m_Hero = hero;
        m_Body = hero.Exists() ? hero.SceneObject.Get<PhysicsBody>() : null;
        m_IsOnIce = false;
        m_PoolTimer = 0f;
        return hero.Exists();
    }

    public bool IsNear(Vector2 point, float distance) => m_Hero.Exists() && (m_Hero.Position - point).LengthSquared < distance * distance;

    public void Tick(float deltaTime)
    {
        if (!m_Hero.Exists() || IsFalling)
            return;

        if (!m_Hero.Health.Exists() || !m_Hero.Health.IsAlive)
        {
            m_IsOnIce = false;
            StayInReach(m_Hero);
            return;
        }

        var feet = m_Hero.Position;
        var cell = CellGrid.WorldToCell(feet);
        if (field.IsSafe(cell.X, cell.Y))
            SafeSpot = feet;

        bool touches = !m_Hero.IsDashing && !m_Hero.IsCarried;
        if (touches && field.IsInsidePit(feet))
        {
            m_Fall = field.StartRoutine(Fall(m_Hero));
            return;
        }

        m_IsOnIce = touches && field.Grid.Has(cell.X, cell.Y, CellFlags.Ice);
        if (touches)
            field.TrapAt(cell)?.Strike(m_Hero.Health, field.SceneObject, isFoe: false);
        TickPool(m_Hero.Health, cell, touches, deltaTime);
    }

    /// <summary>To be called after the hero has chosen a velocity, which on ice is reached only slowly.</summary>
    public void Slide(float step)
    {
        if (!m_Hero.Exists() || !m_Body.Exists())
            return;

        // The first step after a dash takes the pace that the hero falls back to, or the dash would carry it through the whole room.
        bool isFree = m_WasDashing || m_Hero.IsDashing;
        m_WasDashing = m_Hero.IsDashing;
        if (m_IsOnIce && !isFree && !IsFalling)
        {
            var travelled = (m_Body.Position - m_LastPlace) / step;
            if (travelled.Length < m_Slide.Length / 2f)
                m_Slide = Vector2.Lerp(m_Slide, travelled, SpeedLostAtWall);
            m_Body.Velocity = Vector2.MoveTowards(m_Slide, m_Body.Velocity, IceGrip * step);
        }

        m_Slide = m_Body.Velocity;
        m_LastPlace = m_Body.Position;
    }

    /// <summary>Ends a fall where the hero is.</summary>
    public void Release()
    {
        if (IsFalling && m_Hero.Exists())
            Recover(m_Hero);
        m_Fall?.Stop();
    }

    /// <summary>Whoever wants to help up a hero who lies in a pool, or under whom the floor has gone, would suffer the same.</summary>
    private void StayInReach(IPlayer fallen)
    {
        if (!IsOutOfReach() || fallen.Position == m_HopelessSpot || Party.OtherThan(fallen).OrNone() is not { IsAlive: true })
            return;

        fallen.Teleport(field.MeetingPoint(WayBack(fallen.Position), fallen.Position));
        m_HopelessSpot = IsOutOfReach() ? fallen.Position : null;

        bool IsOutOfReach()
        {
            var (x, y) = CellGrid.WorldToCell(fallen.Position);
            return field.IsInsidePit(fallen.Position) || field.Grid.Has(x, y, PoolHits.Pools);
        }
    }

    private void TickPool(Health health, Vector2Int cell, bool touches, float deltaTime)
    {
        m_PoolTimer = MathF.Max(0f, m_PoolTimer - deltaTime);
        if (m_PoolTimer > 0f || PoolHits.At(field.Grid.Flags(cell.X, cell.Y), field.OwnerOf(cell)) is not { } hit)
            return;

        // A dash over the pool uses up the pool's turn as well, only without harm.
        m_PoolTimer = PoolEvery;
        if (touches)
            health.TakeDamage(hit);
    }

    private IEnumerator<Wait> Fall(IPlayer hero)
    {
        var edge = hero.Position;
        m_Scale = hero.VisualRoot.Transform.LocalScale;
        HoldControls(hero);
        Cue.Fx("fx.dust", edge, tint: field.FallTint);
        Cue.Sfx("sfx.dash", edge, volume: 0.6f);
        field.AnnounceFall(this);

        for (float time = Clock.DeltaTime; time < FallSeconds; time += Clock.DeltaTime)
        {
            hero.VisualRoot.Transform.LocalScale = m_Scale * (1f - ShrinksBy * time / FallSeconds);
            yield return Wait.NextFrame;
            if (!hero.Exists())
                yield break;
            HoldControls(hero);
        }

        Recover(hero);
        hero.Teleport(field.RespawnPoint(SafeSpot, edge));
        Hurt(hero.Health);
        Cue.Fx("fx.spawn", hero.Position, scale: 0.8f);
        if (!Party.IsFriend(hero) || !Party.Friend.IsOnline)
            Cue.Shake(FallShake);
        yield return Wait.NextFrame;
    }

    /// <summary>A skill that held them may let go in the middle of the fall.</summary>
    private void HoldControls(IPlayer hero)
    {
        m_HoldsControls |= !hero.ControlsLocked;
        hero.ControlsLocked = true;
    }

    private void Recover(IPlayer hero)
    {
        hero.VisualRoot.Transform.LocalScale = m_Scale;
        if (m_HoldsControls)
            hero.ControlsLocked = false;
        m_HoldsControls = false;
    }

    private void Hurt(Health health)
    {
        if (!health.IsAlive)
            return;

        var hit = DRefs.HazardHit(MathF.Max(LeastFallDamage, FallDamageShare * health.Max), field.SceneObject, Element.Shadow);
        health.TakeDamage(hit with { Flags = hit.Flags | DamageFlags.TrueDamage });
        if (health.IsAlive)
            health.GrantInvulnerability(SafeSecondsAfterFall);
    }
}
