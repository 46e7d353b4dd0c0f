/*
 * Places wisps in rooms and lets them flee from heroes and fights. AddWisps fills m_Wisps while
 * the floor is populated; TickWisps then takes each through appearing, fleeing, vanishing and
 * returning. LookAround refreshes m_Heroes before each TickWisps, and the distances here depend on
 * that.
 */
using Veyldrift.FX;

namespace Veyldrift.Dungeon;

public sealed partial class BiomeAtmosphere
{
    private const float WispFear = 2.4f;
    private const int CellsPerWisp = 55;
    private const int SpotTries = 6;
    private const float ViewMargin = 2f;
    private const float LongestStep = 0.1f;

    private readonly List<Wisp> m_Wisps = new(16);
    private readonly List<Vector2> m_Heroes = new(2);
    private FloorInstance? m_Floor;
    private Rng m_Rng = null!;

    private void AddWisps(RoomPlan room)
    {
        // PickHome keeps up to 1.5 units from the edges; smaller rooms would leave little or no
        // range to draw from.
        if (room.Rect is { Width: < 5 } or { Height: < 4 })
            return;

        int most = QualityTier.Current == QualityTier.Highest ? 3 : 2;
        // A 12 by 10 room gives 120 / 55 = 2 wisps; a 20 by 15 room would give 5 and is held to
        // the limit.
        int count = Maths.Clamp(room.Rect.Width * room.Rect.Height / CellsPerWisp, 1, most);
        for (int i = 0; i < count; i++)
        {
            // m_Rng also decides afterwards which corridors get mist, so another draw here changes
            // those for the same seed.
            var wisp = new Wisp(SceneObject, room, m_Air.Tint, seed: m_Rng.Range(0f, 1000f));
            wisp.Appear(PickHome(room), fadesIn: false);
            m_Wisps.Add(wisp);
        }
    }

    private void TickWisps(float deltaTime)
    {
        // Without a known view the area test below fails for every wisp, and all of them are
        // ticked.
        Rect? view = FxView.TryGetViewRect(out var seen, ViewMargin) ? seen : null;
        foreach (var wisp in m_Wisps)
        {
            bool isFighting = m_Floor?.Room(wisp.Room.Index).OrNone() is { InCombat: true };
            if (wisp.IsGone)
            {
                // IsDue is asked first, so it receives the time even during a fight; only the
                // return itself waits for the end.
                if (wisp.IsDue(deltaTime) && !isFighting)
                    wisp.Appear(PickHome(wisp.Room), fadesIn: true);
            }
            else if (view is { } area && !area.Contains(wisp.Position))
            {
                // Out of view a wisp is not ticked, so one in flight is ended here instead of
                // hanging there half fled.
                if (wisp.IsFleeing)
                    Vanish(wisp);
            }
            else
            {
                Tick(wisp, isFighting, deltaTime);
            }
        }
    }

    private void Tick(Wisp wisp, bool isFighting, float deltaTime)
    {
        wisp.Tick(deltaTime);
        if (wisp.HasFled)
            Vanish(wisp);
        else if (!wisp.IsFleeing && (isFighting || DistanceToHero(wisp.Position) < WispFear))
            wisp.FleeFrom(NearestHero(wisp.Position));
    }

    private void Vanish(Wisp wisp) => wisp.Vanish(m_Rng.Range(9f, 18f));

    private Vector2 PickHome(RoomPlan room)
    {
        var cells = room.Rect;
        Vector2 home = default;
        for (int attempt = 0; attempt < SpotTries; attempt++)
        {
            home = new Vector2(m_Rng.Range(cells.XMin + 1.5f, cells.XMax - 1.5f), m_Rng.Range(cells.YMin + 1f, cells.YMax - 1.5f));
            // Accepts a spot at least 4.8 units from the nearest hero. After six failures the last
            // one is used, however close.
            if (DistanceToHero(home) >= 2f * WispFear)
                break;
        }

        return home;
    }

    private float DistanceToHero(Vector2 from) => m_Heroes.Count > 0 ? Vector2.Distance(NearestHero(from), from) : float.PositiveInfinity;

    private Vector2 NearestHero(Vector2 from)
    {
        // The origin is only a fallback; DistanceToHero checks the count first and gives infinity,
        // so without heroes nobody counts as near.
        var nearest = m_Heroes.Count > 0 ? m_Heroes[0] : Vector2.Zero;
        return m_Heroes.Count > 1 && Vector2.Distance(m_Heroes[1], from) < Vector2.Distance(nearest, from) ? m_Heroes[1] : nearest;
    }
}
