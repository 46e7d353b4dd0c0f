/*
 * Sends a column and a row of flames out of one corner of the room, and keeps both side walls
 * glowing through the fight. OnFightStarted fetches the flame pictures and sets the glows, Start
 * builds two FireWall objects, and Tick gives both the same clock until each reports that it is
 * gone. Busy holds while a wall is left, which keeps ArenaHazards from starting another hazard.
 */
using Veyldrift.Gfx;

namespace Veyldrift.Dungeon;

/// <summary>Two walls of flame sweep through the room from one corner, a column sideways and a row up or down, each with one gap.</summary>
internal sealed class FireSweepEvent : ArenaEvent
{
    /// <summary>
    /// Both walls stand still for this long, and FireWall also warns for just this time. It must
    /// stay above FireWall's SpreadSeconds, or a wall sets off before its last flames are lit.
    /// </summary>
    public const float IgniteSeconds = 1.5f;

    private const int Corners = 4;
    private const float EmberSeconds = 0.11f;

    private static readonly Color s_Ember = new(1f, 0.75f, 0.4f);

    private readonly List<FireWall> m_Walls = new(2);
    private readonly List<SceneObject> m_SideGlows = new(2);
    private IReadOnlyList<Sprite> m_Frames = [];
    private Interval m_Embers = new(EmberSeconds);
    /// <summary>
    /// No corner has this number, so the first sweep may take any of the four.
    /// </summary>
    private int m_Corner = -1;
    private float m_Time;

    /// <summary>The side walls smoulder all through the fight.</summary>
    public override void OnFightStarted()
    {
        m_Frames = Art.Anim("fx.fire")?.Frames ?? [];
        var area = Arena.Area;
        AddSideGlow(new Vector2(area.XMin + 0.4f, area.Center.Y));
        AddSideGlow(new Vector2(area.XMax - 0.4f, area.Center.Y));
    }

    /// <summary>The walls never come from the same corner twice in a row.</summary>
    public override void Start()
    {
        Busy = true;
        Clear();
        m_Time = 0f;
        int corner = Arena.Rng.Range(0, Corners);
        // A repeated corner moves on by 1 to 3 places: 3 drawn again, with a roll of 1, gives (3 +
        // 1 + 1) % 4 = 1.
        m_Corner = corner == m_Corner ? (corner + Arena.Rng.Range(0, Corners - 1) + 1) % Corners : corner;

        // Corners are counted counter-clockwise from the lower left.
        bool isRight = m_Corner is 1 or 2, isTop = m_Corner is 2 or 3;
        // isRight and isTop swap roles between the walls, so both catch fire from the shared
        // corner outwards.
        m_Walls.Add(new FireWall(Arena, m_Frames, isColumn: true, isRight, isTop, 5.2f + 1.2f * Arena.Intensity));
        m_Walls.Add(new FireWall(Arena, m_Frames, isColumn: false, isTop, isRight, 3.9f + Arena.Intensity));

        var inside = Arena.Area.Grown(-1f);
        var at = new Vector2(isRight ? inside.XMax : inside.XMin, isTop ? inside.YMax : inside.YMin);
        Cue.Sfx("sfx.fire", at, volume: 0.9f);
        Cue.LightFlash(at, FireWall.Flame, intensity: 2f, radius: 5f, seconds: 0.6f);
        Cue.Sfx("sfx.telegraph", Arena.Center, volume: 0.6f);
    }

    public override void Tick(float deltaTime)
    {
        if (m_SideGlows.Count > 0 && m_Embers.Tick(deltaTime))
            RaiseEmber();
        if (!Busy)
            return;

        // Read before the clock moves on, so that shake and sound come once, in the frame that
        // crosses IgniteSeconds.
        bool wasMoving = m_Time >= IgniteSeconds;
        m_Time += deltaTime;
        if (!wasMoving && m_Time >= IgniteSeconds)
        {
            Arena.Shake(0.15f);
            Cue.Sfx("sfx.fire", Arena.Center);
        }

        for (int i = m_Walls.Count - 1; i >= 0; i--)
        {
            if (m_Walls[i].Tick(m_Time, deltaTime))
                continue;

            m_Walls[i].Clear();
            m_Walls.RemoveAt(i);
        }

        Busy = m_Walls.Count > 0;
    }

    public override void Stop()
    {
        base.Stop();
        Clear();
        // Without glows, Tick raises no more embers either.
        m_SideGlows.ForEach(static glow => glow.Destroy());
        m_SideGlows.Clear();
    }

    private void Clear()
    {
        m_Walls.ForEach(static wall => wall.Clear());
        m_Walls.Clear();
    }

    private void AddSideGlow(Vector2 at)
    {
        var glow = new SceneObject("SideFireGlow", Arena.Root, at);
        DungeonLights.CreateLocal(glow, FireWall.Flame, intensity: 0.55f, radius: 7f, flicker: true);
        m_SideGlows.Add(glow);
    }

    private void RaiseEmber()
    {
        var area = Arena.Area;
        float inset = SharedRandom.Range(0.1f, 0.8f);
        var at = new Vector2(
            SharedRandom.Value < 0.5f ? area.XMin + inset : area.XMax - inset, SharedRandom.Range(area.YMin, area.YMax));
        Cue.Fx("fx.qo.particle_fire", at, scale: SharedRandom.Range(0.7f, 1.1f), tint: s_Ember);
    }
}
