/*
 * Moves and draws one light that hovers above a point on the floor. Each Tick chooses a wanted
 * velocity, flight when the hero is near and idle straying otherwise, eases the real velocity
 * towards it, and lets Move apply the step within the bounds that m_IsFree sets. Draw then places
 * the sprites around Position, which stays on the floor while the glow bobs above it. Burst ends
 * the light and destroys its objects, so the owner must stop ticking it from then on.
 */
using Veyldrift.CombatSystems;
using Veyldrift.Gfx;

namespace Veyldrift.Dungeon;

/// <summary>A warm light that strays about its home, and weaves away from a hero who comes near.</summary>
internal sealed class StrayLight
{
    private const float FleeDistance = 2.8f;
    private const float FleeSpeed = 2.6f;
    private const float Agility = 9f;
    private const float Height = 0.45f;
    /// <summary>
    /// A speed of about 1.1. The sway of straying stays below 0.5, while even the calmest flight
    /// wants 1.56, so sparks go with a chase.
    /// </summary>
    private const float TrailFromSpeedSquared = 1.2f;
    private const int Motes = 3;
    private const int PoolOrder = 7;

    private static readonly Color s_Warm = new(1f, 0.86f, 0.5f);
    private static readonly Color s_Ember = new(1f, 0.62f, 0.28f);
    private static readonly Color s_Core = new(1f, 0.97f, 0.85f);

    private readonly Predicate<Vector2> m_IsFree;
    private readonly float m_Phase;
    private readonly SceneObject m_Root;
    private readonly SpriteRenderer m_Halo;
    private readonly SpriteRenderer m_Core;
    /// <summary>
    /// A child of the room and not of m_Root, so that it doesn't bob with the glow. Draw has to
    /// move it and Burst has to destroy it separately.
    /// </summary>
    private readonly SpriteRenderer m_Pool;
    private readonly Transform[] m_Motes = new Transform[Motes];
    private Interval m_Trail = new(0.07f);
    private Vector2 m_Home;
    private Vector2 m_Velocity;

    /// <param name="phase">Lets every light move in its own time.</param>
    /// <param name="isFree">Where it can go.</param>
    public StrayLight(SceneObject room, Vector2 at, float phase, Predicate<Vector2> isFree)
    {
        // Home starts where the light is placed, so the first pull of Stray is zero.
        Position = m_Home = at;
        (m_Phase, m_IsFree) = (phase, isFree);
        m_Root = new SceneObject(nameof(StrayLight), room, at);
        m_Root.Add<SortingGroup>().SortingLayer = DrawLayers.Entities;
        m_Halo = Glow("Halo", AtmosphereArt.WispHalo, new Color(s_Ember.R, 0.9f * s_Ember.G, s_Ember.B, 0.75f), order: 0);
        m_Core = Glow("Core", AtmosphereArt.WispCore, s_Core, order: 2);
        m_Core.Transform.LocalScale = 1.5f * Vector2.One;
        for (int mote = 0; mote < Motes; mote++)
        {
            m_Motes[mote] = Glow("Mote", AtmosphereArt.WispCore, s_Warm.WithAlpha(0.9f), order: 1).Transform;
            m_Motes[mote].LocalScale = 0.45f * Vector2.One;
        }

        m_Pool = PropFactory.Flat(
            room, "LightPool", AtmosphereArt.WispGlow, at, s_Ember.WithAlpha(0.45f), DrawLayers.FloorDecal, PoolOrder, PropFactory.Additive);
        m_Pool.Transform.LocalScale = 1.3f * Vector2.One;
    }

    /// <summary>The point on the floor below it.</summary>
    public Vector2 Position { get; private set; }

    /// <param name="hero">The nearest one, if any.</param>
    public void Tick(Vector2? hero, float deltaTime)
    {
        float time = Clock.Time;
        bool isChased = hero is { } danger && (Position - danger).LengthSquared < FleeDistance * FleeDistance;
        var wanted = isChased ? FlightFrom(hero!.Value, time) : Stray(time);
        // Limits the change of velocity to 9 per second: from rest, the light needs about 0.29
        // seconds to reach its full 2.6. That lag is what gives a quick hero a chance.
        m_Velocity = Vector2.MoveTowards(m_Velocity, wanted, Agility * deltaTime);
        Move(m_Velocity * deltaTime);
        // Home follows the chase. Otherwise the light would drift back to its old place, and
        // perhaps into the hero, once it is left alone.
        if (isChased)
            m_Home = Position;
        Draw(time);
        // The interval is ticked only while the light is fast enough, so it stands still in
        // between and does not pile up sparks.
        if (m_Velocity.LengthSquared > TrailFromSpeedSquared && m_Trail.Tick(deltaTime))
            CombatFx.Sparks(m_Root.Transform.Position, s_Warm, count: 1, speed: 0.6f, duration: 0.35f);
    }

    /// <summary>
    /// The effects get their place from Position and not from the root, so the bobbing at that
    /// moment does not matter.
    /// </summary>
    public void Burst()
    {
        var at = Position + new Vector2(0f, Height);
        CombatFx.Pop(at, s_Warm, fromSize: 0.2f, toSize: 1.2f, duration: 0.2f);
        CombatFx.Sparks(at, s_Warm, count: 10, speed: 3.4f, duration: 0.35f);
        m_Root.Destroy();
        m_Pool.SceneObject.Destroy();
    }

    private SpriteRenderer Glow(string name, Sprite sprite, Color tint, int order) =>
        PropFactory.Flat(m_Root, name, sprite, Position, tint, DrawLayers.Entities, order, PropFactory.Additive);

    /// <summary>It weaves, and is in less of a hurry the farther the hero is.</summary>
    private Vector2 FlightFrom(Vector2 hero, float time)
    {
        var away = (Position - hero).Normalized;
        // The sideways part swings between -0.6 and 0.6 of the way out, which turns the flight by
        // up to about 31 degrees to either side. The phase keeps two lights from weaving in step.
        var weaving = away + 0.6f * MathF.Sin(3.1f * time + m_Phase) * away.Perpendicular;
        // From 0 at the hero to 1 at FleeDistance. At 1.4 away it is 0.5, and the speed is 2.6 *
        // 0.8 = 2.08.
        float calm = Vector2.Distance(Position, hero) / FleeDistance;
        return weaving.Normalized * (FleeSpeed * (1f - 0.4f * calm));
    }

    /// <summary>
    /// A soft pull home, stronger with distance, plus a slow sway. The two frequencies differ, so
    /// the path does not close into a plain loop.
    /// </summary>
    private Vector2 Stray(float time) =>
        0.25f * (m_Home - Position) + 0.35f * new Vector2(MathF.Sin(0.7f * time + m_Phase), MathF.Cos(0.53f * time + 1.7f * m_Phase));

    /// <summary>Slides along what is in its way.</summary>
    private void Move(Vector2 step)
    {
        // The whole step comes first, then its X part alone, then its Y part. The velocity across
        // a blocked axis is cleared, or it would keep pressing against the wall and delay the next
        // turn away from it.
        if (m_IsFree(Position + step))
        {
            Position += step;
        }
        else if (m_IsFree(Position + new Vector2(step.X, 0f)))
        {
            Position += new Vector2(step.X, 0f);
            m_Velocity.Y = 0f;
        }
        else if (m_IsFree(Position + new Vector2(0f, step.Y)))
        {
            Position += new Vector2(0f, step.Y);
            m_Velocity.X = 0f;
        }
        else
        {
            m_Velocity = default;
        }
    }

    private void Draw(float time)
    {
        // Swings between 0.7 and 1, and drives the halo's size and the brightness of core and pool
        // together.
        float pulse = 0.85f + 0.15f * MathF.Sin(3.4f * time + 2f * m_Phase);
        m_Root.Transform.Position = Position + new Vector2(0f, Height + 0.1f * MathF.Sin(2.2f * time + m_Phase));
        m_Halo.Transform.LocalScale = 1.15f * pulse * Vector2.One;
        m_Core.Color = s_Core.WithAlpha(0.85f + 0.15f * pulse);
        m_Pool.Transform.Position = Position + new Vector2(0f, 0.05f);
        m_Pool.Color = s_Ember.WithAlpha(0.32f + 0.12f * pulse);
        for (int mote = 0; mote < Motes; mote++)
        {
            float radius = 0.28f + 0.06f * mote;
            // The motes start 2.1 radians apart, nearly a third of a turn, and each outer one
            // circles faster, so they don't stay in formation. The sine is flattened to 0.55,
            // which makes the orbits look tilted.
            var (sin, cos) = MathF.SinCos(2.1f * mote + (2.2f + 0.7f * mote) * time + m_Phase);
            m_Motes[mote].LocalPosition = radius * new Vector2(cos, 0.55f * sin);
        }
    }
}
