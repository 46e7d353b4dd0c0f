/*
 * Builds a floor, installs the fight services on it, and puts a strolling hero and a ring of foes
 * into one room. The constructor does it all in that order, since the foes spawn through the
 * installed service. Whoever uses it must keep the hero alive, with Heal or a lock.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Dungeon;
using Veyldrift.Enemies;
using Veyldrift.Player;

namespace Veyldrift.Gallery;

/// <summary>A hero amid a crowd on a real floor, with all that the game adds to a fight.</summary>
internal sealed class HeavyFight
{
    private const int Elites = 4;

    private readonly EnemyService m_Enemies;

    public HeavyFight(SceneOptions options)
    {
        var floor = FloorStage.Build(options);
        Room = FloorStage.Room(floor, options.Number("room", 1));
        m_Enemies = FightServices.Install(floor);
        Hero = Stroller.Spawn(Room.WorldCenter, radius: 2f, AimPoint);

        // Summoners and bombers would change the number.
        int count = options.Number("foes", 16);
        var kinds = ContentDB.Enemies.All.Where(static def => string.IsNullOrEmpty(def.SummonId) && def.Archetype != EnemyArchetype.Bomber).ToList();
        for (int number = 0; number < count; number++)
        {
            var place = Room.WorldCenter + Vector2.FromAngle(360f * number / count) * (3f + number % 3);
            // Spreads the kinds evenly: 16 foes of 8 kinds make two of each. The huge health keeps
            // the number of foes steady.
            m_Enemies.Spawn(kinds[number * kinds.Count / count], place, new() { Elite = number < Elites, HealthMultiplier = 1e6f });
        }
    }

    public RoomPlan Room { get; }

    public PlayerController Hero { get; }

    public void Heal() => Hero.Health.ResetFull();

    private Vector2? AimPoint() => m_Enemies.Nearest(Room.WorldCenter, maxDistance: 0f).OrNone()?.Transform.Position;
}
