/*
 * Links rooms with corridors and then varies their shape. Connect adds a corridor to the plan and
 * a doorway to both rooms. Stylize may later bend or widen a corridor, and needs all rooms and
 * corridors in place because IsClear tests against them. The geometry is worked out in turned
 * coordinates, where a corridor runs along X whichever way it lies; Orientation turns rectangles
 * in and out of that view.
 */
namespace Veyldrift.Dungeon;

public static partial class FloorGenerator
{
    private const int CorridorWidth = 3;
    private const int MinCorridorLength = 4;
    private const int MinDogLegShift = 3;

    // Cells between a corridor's bends or bays and anything else.
    private const int CorridorClearance = 2;

    /// <summary>Joins two rooms by a straight corridor, or gives none when they share too little wall or stand too close.</summary>
    internal static CorridorPlan? Connect(FloorPlan plan, int a, int b, Rng rng)
    {
        RoomPlan roomA = plan.Rooms[a], roomB = plan.Rooms[b];
        // Horizontal when the rooms are apart along X; otherwise they are taken to be apart along
        // Y, which the length test below confirms.
        var axis = new Orientation(roomA.Rect.XMax <= roomB.Rect.XMin || roomB.Rect.XMax <= roomA.Rect.XMin);
        var (near, far) = axis.Turn(roomA.Rect).XMax <= axis.Turn(roomB.Rect).XMin ? (roomA, roomB) : (roomB, roomA);
        int from = axis.Turn(near.Rect).XMax, to = axis.Turn(far.Rect).XMin;
        // The line must suit both rooms. With heights of 13 starting at 0 and at 4, the ranges are
        // 2 to 10 and 6 to 14, which leaves 6 to 10.
        int lowest = Math.Max(DoorLines(near, axis).Lowest, DoorLines(far, axis).Lowest);
        int highest = Math.Min(DoorLines(near, axis).Highest, DoorLines(far, axis).Highest);
        if (lowest > highest || to - from < MinCorridorLength)
            return null;

        // Aims halfway between the two centres, moved by -1, 0 or 1, and is then held within the
        // shared range.
        int line = Math.Clamp((axis.Turn(near.CenterCell).Y + axis.Turn(far.CenterCell).Y) / 2 + rng.Range(-1, 2), lowest, highest);
        var corridor = new CorridorPlan
        {
            Index = plan.Corridors.Count, RoomA = a, RoomB = b, Horizontal = axis.Horizontal, Rect = Leg(axis, from, to, line),
        };
        plan.Corridors.Add(corridor);
        // from is the first cell past the near room and to - 1 the last before the far one, so
        // doorways are the corridor's own end cells and lie outside the rooms.
        AddDoor(near, far, axis.Horizontal ? Side.East : Side.North, from);
        AddDoor(far, near, axis.Horizontal ? Side.West : Side.South, to - 1);
        return corridor;

        void AddDoor(RoomPlan room, RoomPlan other, Side side, int at)
        {
            var cells = Leg(axis, at, at + 1, line);
            room.Doorways.Add(new DoorwayPlan { RoomIndex = room.Index, Side = side, Cells = cells, CorridorIndex = corridor.Index });
            if (!room.Neighbors.Contains(other.Index))
                room.Neighbors.Add(other.Index);
        }
    }

    /// <summary>Where a doorway's middle may lie, so that a cell of wall stays between it and each corner.</summary>
    private static (int Lowest, int Highest) DoorLines(RoomPlan room, Orientation axis) =>
        (axis.Turn(room.Rect).YMin + 2, axis.Turn(room.Rect).YMax - 3);

    /// <summary>
    /// The line is the middle of the three cells, hence the start at line - 1.
    /// </summary>
    private static RectInt Leg(Orientation axis, int from, int to, int line) => axis.Rect(from, line - 1, to - from, CorridorWidth);

    private static void Stylize(FloorPlan plan, Rng rng)
    {
        foreach (var corridor in plan.Corridors.Where(corridor => !corridor.Hidden))
        {
            int length = corridor.Horizontal ? corridor.Rect.Width : corridor.Rect.Height;
            // One roll serves both styles and is spent on short corridors too. Lengths above 8
            // have 32% for a bend and 26% for a bay; a try that finds no room leaves the corridor
            // straight.
            float roll = rng.Value();
            if (length > 7 && roll < 0.32f)
                TryDogLeg(plan, corridor, rng);
            else if (length > 8 && roll < 0.58f)
                TryAntechamber(plan, corridor, widening: length > 12 ? 2 : 1);
        }
    }

    /// <summary>Bends the far half sideways, so that it meets its room at another point.</summary>
    private static void TryDogLeg(FloorPlan plan, CorridorPlan corridor, Rng rng)
    {
        var axis = new Orientation(corridor.Horizontal);
        var run = axis.Turn(corridor.Rect);
        // RoomA and RoomB keep the order in which Connect got them, so either can be the far one;
        // it is the room that begins where the run ends.
        var far = plan.Rooms[axis.Turn(plan.Rooms[corridor.RoomA].Rect).XMin == run.XMax ? corridor.RoomA : corridor.RoomB];
        var (lowest, highest) = DoorLines(far, axis);

        int line = run.YMin + 1;
        int shift = (rng.Chance(0.5f) ? 1 : -1) * rng.Range(MinDogLegShift, 7);
        int farLine = Math.Clamp(line + shift, lowest, highest);
        if (Math.Abs(farLine - line) < MinDogLegShift)
            farLine = Math.Clamp(line - shift, lowest, highest);
        if (Math.Abs(farLine - line) < MinDogLegShift)
            return;

        // Both legs include the bend's square. A run of 8 bends at cell 2, giving a first leg of
        // cells 0 to 4 and a second of cells 2 to 7.
        int bendAt = run.XMin + (run.Width - CorridorWidth) / 2;
        var firstLeg = Leg(axis, run.XMin, bendAt + CorridorWidth, line);
        var bend = axis.Rect(bendAt, Math.Min(line, farLine) - 1, CorridorWidth, Math.Abs(farLine - line) + CorridorWidth);
        var secondLeg = Leg(axis, bendAt, run.XMax, farLine);
        // Nothing has been changed up to here, so giving up leaves a valid straight corridor.
        if (!IsClear(plan, corridor, bend) || !IsClear(plan, corridor, secondLeg) || !IsClear(plan, corridor, firstLeg))
            return;

        corridor.Rect = firstLeg;
        corridor.Extra.AddRange(bend, secondLeg);
        corridor.Style = CorridorStyle.DogLeg;
        // The far doorway has to follow the second leg, or it would open onto wall. The near one
        // stays, as the first leg keeps its line.
        far.Doorways.First(door => door.CorridorIndex == corridor.Index).Cells = Leg(axis, run.XMax - 1, run.XMax, farLine);
    }

    /// <summary>Widens the middle and leaves two narrow cells at each end.</summary>
    private static void TryAntechamber(FloorPlan plan, CorridorPlan corridor, int widening)
    {
        var axis = new Orientation(corridor.Horizontal);
        var run = axis.Turn(corridor.Rect);
        // A run of 13 with a widening of 2 gets a bay 9 long and 7 wide.
        var bay = axis.Rect(run.XMin + 2, run.YMin - widening, run.Width - 4, CorridorWidth + 2 * widening);
        if (!IsClear(plan, corridor, bay))
            return;

        corridor.Extra.Add(bay);
        corridor.Style = CorridorStyle.Antechamber;
    }

    private static bool IsClear(FloorPlan plan, CorridorPlan corridor, RectInt piece)
    {
        var surroundings = piece.Grown(CorridorClearance);
        bool IsAnEnd(RoomPlan room) => room.Index == corridor.RoomA || room.Index == corridor.RoomB;
        // The corridor's own two rooms may be touched but not overlapped, since its legs end at
        // their walls. Everything else must keep the clearance.
        return !plan.Rooms.Any(room => room.Rect.Overlaps(IsAnEnd(room) ? piece : surroundings))
            && !plan.Corridors.Any(other => other != corridor && other.Pieces.Any(surroundings.Overlaps));
    }
}
