/*
 * Runs the forces of a storm in m_Room, from strikes and gusts to chill and flashes. RaiseWind
 * picks one wind direction and sets the first delays. TickStorm first lets the marked strikes run
 * down, then lets the storm's kind decide which timers tick. Gusts and chill reach their bodies
 * through FindInRoom, while strikes are handed to Mark and land later through TickStrikes.
 */
using Veyldrift.Combat;

namespace Veyldrift.Dungeon;

// What the storm does to all who fight in its room, heroes and enemies alike.
public sealed partial class BiomeEvents
{
    private const float ChillEvery = 0.25f;

    private static readonly QueryFilter s_Fighters = new(Layers.HittableByPlayer | Layers.HittableByEnemy);
    private static readonly Color s_SkyFlash = new(0.85f, 0.9f, 1f, 0.22f);

    private readonly List<Collider> m_Found = new(48);
    private Interval m_NextStrike;
    private Interval m_NextGust;
    private Interval m_NextFlash;
    private Interval m_NextChill = new(ChillEvery);
    private Vector2 m_Wind;

    /// <summary>The wind blows mostly sideways.</summary>
    private void RaiseWind()
    {
        // The upward part shrinks to 0.35 of itself before the length is made 1 again: 45 degrees
        // gives (0.71, 0.25), which becomes (0.94, 0.33). A push is therefore as strong as the
        // number given to Gust, whatever the direction.
        var (up, right) = MathF.SinCos(m_Rng.Range(0f, MathF.Tau));
        m_Wind = new Vector2(right, 0.35f * up).Normalized;
        m_NextStrike.DueIn(1.2f);
        m_NextGust.DueIn(1.5f);
        m_NextFlash.DueIn(0.6f);
    }

    private void TickStorm(float deltaTime)
    {
        // Goes before the switch, so a strike marked in this tick loses none of its warning time
        // until the next.
        TickStrikes(deltaTime);
        switch (m_Storm.Kind)
        {
            case StormKind.Sandstorm:
                if (IsDue(ref m_NextGust, deltaTime, 2.2f, 3.5f))
                {
                    Gust(heroPush: 3.2f, enemyPush: 4.5f);
                    Cue.Shake(0.12f);
                }

                break;
            case StormKind.Thunderstorm:
                if (IsDue(ref m_NextStrike, deltaTime, 1.4f, 2.4f))
                    Mark(Strike.Bolt);
                if (IsDue(ref m_NextFlash, deltaTime, 3.5f, 6f))
                {
                    Cue.ScreenFlash(s_SkyFlash, seconds: 0.12f);
                    Cue.Sfx("sfx.lightning", volume: 0.35f);
                }

                break;
            case StormKind.Blizzard:
                if (m_NextChill.Tick(deltaTime))
                    ChillAll();
                if (IsDue(ref m_NextGust, deltaTime, 3f, 4.5f))
                    Gust(heroPush: 2.2f, enemyPush: 3f);
                break;
            case StormKind.Eruption:
                if (IsDue(ref m_NextStrike, deltaTime, 1f, 1.8f))
                    Mark(Strike.Lava);
                if (IsDue(ref m_NextGust, deltaTime, 2.5f, 4f))
                    Cue.Shake(0.22f);
                break;
        }
    }

    /// <summary>
    /// Rolls a fresh wait each time it comes due, so the rhythm stays uneven. The interval is
    /// passed by ref because Tick and DueIn must change the field itself.
    /// </summary>
    private bool IsDue(ref Interval next, float deltaTime, float shortest, float longest)
    {
        if (!next.Tick(deltaTime))
            return false;

        next.DueIn(m_Rng.Range(shortest, longest));
        return true;
    }

    private void Gust(float heroPush, float enemyPush)
    {
        using var bodies = Borrowed<IKnockbackable>.Empty();
        FindInRoom(bodies.Items);
        foreach (var body in bodies.Items)
            body.ApplyKnockback(m_Wind * (body.SceneObject.Layer == Layers.Player ? heroPush : enemyPush));
    }

    /// <summary>Keeps everyone chilled, but never more than that.</summary>
    private void ChillAll()
    {
        using var bodies = Borrowed<IStatusReceiver>.Empty();
        FindInRoom(bodies.Items);
        foreach (var body in bodies.Items)
        {
            // Whoever is chilled or frozen is left alone, so a chill is not renewed while it
            // lasts; the next one follows at one of the checks 0.25 seconds apart.
            if (!body.HasStatus(StatusType.Chill) && !body.HasStatus(StatusType.Freeze))
                body.ApplyStatus(StatusType.Chill, power: 0.3f, duration: 1.5f, SceneObject);
        }
    }

    /// <summary>Finds each body in the room once, however many colliders it has.</summary>
    private void FindInRoom<T>(List<T> bodies) where T : class, ISceneThing
    {
        // Needs m_Room. The search climbs from each collider to its body, so a body with three
        // colliders turns up three times and is added once. The list should come in empty, as the
        // callers' borrowed ones do, or old entries stay.
        Physics.FindInRect(m_Room!.Bounds, s_Fighters, m_Found);
        foreach (var collider in m_Found)
        {
            if (collider.SceneObject.GetInParents<T>() is var body && body.Exists() && !bodies.Contains(body))
                bodies.Add(body);
        }
    }
}
