using Veyldrift.Gfx;

namespace Veyldrift.Net.Mirror;

// What the nodes look like. A state tells only the groups of values that have changed.
public sealed partial class MirrorView
{
    private const NodeFlags ShownAtGuest = NodeFlags.Visible | NodeFlags.AtGuest;

    private readonly NetReader m_Record = new();

    /// <summary>The registry's font of this key; none for any other.</summary>
    public static Font? FontFor(string key) => Art.Registry?.Fonts.Find(entry => entry.Key == key)?.FontAsset.OrNone();

    /// <summary>Plays a message of states at once, with its first byte.</summary>
    public void ApplyStateNow(byte[] data, int offset, int length)
    {
        try
        {
            m_In.Reset(data, offset, length);
            MirrorHeader.Read(m_In);
            while (!m_In.AtEnd)
            {
                int id = (int)m_In.VarUInt();
                m_In.Part((int)m_In.VarUInt(), m_Record);
                if (m_Nodes.TryGetValue(id, out var node))
                    ReadState(m_Record, node, isSpawn: false);
            }
        }
        catch (NetReadException exception)
        {
            Report($"Bad state batch: {exception.Message}");
        }
    }

    private void ReadState(NetReader reader, MirrorNode node, bool isSpawn)
    {
        try
        {
            ReadFields(reader, node, isSpawn);
        }
        finally
        {
            // What was read before a message goes wrong is shown.
            node.FitIn();
        }
    }

    private void ReadFields(NetReader reader, MirrorNode node, bool isSpawn)
    {
        var fields = (NodeFields)reader.VarUInt();
        if ((fields & NodeFields.Transform) != 0)
            ReadPlacement(reader, node, isSpawn);
        if ((fields & NodeFields.Content) != 0)
            node.ReadContent(reader);
        if ((fields & NodeFields.Color) != 0)
            node.ReadColor(reader);
        if ((fields & NodeFields.Flags) != 0)
            ReadFlags(reader, node);
        if ((fields & NodeFields.Sorting) != 0)
        {
            var layer = SortingLayers.At(reader.VarInt());
            node.Sort(layer, reader.VarInt());
        }

        if ((fields & NodeFields.Material) != 0)
            node.ReadMaterial(reader);
        if ((fields & NodeFields.Shape) != 0)
            node.ReadShape(reader);
    }

    private void ReadPlacement(NetReader reader, MirrorNode node, bool isSpawn)
    {
        // Shots and effects are used again and again. Such a one comes back at its new place, and does not slide there.
        bool comesBack = (node.Group ?? node).ShownSince >= m_LastState;
        var position = node.Steady(reader.Vec2() + Offset);
        node.Object.Transform.Z = reader.Coord();
        if (node is GroupNode)
        {
            MoveTo(node, position, rotation: 0f, isSpawn || comesBack);
            return;
        }

        MoveTo(node, position, reader.Angle(), isSpawn || comesBack);
        float width = reader.Scale();
        node.Object.Transform.LocalScale = new Vector2(width, reader.Scale());
    }

    private void ReadFlags(NetReader reader, MirrorNode node)
    {
        var flags = (NodeFlags)reader.Byte();
        node.Show(flags);
        node.ShownSince = (flags & NodeFlags.Visible) == 0 ? double.PositiveInfinity : Math.Min(node.ShownSince, m_LastState);
        if (node is SpriteNode or LightNode)
            NoteAtGuest(node, (flags & ShownAtGuest) == ShownAtGuest);
    }
}
