/*
 * Writes nodes in the form in which the guest reads them. WriteFields serves both Spawn and
 * WriteState: a mask comes first, then the groups of fields whose bits are set, in a fixed order.
 * Spawn puts the output of WriteStatic, which holds cells or geometry, before these fields.
 * Places, colours and sorting come from the values kept in the node, while words, light levels and
 * shapes are read from the component itself. Values carry no names, so any change of order or
 * condition here needs the same change in the reader.
 */
namespace Veyldrift.Net.Mirror;

// Writes a node's state and what it is made of.
public sealed partial class MirrorCapture
{
    private const byte NoShape = 0;

    /// <summary>
    /// Spawn fills it and copies it into the reliable message. Its length also sets how long a mesh
    /// must wait to be told again: 4000 bytes at 400 a tick make 10 ticks.
    /// </summary>
    private readonly NetWriter m_Static = new(4096);

    // The guest knows no lines, but sees no difference.
    private readonly Mesh m_Line = new();

    private void WriteFields(NetWriter writer, Node node, NodeFields fields)
    {
        writer.VarUInt((uint)fields);
        if ((fields & NodeFields.Transform) != 0)
            WritePlace(writer, node);
        if ((fields & NodeFields.Content) != 0)
            WriteContent(writer, node);
        if ((fields & NodeFields.Color) != 0)
            WriteColor(writer, node);
        if ((fields & NodeFields.Flags) != 0)
            writer.Byte((byte)node.Flags);
        if ((fields & NodeFields.Sorting) != 0)
        {
            writer.VarInt(node.Layer);
            writer.VarInt(node.Order);
        }

        if ((fields & NodeFields.Material) != 0)
        {
            writer.VarUInt((uint)node.MaterialId);
            WriteBlock(writer, node);
        }

        if ((fields & NodeFields.Shape) != 0)
            WriteShape(writer, node);
    }

    private static void WritePlace(NetWriter writer, Node node)
    {
        writer.Vec2(node.Position);
        writer.Coord(node.Z);
        // Groups carry no rotation or scale. The reader has to know the kind from the spawn
        // operation to tell where this block ends.
        if (node.Kind == NodeKind.Group)
            return;

        writer.Angle(node.Rotation);
        writer.Scale(node.Scale.X);
        writer.Scale(node.Scale.Y);
    }

    /// <summary>
    /// Words go as the key behind them, since the guest reads them in a language of its own. The numbers of a fight need none, and change all
    /// the time.
    /// </summary>
    private static void WriteContent(NetWriter writer, Node node)
    {
        if (node.Key is not WorldText text)
            writer.VarUInt(node.SpriteRef);
        else if (text.Typed.ContainsAnyExcept("+0123456789!"))
            NetLoc.Write(writer, text.Text);
        else
            NetLoc.WritePlain(writer, text.Typed);
    }

    private static void WriteColor(NetWriter writer, Node node)
    {
        writer.Color32(node.Color);
        if (node.Key is not Light light)
            return;

        // These four follow the colour only for lights, so the length of this block too depends on
        // the kind.
        writer.VarUInt(Level(light.Intensity));
        writer.VarUInt(Level(light.ShadowStrength));
        writer.Scale(light.OuterRadius);
        writer.Scale(light.InnerRadius);

        // A negative value is raised to 0 before the cast, since it would not survive as an
        // unsigned number.
        static uint Level(float value) => (uint)Maths.RoundToInt(MathF.Max(0f, value) * MirrorLimits.IntensitySteps);
    }

    private void WriteShape(NetWriter writer, Node node)
    {
        switch (node.Key)
        {
            case SpriteRenderer sprite:
                WriteShape(writer, sprite);
                break;
            case Light light:
                WriteShape(writer, light);
                break;
            case WorldText text:
                WriteShape(writer, text);
                break;
            default:
                // A set Shape bit promises a shape, so groups, tile layers, meshes and lines write
                // one byte to keep the reader in step.
                writer.Byte(NoShape);
                break;
        }
    }

    private static void WriteShape(NetWriter writer, SpriteRenderer sprite)
    {
        writer.Byte((byte)sprite.DrawMode);
        // The mode just written tells the reader whether size and tile mode follow.
        if (sprite.DrawMode == SpriteDrawMode.Simple)
            return;

        writer.Vec2(sprite.Size);
        writer.Byte((byte)sprite.TileMode);
    }

    /// <summary>The guest knows lights with a visible volume. Ours have none, and use its two fields for their shadows.</summary>
    private void WriteShape(NetWriter writer, Light light)
    {
        var details = light.Details;
        writer.Byte((byte)light.Type);
        writer.Float(details.OuterAngle);
        writer.Float(details.InnerAngle);
        writer.Float(light.Falloff);
        writer.Float(details.ShapeFalloff);
        writer.Byte((byte)details.BlendStyle);
        writer.VarInt(details.Order);
        writer.Byte((byte)details.Overlap);
        writer.Bool(light.CastsShadows);
        // Asking for the number may define the sprite in the reliable message, so the light must
        // be written to a buffer other than that one.
        writer.VarUInt(SpriteRef(details.Picture));

        // Missing layers are written as a count of 0.
        var layers = details.TargetLayers ?? [];
        writer.VarUInt((uint)layers.Count);
        for (int i = 0; i < layers.Count; i++)
            writer.VarInt(layers[i].Value);

        writer.VarUInt((uint)details.ShapePath.Count);
        for (int i = 0; i < details.ShapePath.Count; i++)
            writer.Vec2(details.ShapePath[i]);
    }

    private static void WriteShape(NetWriter writer, WorldText text)
    {
        writer.String(FontKey(text.Font));
        writer.Float(text.Size);
        writer.VarInt((int)text.Alignment);
        writer.VarInt(MirrorText.StyleOf(text));
        writer.Vec2(text.BoxSize);
        writer.Bool(text.Wraps);
        writer.Bool(text.AutoSizes);
        writer.Float(text.MinSize);
        writer.Float(text.MaxSize);
    }

    /// <summary>
    /// Sprites, texts, lights and groups write nothing here. For a tile layer m_Cells must already
    /// hold its cells, which Spawn sees to by calling GatherCells first.
    /// </summary>
    private void WriteStatic(NetWriter writer, Node node)
    {
        switch (node.Key)
        {
            case TileLayer tiles:
                WriteTiles(writer, node, tiles);
                break;
            case MeshRenderer renderer:
                WriteMesh(writer, renderer.Mesh, node.Gain);
                break;
            case LineRenderer line:
                line.CopyTo(m_Line);
                // Without these, WriteMesh finds fewer texture coordinates than positions and
                // leaves them out.
                m_Line.Uvs = [];
                WriteMesh(writer, m_Line, node.Gain);
                break;
        }
    }

    private static void WriteMesh(NetWriter writer, Mesh? mesh, float gain)
    {
        // A missing mesh becomes a valid empty one: 0 positions, two times false, 0 indices.
        var positions = mesh.Exists() ? mesh.Positions : [];
        writer.VarUInt((uint)positions.Length);
        foreach (var position in positions)
            Write(writer, position);

        // Coordinates and colours go without a count of their own, so they are sent only when
        // there is one for each position. With 4 positions and 3 coordinates, none are sent.
        bool hasUvs = mesh.Exists() && mesh.Uvs.Length == positions.Length;
        writer.Bool(hasUvs);
        if (hasUvs)
        {
            foreach (var uv in mesh!.Uvs)
                Write(writer, uv);
        }

        bool hasColors = mesh.Exists() && mesh.Colors.Length == positions.Length;
        writer.Bool(hasColors);
        if (hasColors)
        {
            // With a Gain of 2 each colour goes at half its value. Spawn sets Gain before this
            // runs.
            foreach (var color in mesh!.Colors)
                writer.Color32(color.Scaled(1f / gain));
        }

        var triangles = mesh.Exists() ? mesh.Triangles : [];
        // This counts indices, not triangles: a square of two triangles gives 6.
        writer.VarUInt((uint)triangles.Length);
        foreach (int index in triangles)
            writer.VarUInt((uint)index);
    }

    private static void Write(NetWriter writer, Vector2 point)
    {
        writer.Float(point.X);
        writer.Float(point.Y);
    }
}
