/*
 * Lays parallel rails across the line between two doors and runs blades on them. Build chooses the
 * direction and the places of the rails, and AddRail draws each one and gives it one or two
 * blades. Tick advances a single clock, m_Seconds, that all blades share, then lets every blade
 * try every standing hero in the room, and last calls PayAtExit for that hero. With no hero near,
 * neither the clock nor the blades move, so they go on later from where they stopped.
 */
using Veyldrift.Contracts;
using Veyldrift.Gfx;

namespace Veyldrift.Dungeon;

/// <summary>Blades run on rails across the way from door to door. The deeper the act, the more there are and the faster.</summary>
[Event(RoomVariant.EventSawRails, Width = 19, Height = 15, FromAct = 3)]
internal sealed class SawRailsContent : PassageTrial
{
    private const float WallGap = 3.5f;
    private const float RailEndGap = 1.5f;
    private const float SlowestBlade = 3.1f;
    private const float BladeSpeedSpread = 1.2f;
    private const float BladeSpeedPerAct = 0.38f;
    private const int PairsFromAct = 4;

    /// <summary>In cells around the room: the blades rest while nobody can see them.</summary>
    private const int Sight = 18;

    private static readonly Color s_Rail = new(0.08f, 0.07f, 0.07f, 0.8f);
    private static readonly Color s_RailShine = new(0.55f, 0.5f, 0.45f, 0.5f);

    /// <summary>
    /// Room for the largest case: five rails with a pair of blades on each.
    /// </summary>
    private readonly List<SawBlade> m_Blades = new(10);
    private float m_Seconds;

    protected override float PadReach => 1.8f;

    /// <summary>
    /// Three rails up to act 3, four in act 4 and five from then on. It must stay above 1, since
    /// Build divides by RailCount - 1.
    /// </summary>
    private int RailCount => Floor.Act <= 2 ? 3 : Math.Min(Floor.Act, 5);

    public override void Build()
    {
        Rect room = Plan.Rect;
        // A missing first door is replaced by the middle of the left side, and a missing second
        // one by the middle of the right side, so there is a way to cross in any case.
        var entrance = Plan.Doorways is [var first, ..] ? first.WorldCenter : new Vector2(room.XMin, room.Center.Y);
        var exit = Plan.Doorways is [_, var second, ..] ? second.WorldCenter : new Vector2(room.XMax, room.Center.Y);
        var way = Vector2.Abs(exit - entrance);
        // Rails stand upright when the doors lie farther apart sideways than up and down, and on a
        // tie. They lie flat otherwise, so they cross the way either way.
        bool isUpright = way.X >= way.Y;
        var (low, high) = isUpright ? (room.XMin, room.XMax) : (room.YMin, room.YMax);
        for (int rail = 0; rail < RailCount; rail++)
        {
            // Spreads the rails evenly between the two wall gaps, ends included. With 12 between
            // the gaps, three rails are 6 apart and five are 3 apart. Rounding and adding 0.5 then
            // sets each one halfway between whole coordinates.
            float at = Maths.RoundToInt(low + WallGap + (high - low - 2f * WallGap) * rail / (RailCount - 1)) + 0.5f;
            if (isUpright)
                AddRail(new Vector2(at, room.YMin + RailEndGap), new Vector2(at, room.YMax - RailEndGap));
            else
                AddRail(new Vector2(room.XMin + RailEndGap, at), new Vector2(room.XMax - RailEndGap, at));
        }
    }

    public override void Tick(float deltaTime)
    {
        if (!IsWithin(Party.Own.Hero, Sight) && !IsWithin(Party.Friend.Hero, Sight))
            return;

        m_Seconds += deltaTime;
        // All blades move before any hero is tested, so the cuts go by this tick's places.
        foreach (var blade in m_Blades)
            blade.Run(m_Seconds, deltaTime);
        foreach (var hero in Party.Standing)
        {
            if (!IsWithin(hero, margin: 0))
                continue;

            foreach (var blade in m_Blades)
                blade.TryCut(hero, Floor.Act);
            PayAtExit(hero, hero.Position);
        }
    }

    private bool IsWithin(IPlayer? hero, int margin) =>
        hero.Exists() && Plan.Rect.Grown(margin).Contains(CellGrid.WorldToCell(hero.Position));

    private void AddRail(Vector2 from, Vector2 to)
    {
        DrawRail(from, to);
        // In act 3 this gives from 3.86 up to 5.06.
        float speed = SlowestBlade + BladeSpeedSpread * Rng.Value() + BladeSpeedPerAct * Math.Max(0, Floor.Act - 1);
        float phase = Rng.Value();
        m_Blades.Add(new SawBlade(Room.SceneObject, from, to, speed, phase));
        // Same rail and speed but half a round apart, so the pair mirror each other: while one is
        // at the near end the other is at the far end, and they pass in the middle.
        if (Floor.Act >= PairsFromAct)
            m_Blades.Add(new SawBlade(Room.SceneObject, from, to, speed, phase + 0.5f));
    }

    private void DrawRail(Vector2 from, Vector2 to)
    {
        var middle = (from + to) / 2f;
        var along = (to - from).Normalized;
        Strip("Rail", middle, s_Rail, overhang: 0.2f, width: 0.22f, order: -8);
        // Swapping X and Y gives the direction across only because rails run straight up or
        // straight right. A slanted rail would need a true perpendicular here and in Strip.
        Strip("RailShine", middle + 0.06f * new Vector2(along.Y, along.X), s_RailShine, overhang: 0.15f, width: 0.05f, order: -7);

        void Strip(string name, Vector2 center, Color color, float overhang, float width, int order)
        {
            var strip = PropFactory.Flat(Room.SceneObject, name, AtmosphereArt.White, center, color, DrawLayers.FloorDecal, order);
            // Length and width are summed into one scale: an upright rail of 12 becomes 0.22 wide
            // and 12.4 long, overhang included.
            strip.Transform.LocalScale = (to - from) + 2f * overhang * along + width * new Vector2(along.Y, along.X);
        }
    }
}
