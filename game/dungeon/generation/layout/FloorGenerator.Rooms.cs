/*
 * Turns a slot graph into a floor plan with real rectangles. Build sizes each node's room and
 * places it within its slot, connects it to its parent, then styles the corridors and carves the
 * grid. A pair of rooms that Connect cannot join makes the whole result null.
 */
using Veyldrift.Contracts;
using static Veyldrift.Dungeon.RoomVariant;

namespace Veyldrift.Dungeon;

public static partial class FloorGenerator
{
    /// <summary>
    /// Slots are odd like the rooms, so the spare space halves evenly. The widest fight room, 23,
    /// keeps 2 cells on either side, so two of them in adjoining slots are 4 apart, just
    /// MinCorridorLength.
    /// </summary>
    private const int SlotWidth = 27;
    private const int SlotHeight = 25;

    // Cells that a wandering room leaves free towards its slot's edge.
    private const int SlotMargin = 3;

    private static FloorPlan? Build(FloorGenParams floor, Rng rng, SlotGraph graph)
    {
        var plan = new FloorPlan
        {
            Seed = floor.Seed, Mode = floor.Mode, IsRift = floor.Rift, HazardIntensityBonus = floor.HazardIntensityBonus,
        };

        // Rooms are added in node order, so that a parent's index finds its room, both for the
        // depth here and for Connect below. Parents come before their children.
        foreach (var node in graph.Nodes)
        {
            var (width, height) = RoomSize(node.Type, node.Variant, rng);
            AddRoom(plan, new RoomPlan
            {
                Type = node.Type,
                Variant = node.Variant,
                Slot = node.Slot,
                Hidden = node.Type == RoomType.Secret,
                Depth = node.Parent < 0 ? 0 : plan.Rooms[node.Parent].Depth + 1,
                Rect = new RectInt(PlaceInSlot(node.Slot.X, SlotWidth, width), PlaceInSlot(node.Slot.Y, SlotHeight, height), width, height),
            });
        }

        for (int room = 1; room < graph.Nodes.Count; room++)
        {
            int parent = graph.Nodes[room].Parent;
            if (Connect(plan, parent, room, rng) is not { } corridor)
                return null;
            if (room != plan.SecretRoom)
                continue;

            // Connect has just appended this doorway to the parent, so it is the last one.
            plan.SecretEntrance = plan.Rooms[parent].Doorways[^1];
            plan.SecretEntrance.Sealed = corridor.Hidden = true;
        }

        // Styling changes corridor rectangles and doorways, so it must be done before they are
        // carved.
        Stylize(plan, rng);
        Carve(plan);
        return plan;

        int PlaceInSlot(int slot, int slotSize, int size)
        {
            int spare = (slotSize - size) / 2;
            // A width of 13 in a slot of 27 has 7 to spare and wanders by up to 4, so it starts 3
            // to 11 cells in. Large rooms get 0 and stay in the middle.
            int wander = Math.Max(spare - SlotMargin, 0);
            return slot * slotSize + spare + rng.Range(-wander, wander + 1);
        }
    }

    /// <summary>Always odd, so that every room has a middle cell.</summary>
    private static Vector2Int RoomSize(RoomType type, RoomVariant variant, Rng rng)
    {
        return type switch
        {
            RoomType.Start or RoomType.Shrine or RoomType.Exit => new(Odd(13, 15), 13),
            RoomType.Combat => rng.Value() switch
            {
                < 0.22f => new(Odd(11, 13), Odd(11, 13)),
                < 0.72f => new(Odd(15, 19), Odd(13, 17)),
                _       => new(Odd(21, 23), Odd(19, 21)),
            },
            RoomType.Elite                       => new(Odd(17, 21), Odd(15, 19)),
            RoomType.Treasure or RoomType.Secret => new(13, 13),
            RoomType.Boss                        => new(25, 19),
            RoomType.Challenge                   => new(Odd(15, 17), Odd(15, 17)),
            RoomType.Event                       => SizeOf(EventRegistry.Of(variant)),
            _                                    => new(15, 13),
        };

        // The result has the parity of min: Odd(13, 15) gives 13 or 15.
        int Odd(int min, int max) => min + 2 * rng.Range(0, (max - min) / 2 + 1);

        Vector2Int SizeOf(EventAttribute room) => new(room.Width + Spare(room.SpareWidth), room.Height + Spare(room.SpareHeight));

        // Starting from 0 makes this even, so a room whose base size is odd stays odd. A most of 0
        // spends no draw.
        int Spare(int most) => most == 0 ? 0 : Odd(0, most);
    }
}
