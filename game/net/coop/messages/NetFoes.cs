/*
 * Sends the host's list of targets to the guest as node number, offset and radius, and refills the
 * guest's list from it. Write and Read share the field order and the limit Most.
 */
using Veyldrift.Contracts;

namespace Veyldrift.Net;

/// <summary>The enemies that the guest's hero may aim at and hit.</summary>
public static class NetFoes
{
    public const int Most = 256;

    private const int MostRadius = byte.MaxValue;

    public static void Write(NetWriter writer, IReadOnlyList<GuestFoe> foes)
    {
        // Foes past the limit are left out from the end of the list, so the order given decides
        // which ones the guest gets.
        int count = Math.Min(foes.Count, Most);
        writer.VarUInt((uint)count);
        for (int i = 0; i < count; i++)
        {
            var foe = foes[i];
            writer.VarUInt((uint)foe.Node);
            writer.Pixels(foe.Offset.X);
            writer.Pixels(foe.Offset.Y);
            writer.Size(foe.Radius, least: 1, MostRadius);
        }
    }

    /// <summary>Refills the list; the foes have no transform yet.</summary>
    public static void Read(NetReader reader, List<GuestFoe> into)
    {
        // Emptied before anything is read, so old foes do not remain if reading fails.
        into.Clear();
        int count = reader.Count(Most);
        for (int i = 0; i < count; i++)
        {
            int node = (int)reader.VarUInt();
            float x = reader.Pixels();
            into.Add(new GuestFoe(node, new Vector2(x, reader.Pixels()), reader.Size()));
        }
    }
}
