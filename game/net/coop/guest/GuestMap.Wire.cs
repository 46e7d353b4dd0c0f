/*
 * Packs the host's rooms into a message and rebuilds them on the guest's side. The fields carry no
 * tags, so Write and Read must name them in the same order and with the same encodings. Read
 * gathers everything in local lists first, swaps them in only once the last room is read, and then
 * lets MarkCurrent find the hero's room anew.
 */
using Veyldrift.Contracts;

namespace Veyldrift.Net;

// How the map travels. Which room is the current one does not: each side has its own.
public sealed partial class GuestMap
{
    private const int MostRooms = 255;
    /// <summary>
    /// One bit for each state, joined in a single byte: a room both visited and cleared travels as
    /// 1 + 4 = 5.
    /// </summary>
    private const byte Visited = 1;
    private const byte Revealed = 2;
    private const byte Cleared = 4;
    private const byte Rift = 8;

    /// <param name="live">The same rooms as they stand in the world, as far as they are built.</param>
    public static void Write(NetWriter writer, IReadOnlyList<MinimapRoom>? rooms, IReadOnlyList<IRoom?>? live)
    {
        // Rooms past the limit are dropped here, since Read rejects a larger count.
        int count = Math.Min(rooms?.Count ?? 0, MostRooms);
        writer.VarUInt((uint)count);
        for (int i = 0; i < count; i++)
        {
            var room = rooms![i];
            writer.VarInt(room.Cells.X);
            writer.VarInt(room.Cells.Y);
            // A negative size would turn into a huge number when cast to unsigned.
            writer.VarUInt((uint)Math.Max(0, room.Cells.Width));
            writer.VarUInt((uint)Math.Max(0, room.Cells.Height));
            writer.Byte((byte)room.Type);
            writer.Byte((byte)((room.Visited ? Visited : 0) | (room.Revealed ? Revealed : 0) | (room.Cleared ? Cleared : 0) | (room.Rift ? Rift : 0)));
            writer.VarInt(room.Slot.X);
            writer.VarInt(room.Slot.Y);
            writer.Byte((byte)room.Links);
            // A room not built yet, or no live list at all, falls back to the centre of its cells.
            writer.Vec2(i < live?.Count && live[i] is { } built ? built.Center : room.Cells.Center);
        }
    }

    /// <summary>Takes a whole new map; one that cannot be read leaves the old one as it is.</summary>
    public void Read(NetReader reader)
    {
        uint count = reader.VarUInt();
        if (count > MostRooms)
            throw new NetReadException();

        var minimap = new List<MinimapRoom>((int)count);
        var rooms = new List<Room>((int)count);
        for (int i = 0; i < count; i++)
        {
            var cells = new RectInt(reader.VarInt(), reader.VarInt(), (int)reader.VarUInt(), (int)reader.VarUInt());
            var type = (RoomType)reader.Byte();
            if (!Enum.IsDefined(type))
                throw new NetReadException();

            byte flags = reader.Byte();
            minimap.Add(new MinimapRoom
            {
                Cells = cells,
                Type = type,
                Visited = (flags & Visited) != 0,
                Revealed = (flags & Revealed) != 0,
                Cleared = (flags & Cleared) != 0,
                Rift = (flags & Rift) != 0,
                Slot = new Vector2Int(reader.VarInt(), reader.VarInt()),
                Links = reader.Byte(),
            });
            rooms.Add(new Room(type, cells, reader.Vec2()));
        }

        // On the same floor the entered rooms are kept, so that RoomEntered is not raised twice
        // for one room.
        bool isSameFloor = count == m_Minimap.Count && (count == 0 || minimap[0].Cells == m_Minimap[0].Cells);
        if (!isSameFloor)
            m_Entered.Clear();

        m_Minimap.Clear();
        m_Minimap.AddRange(minimap);
        m_Rooms.Clear();
        m_Rooms.AddRange(rooms);
        // The old index may lie beyond the new list, and RoomAt would look it up there first.
        m_Current = NoRoom;
        MarkCurrent(m_LastHero, isNewMap: true);
    }
}
