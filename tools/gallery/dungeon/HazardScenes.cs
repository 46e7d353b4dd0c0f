/*
 * Shows the dungeon's dangers at work: patches of every hazard in one room, and a cracked wall
 * that is struck until it gives way. Both scenes build a floor with FloorStage, install the fight
 * services on it and hand a camera to FilmStrip. Hazards are marked in the floor's grid first,
 * then painted, then built as a HazardField.
 */
using Veyldrift.Combat;
using Veyldrift.Core;
using Veyldrift.Data;
using Veyldrift.Dungeon;

namespace Veyldrift.Gallery;

internal static class HazardScenes
{
    private const int Columns = 5;
    private const int MostFloorsSearched = 100;

    private static readonly Vector2Int s_PatchSize = new(3, 2);
    private static readonly Vector2Int s_Spacing = new(4, 4);

    [Scene("hazards", "every hazard, and a hero who walks through them: --walk 0, and the options of 'floor'", Size = "1920x1080")]
    private static void AllHazards(SceneOptions options)
    {
        var floor = FloorStage.Build(options, hasBoss: true);
        FightServices.Install(floor);
        var room = floor.Rooms.MaxBy(room => room.Bounds.Width * room.Bounds.Height)!;
        List<HazardPatch> patches = [.. Enum.GetValues<HazardKind>().Select(kind => new HazardPatch { Kind = kind })];
        // The loop over the kinds gives a pit only without liquid, so the liquid one is added by
        // hand.
        patches.Add(new HazardPatch { Kind = HazardKind.Pit, Liquid = true });
        var corner = Vector2Int.Floor(room.Center) - new Vector2Int(Columns * s_Spacing.X / 2, s_Spacing.Y);
        foreach (var (number, patch) in patches.Index())
        {
            // Fills rows of five from the lower left: patch 7 is in column 2 of row 1, so it
            // starts 8 cells right of the corner and 4 above it.
            var place = corner + new Vector2Int(number % Columns * s_Spacing.X, number / Columns * s_Spacing.Y);
            patch.Cells.AddRange(new RectInt(place.X, place.Y, s_PatchSize.X, s_PatchSize.Y).Cells());
            // The flags go in before PaintAll and Build, which both work from this grid.
            patch.Cells.ForEach(cell => floor.Grid.AddFlags(cell.X, cell.Y, HazardPatch.FlagOf(patch.Kind)));
        }

        floor.Painter.PaintAll();
        var hazards = new SceneObject("Hazards", floor.Root).Add<HazardField>();
        hazards.Floor = floor;
        hazards.Build(floor.Grid, floor.Theme, floor.Painter, patches, room.Center);
        if (options.Number("walk", 1) != 0)
            Stroller.Spawn(room.Center, radius: 5f, foe: () => null);
        var camera = FloorStage.Look(room.Center + Vector2.Up);
        FilmStrip.Shoot(camera, options, every: 0.35f);
    }

    [Scene("secret-wall", "the wall before a secret room, struck every second: --side North, East..., and the options of 'floor'",
        Time = 4f)]
    private static void CrackedWall(SceneOptions options)
    {
        var side = Enum.Parse<Side>(options.Text("side", "North"));
        var floors = Enumerable.Range(0, MostFloorsSearched).Select(offset => FloorStage.Build(options, seedOffset: offset));
        // First stops at the match, so the floor it returns is the last one built and still
        // stands. It throws if none of the hundred seeds has a secret wall on that side.
        var floor = floors.First(floor => floor.SecretWall.OrNone()?.Door.Side == side);
        var wall = floor.SecretWall!;
        FightServices.Install(floor);
        var feet = wall.Door.WorldCenter - 3f * (Vector2)side.Step();
        FloorStage.Hero(floor, floor.Plan.Rooms[wall.Door.RoomIndex]).Transform.Position = feet;
        FilmStrip.Shoot(FloorStage.Look(feet), options, every: 1f);

        var blows = new Interval(1f, firstAfter: 1.5f);
        Mover.Play(_ =>
        {
            // The blows end once the wall is gone; its Health must not be asked for after that.
            if (wall.Exists() && blows.Tick(Clock.DeltaTime))
                wall.SceneObject.Get<Health>()!.TakeDamage(DamageInfo.Simple(5f, Team.Player));
        });
    }
}
