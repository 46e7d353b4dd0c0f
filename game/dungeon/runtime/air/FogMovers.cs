/*
 * Collects what stirs the fog in a frame into two parallel arrays, where the same index in Places
 * and Bodies describes one mover. Gather refills them from the start at each call, and its order
 * is a ranking: heroes, the host's figures and the boss come first, then gusts, foes and shots
 * share what is left of the 48 places. Figures get their velocity from the tracks of the last
 * Gather, which are kept by Transform, while gusts bring their own and grow older as they are
 * gathered. Gather therefore belongs once in a frame, with the seconds since the last one.
 */
using System.Runtime.InteropServices;
using Veyldrift.Contracts;

namespace Veyldrift.Dungeon;

/// <summary>All that stirs the fog in a frame: heroes, foes, shots, and the gusts of blows and blasts.</summary>
internal sealed class FogMovers
{
    public const int Most = 48;

    private const int MostGusts = 16;
    private const int MostShots = 20;

    /// <summary>Foes of an online host leave room for the gusts.</summary>
    private const int MostWithGuestFoes = 28;

    private const float Margin = 1f;
    private const float WaistHeight = 0.3f;
    private const float LongestStride = 4f;
    private const float TopSpeed = 14f;
    private const float SpeedOfFullThinning = 4f;
    private const float ThinningAtRest = 0.7f;

    /// <summary>
    /// Written together with m_Bodies at index Count, which goes up only after both are filled.
    /// Entries from Count onwards are left over from earlier frames.
    /// </summary>
    private readonly Vector4[] m_Places = new Vector4[Most];
    private readonly Vector4[] m_Bodies = new Vector4[Most];
    private readonly List<Gust> m_Gusts = new(MostGusts);
    /// <summary>
    /// The tracks of the last Gather, to measure strides from. It trades places with m_Now at the
    /// end of each Gather, so both dictionaries are reused.
    /// </summary>
    private Dictionary<Transform, Track> m_Before = new(32);
    private Dictionary<Transform, Track> m_Now = new(32);
    private Rect m_Area;
    private float m_Seconds;

    public int Count { get; private set; }

    /// <summary>Position and velocity; only the first <see cref="Count"/> are of this frame.</summary>
    public ReadOnlySpan<Vector4> Places => m_Places;

    /// <summary>Radius, thinning, drag and expansion of each.</summary>
    public ReadOnlySpan<Vector4> Bodies => m_Bodies;

    /// <summary>
    /// A view into the list's own memory, so it must not be held across Add, Forget or Gather,
    /// which change the list.
    /// </summary>
    public ReadOnlySpan<Gust> Gusts => CollectionsMarshal.AsSpan(m_Gusts);

    /// <summary>The oldest gust makes room.</summary>
    public void Add(Gust gust)
    {
        if (m_Gusts.Count == MostGusts)
            m_Gusts.RemoveAt(0);
        m_Gusts.Add(gust);
    }

    public void Forget()
    {
        m_Gusts.Clear();
        ForgetPaths();
    }

    /// <summary>Whoever is seen next is taken to stand still.</summary>
    public void ForgetPaths()
    {
        m_Before.Clear();
        m_Now.Clear();
    }

    public void Gather(Rect area, float seconds)
    {
        // The margin lets a figure just outside the area still stir the fog at its edge.
        m_Area = area.Grown(Margin);
        m_Seconds = seconds;
        Count = 0;
        m_Now.Clear();

        foreach (var member in Party.Members)
            AddHero(member.Hero);
        if (GuestSeat.Active)
            AddHostsFigures();
        AddBoss();
        AddGusts();
        AddFoes();
        AddShots();

        // Only those seen now are remembered.
        (m_Before, m_Now) = (m_Now, m_Before);
    }

    private void AddHero(IPlayer? hero)
    {
        if (!hero.Exists())
            return;

        if (hero.IsDashing)
            Add(hero.Transform, hero.Position, radius: 1.3f, thin: 0.85f, drag: 1f);
        else
            Add(hero.Transform, hero.Position, radius: 1.1f, thin: 0.66f, drag: 0.8f);
    }

    private void AddHostsFigures()
    {
        if (GuestSeat.Partner is var partner && partner.Exists())
            Add(partner, partner.Position, radius: 1.1f, thin: 0.66f, drag: 0.8f);

        foreach (var foe in GuestSeat.Foes)
        {
            // Foes stop at 28 places. Even with a boss after them, 19 of the 48 stay free, enough
            // for all 16 gusts.
            if (Count >= MostWithGuestFoes)
                break;
            if (foe.Transform.Exists())
                Add(foe.Transform, foe.Transform.Position, Maths.Clamp(2.6f * foe.Radius, 0.65f, 4f), thin: 0.45f, drag: 0.65f);
        }
    }

    private void AddBoss()
    {
        var boss = DRefs.Bosses?.Active;
        if (boss.Exists() && boss.IsAlive)
        {
            // A boss scaled below 1 counts as full size. A collider of 0.5 at scale 1.5 gives 1.5,
            // which the clamp lifts to 1.6.
            float radius = 2f * boss.Def.ColliderRadius * MathF.Max(boss.Def.Scale, 1f);
            Add(boss.Transform, boss.Transform.Position, Maths.Clamp(radius, 1.6f, 4f), thin: 0.6f, drag: 0.85f);
        }
    }

    private void AddGusts()
    {
        // Runs backwards so that RemoveAt does not shift gusts still to be visited. It also gives
        // the newest gusts their places first.
        for (int i = m_Gusts.Count - 1; i >= 0; i--)
        {
            var gust = m_Gusts[i];
            if (Count < Most && m_Area.Contains(gust.Place))
            {
                m_Places[Count] = new Vector4(gust.Place.X, gust.Place.Y, gust.Velocity.X, gust.Velocity.Y);
                m_Bodies[Count++] = new Vector4(gust.Radius, gust.Thin, gust.Drag, gust.Expand);
            }

            // Ageing comes after placing, so a gust shorter than one frame can still be seen once.
            // Gusts outside the area or without a place age as well.
            m_Gusts[i] = gust with { Life = gust.Life - m_Seconds };
            if (m_Gusts[i].Life <= 0f)
                m_Gusts.RemoveAt(i);
        }
    }

    private void AddFoes()
    {
        if (DRefs.Enemies is not { Alive: var foes })
            return;

        for (int i = 0; i < foes.Count && Count < Most; i++)
        {
            var foe = foes[i];
            if (!foe.Exists() || !foe.IsAlive)
                continue;

            var feet = foe.Transform.Position;
            // A collider of 0.2 at scale 1 gives 0.52, raised to 0.65 for a calm foe; a striking
            // one gets 0.676, raised to 0.9.
            float radius = 2.6f * foe.Def.ColliderRadius * MathF.Max(foe.Def.Scale, 0.5f);
            if (foe.Striking)
                Add(foe.Transform, feet, Maths.Clamp(1.3f * radius, 0.9f, 2.6f), thin: 0.6f, drag: 1f);
            else if (foe.Def.Flying)
                Add(foe.Transform, feet, Maths.Clamp(radius, 0.65f, 2.2f), thin: 0.2f, drag: 0.35f);
            else
                Add(foe.Transform, feet, Maths.Clamp(radius, 0.65f, 2.2f), thin: 0.45f, drag: 0.65f);
        }
    }

    private void AddShots()
    {
        if (DRefs.Projectiles is not { Active: var shots })
            return;

        // Shots get at most 20 places, and fewer when the arrays are nearly full.
        int last = Math.Min(Count + MostShots, Most);
        for (int i = 0; i < shots.Count && Count < last; i++)
        {
            // A shot stirs the air where it flies, not above its feet.
            if (shots[i].Exists() && shots[i].Active && shots[i].Transform.Position is var place && m_Area.Contains(place))
                Add(shots[i].Transform, place - new Vector2(0f, WaistHeight), radius: 0.5f, thin: 0.22f, drag: 0.6f);
        }
    }

    private void Add(Transform figure, Vector2 feet, float radius, float thin, float drag)
    {
        // A figure turned away here leaves no track, so it starts with zero velocity when it is
        // next let in.
        if (Count == Most || !m_Area.Contains(feet))
            return;

        var velocity = Vector2.Zero;
        // Averaging with the last velocity smooths jerks. A figure that sets off at 5 units a
        // second shows 2.5 in the first frame and 3.75 in the next.
        if (m_Before.TryGetValue(figure, out var before))
            velocity = (before.Velocity + VelocityBetween(before.Feet, feet)) / 2f;
        m_Now[figure] = new Track(feet, velocity);

        // Standing figures keep 0.7 of their thinning and reach all of it at 4 units a second. At
        // 2.5 the pace is 0.625, so a thin of 0.66 becomes about 0.59.
        float pace = Maths.Clamp01(velocity.Length / SpeedOfFullThinning);
        m_Places[Count] = new Vector4(feet.X, feet.Y + WaistHeight, velocity.X, velocity.Y);
        m_Bodies[Count++] = new Vector4(radius, thin * Maths.Lerp(ThinningAtRest, 1f, pace), drag, 0f);
    }

    /// <summary>Whoever leaps farther than anyone runs has been put there, and stirs no air on the way.</summary>
    private Vector2 VelocityBetween(Vector2 from, Vector2 to)
    {
        var stride = to - from;
        // The check for zero seconds also keeps the division valid when no time has passed.
        return m_Seconds > 0f && stride.LengthSquared < LongestStride * LongestStride ? (stride / m_Seconds).Limited(TopSpeed) : Vector2.Zero;
    }

    private readonly record struct Track(Vector2 Feet, Vector2 Velocity);
}
