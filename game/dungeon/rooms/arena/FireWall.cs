/*
 * Moves a line of flames across the room, with a gap that lets heroes through. The constructor
 * picks the gap, lays out evenly spaced segments and draws the warning; then Tick runs every frame
 * on the sweep's clock, and Clear destroys the root with all that hangs under it. Tick has Move
 * place and draw each segment, lets the light follow them and, once the wall travels, has
 * BurnHeroes ask Touches whom it meets. Places are kept as along (on the line) and across (the way
 * it travels), which PointAt turns into x and y.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.FX;
using Veyldrift.Gfx;

namespace Veyldrift.Dungeon;

/// <summary>One wall of a <see cref="FireSweepEvent"/>: ragged flames along a line that moves through the room. It burns each hero once.</summary>
internal sealed class FireWall
{
    public static readonly Color Flame = new(1f, 0.55f, 0.2f);

    private const float Spacing = 0.5f;
    private const float HalfGap = 1.6f;
    private const float GapFromWalls = 1.5f;
    /// <summary>
    /// Below IgniteSeconds (1.5), so the far end of the line is lit before the wall sets off.
    /// </summary>
    private const float SpreadSeconds = 1.275f;
    private const float FramesPerSecond = 14f;
    private const float TrailSeconds = 0.05f;

    // How near the flames burn: along the line, and across it.
    private const float NextToFlame = 0.5f;
    private const float Reach = 0.55f;
    /// <summary>
    /// Trims the strip where nothing burns to 2.9 of the gap's 3.2; in the margins the nearest
    /// segment decides.
    /// </summary>
    private const float SafeInsideGap = 0.15f;

    private static readonly Color s_Heart = new(1f, 0.7f, 0.3f);
    private static readonly Color s_Spark = new(1f, 0.8f, 0.45f);
    private static readonly Color s_Smoke = new(0.3f, 0.26f, 0.24f, 0.6f);

    private readonly ArenaHazards m_Arena;
    private readonly IReadOnlyList<Sprite> m_Frames;
    private readonly bool m_IsColumn;
    private readonly float m_Start;
    private readonly float m_End;
    private readonly float m_Direction;
    private readonly float m_Speed;
    private readonly float m_Middle;
    private readonly float m_GapLow;
    private readonly float m_GapHigh;
    private readonly List<Segment> m_Segments = new(64);
    /// <summary>
    /// One flag for each party member, kept per wall, so the two walls of a sweep can burn the same
    /// hero once each.
    /// </summary>
    private readonly bool[] m_HasBurned = new bool[Party.MostMembers];
    private readonly SceneObject m_Root;
    private readonly Light m_Light;
    private Interval m_Trail = new(TrailSeconds);

    /// <param name="isColumn">It stands upright and moves sideways; else it lies and moves up or down.</param>
    /// <param name="startsHigh">It starts at the right or the upper wall.</param>
    /// <param name="ignitesHigh">Its upper or right end catches fire first.</param>
    public FireWall(ArenaHazards arena, IReadOnlyList<Sprite> frames, bool isColumn, bool startsHigh, bool ignitesHigh, float speed)
    {
        m_Arena = arena;
        m_Frames = frames;
        m_IsColumn = isColumn;
        m_Speed = speed;
        m_Direction = startsHigh ? -1f : 1f;

        var area = arena.Area;
        var (across, along) = isColumn ? ((area.XMin, area.XMax), (area.YMin, area.YMax)) : ((area.YMin, area.YMax), (area.XMin, area.XMax));
        var (low, high) = across;
        // The way leads from 0.5 inside one wall to 0.5 beyond the other: from the right, in a
        // room from 0 to 20, it runs from 19.5 to -0.5.
        m_Start = startsHigh ? high - 0.5f : low + 0.5f;
        m_End = startsHigh ? low - 0.5f : high + 0.5f;

        (low, high) = along;
        m_Middle = (low + high) / 2f;
        // The middle of the gap keeps 1.6 + 1.5 = 3.1 from both ends: on a line from 0 to 12 it
        // lies between 3.1 and 8.9. The line must be longer than 6.2 to leave such a range.
        float gap = arena.Rng.Range(low + HalfGap + GapFromWalls, high - HalfGap - GapFromWalls);
        m_GapLow = gap - HalfGap;
        m_GapHigh = gap + HalfGap;

        m_Root = new SceneObject(isColumn ? "FireColumn" : "FireRow", arena.Root);
        m_Light = DungeonLights.CreateLocal(m_Root, Flame, intensity: 0f, radius: 7f, flicker: false).Get<Light>()!;
        float seed = arena.Rng.Range(0f, 50f);
        for (float at = low + Spacing / 2f; at < high; at += Spacing)
        {
            // The distance from the end that burns first sets the delay: on a line of 10, a
            // segment 4 away is lit after 4 * 1.275 / 10 = 0.51 seconds.
            float way = ignitesHigh ? high - at : at - low;
            m_Segments.Add(MakeSegment(at, way * SpreadSeconds / MathF.Max(1f, high - low), seed));
        }

        Announce(low, m_GapLow);
        Announce(m_GapHigh, high);
    }

    /// <summary>False once the last of its flames has left the room.</summary>
    /// <param name="time">The seconds since the first spark.</param>
    public bool Tick(float time, float deltaTime)
    {
        // Seconds of travel, not a distance: 0 until IgniteSeconds is over, and 1 at a time of
        // 2.5.
        float moved = MathF.Max(0f, time - FireSweepEvent.IgniteSeconds);
        bool isAlive = false;
        float sum = 0f;
        int lit = 0;
        foreach (var segment in m_Segments)
        {
            // A segment that has left is not moved again, so its sway cannot bring it back.
            if (segment.IsGone)
                continue;

            Move(segment, time, moved);
            // Places in the gap travel and count here too, though they have no flames, so the wall
            // lasts until they are out as well.
            isAlive |= !segment.IsGone;
            if (!segment.IsLit || segment.IsGone || segment.IsGap)
                continue;

            sum += segment.Across;
            lit++;
        }

        m_Light.Transform.Position = PointAt(m_Middle, lit > 0 ? sum / lit : m_Start);
        m_Light.Intensity = Maths.MoveTowards(m_Light.Intensity, lit > 0 ? 1.7f : 0f, 6f * deltaTime);
        // A wall that is still catching fire burns nobody.
        if (isAlive && moved > 0f)
        {
            BurnHeroes();
            if (m_Trail.Tick(deltaTime))
                LeaveTrail();
        }

        return isAlive;
    }

    public void Clear() => m_Root.Destroy();

    private Vector2 PointAt(float along, float across) => m_IsColumn ? new Vector2(across, along) : new Vector2(along, across);

    /// <summary>Draws a warning line where the flames will stand.</summary>
    private void Announce(float from, float to)
    {
        // Both ends draw in until there is floor half a spacing inside them. Only the ends are
        // tested, and where no floor turns up, no line is drawn.
        while (from < to && !IsFloor(from + Spacing / 2f, m_Start))
            from += Spacing;
        while (from < to && !IsFloor(to - Spacing / 2f, m_Start))
            to -= Spacing;
        // PointAt(1, 0) gives the direction of the line: up for a column, right for a row.
        if (from < to)
            m_Arena.WarnAlong(
                PointAt(from, m_Start), PointAt(1f, 0f), to - from, width: 0.9f, FireSweepEvent.IgniteSeconds, Danger.Of(Flame));
    }

    /// <summary>Stone in the corners of the room does not burn.</summary>
    private bool IsFloor(float along, float across)
    {
        var (x, y) = CellGrid.WorldToCell(PointAt(along, across));
        return m_Arena.Floor.Grid.IsFloor(x, y);
    }

    private Segment MakeSegment(float along, float ignitesAt, float seed)
    {
        bool isGap = along > m_GapLow && along < m_GapHigh;
        var segment = new Segment
        {
            Along = along,
            Across = m_Start,
            IgnitesAt = ignitesAt,
            IsGap = isGap,
            Pace = 1f + 0.36f * (Noise.At(seed + 0.22f * along, seed) - 0.5f),
            Phase = seed + 0.55f * along,
        };
        // A gap segment has no flames but stays in the list, because Touches finds segments by
        // index.
        if (isGap)
            return segment;

        segment.Front = MakeFlame(0.7f + 0.12f * Noise.At(along, seed), Flame, PropFactory.Unlit);
        segment.FrontOffset = m_Arena.Rng.Range(-0.12f, 0.12f);
        segment.BackOffset = m_Arena.Rng.Range(0.18f, 0.32f) * (m_Arena.Rng.Chance(0.5f) ? 1f : -1f);
        // Every second place gets a back flame: on a line that begins at 0, those at 0.25, 1.25
        // and so on.
        if ((int)(2f * along) % 2 == 0)
            segment.Back = MakeFlame(0.5f, s_Heart, PropFactory.Additive);
        return segment;
    }

    private SpriteRenderer MakeFlame(float scale, Color color, Material? material)
    {
        var sprite = m_Frames.Count > 0 ? m_Frames[0] : FxTextures.SoftGlow;
        var flame = PropFactory.Flat(
            m_Root, "Flame", sprite, PointAt(m_Middle, m_Start), color.WithAlpha(0f), DrawLayers.Entities, order: 0, material);
        flame.Transform.LocalScale = scale * Vector2.One;
        return flame;
    }

    private void Move(Segment segment, float time, float moved)
    {
        segment.IsOnFloor = IsFloor(segment.Along, segment.Across);
        if (!segment.IsLit && time >= segment.IgnitesAt)
        {
            segment.IsLit = true;
            if (segment is { IsGap: false, IsOnFloor: true } && (int)(segment.Along / Spacing) % 3 == 0)
                Cue.Fx("fx.qo.particle_fire", PointAt(segment.Along, m_Start), scale: 0.8f, tint: s_Spark);
        }

        // The front is ragged, and sways.
        float sway = moved > 0f ? 0.28f * MathF.Sin(2.6f * Clock.Time + segment.Phase) : 0f;
        // Reckoned from the time travelled, not added up by frames, so the frame rate does not
        // change the path. At speed 5, pace 1.1 and 2 seconds it has gone 11, give or take 0.28 of
        // sway.
        segment.Across = m_Start + m_Direction * (moved * m_Speed * segment.Pace + sway);
        segment.IsGone = m_Direction * (segment.Across - m_End) >= 0f;

        // Flames fade in over a quarter of a second. A segment that has just left must be drawn
        // once more with alpha 0, since Tick skips it from then on and its last picture would
        // stay.
        float alpha = segment is { IsGone: false, IsOnFloor: true } ? Maths.Clamp01(4f * (time - segment.IgnitesAt)) : 0f;
        Draw(segment, segment.Front, segment.FrontOffset, alpha, frameShift: 0f);
        Draw(segment, segment.Back, segment.BackOffset, 0.9f * alpha, frameShift: 7f);
    }

    private void Draw(Segment segment, SpriteRenderer? flame, float offset, float alpha, float frameShift)
    {
        if (!flame.Exists())
            return;

        // Its foot stands on the line.
        float lift = 0.85f / 0.7f * flame.Transform.LocalScale.Y;
        // The lift grows with the scale, 0.85 at 0.7 and about 0.61 at 0.5, so small and large
        // flames stand on the same line.
        flame.Transform.Position = PointAt(segment.Along, segment.Across + offset) + new Vector2(0f, lift);
        flame.Color = flame.Color.WithAlpha(alpha);
        if (m_Frames.Count > 0)
            flame.Sprite = m_Frames[(int)((segment.Phase + Clock.Time + frameShift) * FramesPerSecond) % m_Frames.Count];
    }

    private void BurnHeroes()
    {
        foreach (var hero in Party.Standing)
        {
            ref bool hasBurned = ref m_HasBurned[Party.Of(hero).Index];
            if (hasBurned || !Touches(hero.Position))
                continue;

            var at = hero.Position;
            var result = ArenaHazards.HitHero(hero, m_Arena.Hit(9f, Element.Fire, StatusType.Burn, duration: 3f));
            // A hit that did not meet the hero leaves the flag unset, and the next frame tries
            // again.
            hasBurned = result.Met;
            if (result.Landed)
                Cue.Fx("fx.fire", at + new Vector2(0f, 0.8f), scale: 0.5f);
        }
    }

    private bool Touches(Vector2 point)
    {
        var (along, across) = m_IsColumn ? (point.Y, point.X) : (point.X, point.Y);
        if (along > m_GapLow + SafeInsideGap && along < m_GapHigh - SafeInsideGap)
            return false;

        // Rounds to the nearest segment, which needs even spacing and a list from which nothing is
        // removed. With the first at 0.25, a hero at 1.9 gives 3.3 + 0.5, so index 3, at 1.75.
        int nearest = Math.Clamp(Maths.FloorToInt((along - m_Segments[0].Along) / Spacing + 0.5f), 0, m_Segments.Count - 1);
        var segment = m_Segments[nearest];
        // Between segments the nearest is at most 0.25 away, so NextToFlame matters only past the
        // two ends, where the index is clamped.
        return segment is { IsGap: false, IsGone: false, IsLit: true }
            && MathF.Abs(segment.Along - along) <= NextToFlame && MathF.Abs(segment.Across - across) <= Reach;
    }

    private void LeaveTrail()
    {
        // The pick may fall on the gap or on a place without floor; then this turn leaves no
        // trail.
        var segment = m_Segments[SharedRandom.Range(0, m_Segments.Count)];
        if (segment is not { IsGap: false, IsGone: false, IsLit: true, IsOnFloor: true })
            return;

        var behind = PointAt(segment.Along, segment.Across - m_Direction * SharedRandom.Range(0.4f, 1.2f));
        if (SharedRandom.Value < 0.7f)
            Cue.Fx("fx.qo.particle_fire", behind, scale: 0.8f, tint: s_Spark);
        else
            Cue.Fx("fx.smoke", behind, scale: 0.5f, tint: s_Smoke);
    }

    /// <summary>The flames of one place along the line.</summary>
    private sealed class Segment
    {
        public required float Along { get; init; }
        public required float IgnitesAt { get; init; }

        /// <summary>A factor on the speed of the wall.</summary>
        public required float Pace { get; init; }

        /// <summary>
        /// Shifts both sway and animation. Neighbours differ by 0.275, which at 14 frames per
        /// second is almost 4 frames.
        /// </summary>
        public required float Phase { get; init; }
        public required bool IsGap { get; init; }

        /// <summary>Where the flames are on their way through the room.</summary>
        public required float Across { get; set; }

        public bool IsOnFloor { get; set; }
        public bool IsLit { get; set; }
        public bool IsGone { get; set; }
        public SpriteRenderer? Front { get; set; }
        public float FrontOffset { get; set; }
        public SpriteRenderer? Back { get; set; }
        public float BackOffset { get; set; }
    }
}
