/*
 * Builds a floor, fills its widest rectangular room with mist, caustics and light shafts as the
 * options ask, and runs a hero through it by a fixed timetable. The caller drives it through Play
 * with rising times; each call moves the hero, tells the fog what stirs it and then steps the fog.
 * The constructor plays second 0 itself, so the hero stands at the start and the fog map is set
 * before the first call.
 */
using Veyldrift.Data;
using Veyldrift.Dungeon;

namespace Veyldrift.Gallery;

/// <summary>The widest plain room of a floor with its biome's air, and a hero who walks, dashes and stands still.</summary>
internal sealed class AiredRoom
{
    public const float DashStarts = 1.5f;
    public const float DashEnds = DashStarts + 0.25f;

    private const float WalkSpeed = 4.5f;
    private const float DashSpeed = 16f;
    private const float WalkStarts = 0.5f;
    /// <summary>
    /// Comes to 2.35. The whole run covers 4.5 units of walk, 4 of dash and 2.7 of walk, so it
    /// leads from 6 units left of the room's center to about 5.2 right of it.
    /// </summary>
    private const float WalkEnds = DashEnds + 0.6f;

    private static readonly Vector2 s_Waist = new(0f, 0.3f);

    private readonly Transform m_Hero;
    private readonly Vector2 m_Start;
    private readonly FogRig m_Fog;
    private float m_Seconds;

    /// <summary>Takes --shafts N, --mist 0, --caustics 1 and the options of a floor.</summary>
    public AiredRoom(SceneOptions options, BiomeDef? biome = null)
    {
        biome ??= FloorStage.Biome(options);
        Floor = FloorStage.Build(options, biome);
        var room = Floor.Plan.Rooms.Where(room => !room.Hidden && room.Shape == RoomShape.Rect).MaxBy(room => room.Rect.Width)!;
        Camera = FloorStage.Look(FloorStage.ViewOf(room));
        m_Hero = FloorStage.Hero(Floor, room).Transform;
        m_Start = room.WorldCenter + 6f * Vector2.Left;
        m_Fog = new FogRig(Camera.View.Size);

        if (options.Number("mist", 1) != 0)
            MistRig.Of(biome.Id)?.Add(Floor.Root, room.Rect);
        // Caustics are on by default in the trench only, and the option overrides that either way.
        if (options.Number("caustics", biome.Id == "trench" ? 1 : 0) != 0)
            MistRig.AddCaustics(Floor.Root, room.Rect);
        ShaftRig.Of(biome.Id)?.Add(Floor.Root, room.Rect, options.Number("shafts", 3));
        AirClock.Set(options.Number("clock", 0f));
        Play(0f);
    }

    public FloorInstance Floor { get; }

    public Camera Camera { get; }

    /// <summary>Moves the hero and the fog on to this second of the hero's run.</summary>
    public void Play(float seconds)
    {
        float speed = seconds switch { < WalkStarts or > WalkEnds => 0f, > DashStarts and < DashEnds => DashSpeed, _ => WalkSpeed };
        var velocity = Vector2.Right * speed;
        // A jump in time moves hero and fog by 0.05 seconds at most, so a caller who wants the
        // full distance has to advance in steps no longer than that.
        float step = Maths.Clamp(seconds - m_Seconds, 0f, 0.05f);
        // A time that does not move on starts the run over from the left; the step is then 0.
        m_Hero.Position = seconds <= m_Seconds ? m_Start : m_Hero.Position + velocity * step;
        m_Seconds = seconds;

        // An exact comparison will do, as speed is one of three constants.
        if (speed == DashSpeed)
        {
            m_Fog.Stir(m_Hero.Position + s_Waist, velocity.Limited(14f), radius: 1.3f, thin: 0.85f, drag: 1f);
            // Going back by the distance dashed so far gives the place where the dash began: at
            // 1.6 seconds that is 1.6 units behind. The air there is stirred for as long as the
            // dash lasts.
            m_Fog.Stir(m_Hero.Position + s_Waist - velocity * (seconds - DashStarts), velocity, radius: 1.4f, thin: 0.7f, drag: 1f);
        }
        else
        {
            m_Fog.Stir(m_Hero.Position + s_Waist, velocity, radius: 1.1f, thin: speed > 0f ? 0.66f : 0.46f, drag: 0.8f);
        }

        FogRig.ShowHero(m_Hero.Position);
        m_Fog.Step(Camera.Transform.Position, step);
    }

    public void TakeDown()
    {
        Camera.SceneObject.Destroy();
        FloorStage.Dungeon.ClearFloor();
    }
}
