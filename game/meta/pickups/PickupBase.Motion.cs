using Veyldrift.Contracts;
using Veyldrift.Dungeon;

namespace Veyldrift.Meta;

// The way through the air, over the floor and to the hero.
public abstract partial class PickupBase
{
    private const float Gravity = 34f;
    private const float BounceDamping = 0.42f;
    private const float BounceSlowdown = 0.55f;

    /// <summary>Slower than this, it lands instead of bouncing.</summary>
    private const float LandSpeed = 2.4f;
    private const float FloorDrag = 9f;
    private const float LeastSpeedSquared = 0.0004f;
    private const float SlideRebound = 0.4f;
    private const float CornerRebound = 0.3f;
    private const float SlowestThrow = 1.1f;
    private const float FastestThrow = 3.1f;
    private const float LowestThrow = 5.5f;
    private const float HighestThrow = 8.5f;
    private const float ThrowHeight = 0.1f;
    private const float DropHeight = 0.4f;
    private const float FlightHeight = 0.25f;
    private const float FlightClimbPerSecond = 4f;
    private const float LandingSquash = 0.7f;
    private const float HopSeconds = 0.4f;
    private const float WidestPit = 6f;

    // Things of worth come to lie around their source, before it first.
    private static readonly float[] s_Fan = [-25f, -155f, -65f, -115f, 10f, 170f, 50f, 130f, 90f];
    private static readonly Rect s_Place = new(-0.35f, -0.35f, 0.7f, 0.7f);
    private const float NearestPlace = 1.3f;
    private const float FurthestPlace = 2.5f;
    private const float PlacesApart = 0.6f;

    private Vector2? m_Place;
    private Vector2 m_Velocity;
    private float m_Height;
    private float m_VerticalSpeed;

    /// <inheritdoc cref="FloorPosition"/>
    protected Vector2 Ground { get; private set; }

    protected bool Airborne { get; private set; }

    /// <summary>It is worth a look, and gets a place of its own where it falls.</summary>
    protected virtual bool HasOwnPlace => false;

    /// <summary>Puts a pickup fresh from the pool into play, with a plain look.</summary>
    /// <param name="burst">It is thrown outwards; without power it only drops.</param>
    protected void Launch(LootService service, Vector2 position, bool burst, float burstPower)
    {
        Service = service;
        Live = true;
        Age = 0f;
        Ground = position;
        m_Place = null;
        m_Velocity = Vector2.Zero;
        m_VerticalSpeed = 0f;
        m_Height = burst ? DropHeight : 0f;
        Airborne = burst;
        if (burst && burstPower > 0f)
            Throw(burstPower);
        ResetLook();
        Draw(deltaTime: 0f);
    }

    protected void TickMotion(float deltaTime)
    {
        Age += deltaTime;
        if (Airborne)
        {
            Slide(deltaTime);
            Fall(deltaTime);
        }
        else if (m_Velocity.LengthSquared > LeastSpeedSquared)
        {
            Slide(deltaTime);
            m_Velocity *= MathF.Exp(-FloorDrag * deltaTime);
        }

        Draw(deltaTime);
    }

    /// <summary>A step of the flight to a hero, low over the floor and through everything.</summary>
    protected void MagnetMove(Vector2 target, float speed, float deltaTime)
    {
        Airborne = false;
        Age += deltaTime;
        m_Velocity = Vector2.Zero;
        m_VerticalSpeed = 0f;
        m_Height = Maths.MoveTowards(m_Height, FlightHeight, FlightClimbPerSecond * deltaTime);
        Ground = Vector2.MoveTowards(Ground, target, speed * deltaTime);
        Draw(deltaTime);
    }

    private void Throw(float power)
    {
        var direction = SharedRandom.InsideUnitDisc;
        direction = direction.LengthSquared < 0.01f ? Vector2.Right : direction.Normalized;
        m_Velocity = direction * SharedRandom.Range(SlowestThrow, FastestThrow) * power;
        m_VerticalSpeed = MathF.Sqrt(power) * SharedRandom.Range(LowestThrow, HighestThrow);
        m_Height = ThrowHeight;
        m_Place = HasOwnPlace ? FindPlace() : null;
        if (m_Place is { } place)
            m_Velocity = (place - Ground) / SecondsInAir;
    }

    private float SecondsInAir => (m_VerticalSpeed + MathF.Sqrt(m_VerticalSpeed * m_VerticalSpeed + 2f * Gravity * m_Height)) / Gravity;

    /// <summary>On free ground that nothing else is about to fall on, and none if there is no such place.</summary>
    private Vector2? FindPlace()
    {
        for (float distance = NearestPlace; distance <= FurthestPlace; distance += PlacesApart)
        {
            foreach (float degrees in s_Fan)
            {
                var place = Ground + distance * Vector2.FromAngle(degrees);
                if (FreeGround.IsFree(place, s_Place) && FreeGround.IsFree((Ground + place) / 2f, default) && !Service.IsPromised(place, PlacesApart))
                    return place;
            }
        }
        return null;
    }

    /// <summary>It is flying to that place, or lies there.</summary>
    internal bool Claims(Vector2 place, float distance) => m_Place is { } own && Vector2.Distance(own, place) < distance;

    private void Fall(float deltaTime)
    {
        m_VerticalSpeed -= Gravity * deltaTime;
        m_Height += m_VerticalSpeed * deltaTime;
        if (m_Height > 0f)
            return;

        m_Height = 0f;
        if (Service.Dungeon is { } dungeon && !dungeon.IsWalkable(Ground) && EdgeNear(Ground, dungeon) is { } edge)
        {
            m_VerticalSpeed = Gravity * HopSeconds / 2f;
            m_Velocity = (edge - Ground) / HopSeconds;
            return;
        }

        if (m_VerticalSpeed < -LandSpeed)
        {
            m_Squash = 1f;
            m_VerticalSpeed *= -BounceDamping;
            m_Velocity *= m_Place is null ? BounceSlowdown : 0f;
            return;
        }

        Airborne = false;
        m_VerticalSpeed = 0f;
        m_Squash = LandingSquash;
        OnLanded();
    }

    /// <summary>What a flying foe drops over a pit must come to where a hero can stand.</summary>
    private static Vector2? EdgeNear(Vector2 from, IDungeonService dungeon)
    {
        for (float distance = 0.5f; distance <= WidestPit; distance += 0.5f)
        {
            for (float degrees = 0f; degrees < 360f; degrees += 30f)
            {
                var place = from + Vector2.FromAngle(degrees) * distance;
                if (dungeon.IsWalkable(place))
                    return CellGrid.CellCenter(CellGrid.WorldToCell(place));
            }
        }

        return null;
    }

    /// <summary>A wall turns it aside or back, so that no loot ends up where nobody can walk.</summary>
    private void Slide(float deltaTime)
    {
        if (m_Velocity.LengthSquared < LeastSpeedSquared)
            return;

        var next = Ground + m_Velocity * deltaTime;
        if (Service.Dungeon is { } dungeon && !dungeon.IsWalkable(next) && dungeon.IsWalkable(Ground))
        {
            bool canSlideAlongX = dungeon.IsWalkable(new Vector2(next.X, Ground.Y));
            bool canSlideAlongY = dungeon.IsWalkable(new Vector2(Ground.X, next.Y));
            if (canSlideAlongX == canSlideAlongY)
            {
                m_Velocity *= -CornerRebound;
                next = Ground;
            }
            else if (canSlideAlongX)
            {
                m_Velocity.Y *= -SlideRebound;
                next.Y = Ground.Y;
            }
            else
            {
                m_Velocity.X *= -SlideRebound;
                next.X = Ground.X;
            }
        }

        Ground = next;
    }
}
