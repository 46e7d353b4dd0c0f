/*
 * Moves and lights one wisp through three states, which its owner switches from outside. Appear
 * makes it calm, and Tick then lets it drift about its home; FleeFrom starts a flight that Tick
 * plays until HasFled turns true. The owner then calls Vanish with the seconds of absence, asks
 * IsDue each frame in place of Tick, and calls Appear again. Flight and absence share one
 * countdown.
 */
using Veyldrift.Gfx;

namespace Veyldrift.Dungeon;

/// <summary>A small light that drifts about its home, and rises and fades when it is frightened.</summary>
internal sealed class Wisp
{
    private const float FadeInSeconds = 2f;
    private const float FleeSeconds = 1.2f;
    private const float FleeSpeed = 1.6f;
    private const float Height = 0.62f;
    private const int LightPoolOrder = 7;

    private readonly SceneObject m_Root;
    private readonly SpriteRenderer m_Core;
    private readonly SpriteRenderer m_Halo;
    private readonly SpriteRenderer m_Glow;
    /// <summary>
    /// Shifts the waves and the noise, so that wisps with different seeds do not move in step.
    /// </summary>
    private readonly float m_Seed;
    private State m_State;
    private Vector2 m_Home;
    private Vector2 m_Way;
    private float m_Alpha;
    private float m_Lift;

    // Until a fleeing wisp has faded, or until one that is gone comes back.
    private float m_SecondsLeft;

    public Wisp(SceneObject air, RoomPlan room, Color tint, float seed)
    {
        Room = room;
        m_Seed = seed;
        m_Root = new SceneObject("Wisp", air);
        m_Root.Add<SortingGroup>().SortingLayer = DrawLayers.Entities;
        m_Halo = Light(m_Root, "Halo", AtmosphereArt.WispHalo, tint * new Color(0.7f, 1f, 0.9f), DrawLayers.Entities, order: 0);
        m_Core = Light(m_Root, "Core", AtmosphereArt.WispCore, new Color(0.9f, 1f, 0.92f), DrawLayers.Entities, order: 1);
        // The glow hangs on the air and not on the root, so Tick has to place it separately, on
        // the floor below the wisp.
        m_Glow = Light(air, "WispGlow", AtmosphereArt.WispGlow, tint, DrawLayers.FloorDecal, LightPoolOrder);
    }

    private enum State : byte { Calm, Fleeing, Gone }

    public RoomPlan Room { get; }

    public Vector2 Position { get; private set; }

    public bool IsGone => m_State == State.Gone;

    public bool IsFleeing => m_State == State.Fleeing;

    public bool HasFled => IsFleeing && m_SecondsLeft <= 0f;

    /// <summary>
    /// Sets only the state; the sprites follow at the next Tick.
    /// </summary>
    public void Appear(Vector2 home, bool fadesIn)
    {
        m_Home = Position = home;
        m_Lift = 0f;
        m_Alpha = fadesIn ? 0f : 1f;
        m_State = State.Calm;
    }

    public void FleeFrom(Vector2 danger)
    {
        var away = (Position - danger).Normalized;
        // Danger at the wisp's very place gives no direction, so it flees upwards.
        m_Way = away == Vector2.Zero ? Vector2.Up : away;
        m_State = State.Fleeing;
        m_SecondsLeft = FleeSeconds;
    }

    public void Vanish(float seconds)
    {
        m_State = State.Gone;
        m_SecondsLeft = seconds;
        m_Alpha = 0f;
        Show(brightness: 0f);
    }

    /// <summary>Counts down the absence of one that is gone; true once it may come back.</summary>
    public bool IsDue(float deltaTime) => (m_SecondsLeft -= deltaTime) <= 0f;

    public void Tick(float deltaTime)
    {
        // Whatever does not flee drifts and brightens, so Tick is not meant for a wisp that is
        // gone.
        if (IsFleeing)
            Flee(deltaTime);
        else
            Drift(deltaTime);

        float time = Clock.Time;
        var above = new Vector2(0f, Height + m_Lift + 0.12f * MathF.Sin(1.1f * time + m_Seed));
        m_Root.Transform.Position = Position;
        m_Core.Transform.LocalPosition = m_Halo.Transform.LocalPosition = above;
        m_Halo.Transform.LocalScale = Vector2.One * (0.8f + 0.1f * MathF.Sin(0.8f * time + 1.7f * m_Seed));
        m_Glow.Transform.Position = Position - new Vector2(0f, 0.05f);
        Show(m_Alpha * (0.7f + 0.3f * Noise.At(1.4f * time, m_Seed + 7f)));
    }

    /// <summary>
    /// Lights start with zero alpha and stay unseen until Show gives them brightness.
    /// </summary>
    private static SpriteRenderer Light(SceneObject parent, string name, Sprite sprite, Color color, SortingLayer layer, int order) =>
        PropFactory.Flat(parent, name, sprite, parent.Transform.Position, color.WithAlpha(0f), layer, order, PropFactory.Additive);

    private void Flee(float deltaTime)
    {
        // The flight gathers speed: the factor grows from 0.4 to 1.4 as the time runs out, from
        // 0.64 to 2.24 units a second.
        float speed = FleeSpeed * (1.4f - m_SecondsLeft / FleeSeconds);
        Position += speed * deltaTime * m_Way;
        m_Lift += deltaTime / 2f;
        m_SecondsLeft -= deltaTime;
        // The minimum keeps a wisp that was still fading in from flaring up. At an alpha of 0.3 it
        // stays there until 0.36 seconds are left.
        m_Alpha = MathF.Min(m_Alpha, Maths.Clamp01(m_SecondsLeft / FleeSeconds));
    }

    private void Drift(float deltaTime)
    {
        m_Alpha = MathF.Min(1f, m_Alpha + deltaTime / FadeInSeconds);
        float time = Clock.Time;
        // Subtracting the mean centres the noise, so the wisp wanders around its home and not off
        // to one side.
        var aside = new Vector2(Noise.At(0.11f * time, m_Seed) - Noise.Mean, Noise.At(0.09f * time, m_Seed + 3f) - Noise.Mean);
        var goal = m_Home + aside * new Vector2(2.8f, 1.8f);
        // The exponential makes the approach independent of the frame rate: about 2.5% of the way
        // in a sixtieth of a second, 53% in half a second.
        Position = Vector2.Lerp(Position, goal, 1f - MathF.Exp(-1.5f * deltaTime));
    }

    private void Show(float brightness)
    {
        m_Core.Color = m_Core.Color.WithAlpha(0.9f * brightness);
        m_Halo.Color = m_Halo.Color.WithAlpha(0.32f * brightness);
        // The floor light weakens as the wisp rises; a lift of 0.6 leaves 0.22 / 1.6, about 0.14.
        m_Glow.Color = m_Glow.Color.WithAlpha(0.22f * brightness / (1f + m_Lift));
    }
}
