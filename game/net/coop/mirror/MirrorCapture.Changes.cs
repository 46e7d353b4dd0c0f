/*
 * Compares a node's present state with the values stored on it and returns the groups that differ
 * as NodeFields bits. Diff chooses the comparisons by the type of the node's component; they end
 * in DiffPlace or Replace, which store the new value as they report it. A change is therefore
 * reported once, and whoever calls Diff must act on the bits, because the next call will not
 * repeat them. Sizes and light levels are rounded before they are compared, so that tiny changes
 * go unreported.
 */
namespace Veyldrift.Net.Mirror;

// Tells what has changed on a node since the guest was last told, and remembers it as told.
public sealed partial class MirrorCapture
{
    private const float LeastMove = 1f / 128f;
    private const float LeastTurn = 0.7f;
    private const float LeastGrowth = 0.002f;
    private const float LightSteps = 64f;
    private const float ShapeSteps = 128f;
    private const float GainSteps = 4f;

    /// <summary>
    /// Operands run from left to right and none is skipped, so each comparison stores its value.
    /// For a sprite, DiffSprite must stay before DiffRenderer: it sets node.Gain, which ReadBlock
    /// needs for the tint that is hashed.
    /// </summary>
    private NodeFields Diff(Node node) => DiffFlags(node) | node.Key switch
    {
        SpriteRenderer sprite => DiffPlace(node, OriginOf(node)) | DiffSprite(node, sprite) | DiffRenderer(node, sprite),
        Light light           => DiffPlace(node, OriginOf(node)) | DiffLight(node, light),
        WorldText text        => DiffPlace(node, Vector2.Zero) | DiffText(node, text) | DiffRenderer(node, text.Renderer),
        TileLayer tiles       => DiffPlace(node, Vector2.Zero) | DiffColor(node, tiles.Tint) | DiffRenderer(node, tiles),
        SortingGroup group    => DiffPlace(node, Vector2.Zero) | DiffSorting(node, group.SortingLayer, group.SortingOrder),
        Renderer renderer     => DiffPlace(node, Vector2.Zero) | DiffRenderer(node, renderer),
        _                     => NodeFields.None,
    };

    /// <summary>Of a mesh only its place can change on the guest, so that another shape makes it a new node of the same number.</summary>
    private static int ShapeOf(Node node)
    {
        if (node.Key is not LineRenderer line)
            return ((MeshRenderer)node.Key).Mesh.OrNone()?.Revision ?? 0;

        // HashCode is seeded anew in each process, so the result is good for comparing here but
        // not for sending.
        var shape = new HashCode();
        foreach (var point in line.Points)
            shape.Add(point);
        return HashCode.Combine(shape.ToHashCode(), line.StartWidth, line.EndWidth, line.StartColor, line.EndColor);
    }

    /// <summary>
    /// What moves with the guest's hero is measured from that hero, so walking along with it
    /// reports nothing.
    /// </summary>
    private static NodeFields DiffPlace(Node node, Vector2 origin)
    {
        var place = node.Key.Transform;
        var (rotation, scale) = node.Key is SortingGroup or LineRenderer ? (0f, Vector2.One) : (place.Rotation, place.Scale);
        // With pivot (0, 0) and a box of 4 by 2, a text is placed at its local point (2, 1).
        var position = node.Key switch
        {
            // Texts hang from any point of their box, but the guest only knows its middle.
            WorldText text => place.ToWorld((Vector2.Half - text.Pivot) * text.BoxSize),
            LineRenderer   => Vector2.Zero,
            _              => place.Position - origin,
        };
        var (move, growth) = (Vector2.Abs(position - node.Position), Vector2.Abs(scale - node.Scale));
        // Measured from the place last reported, not from the last tick, so slow drift adds up: at
        // 1/256 per tick, the third tick exceeds 1/128 and is reported.
        if (MathF.Max(move.X, move.Y) <= LeastMove && MathF.Abs(place.Z - node.Z) <= LeastMove &&
            MathF.Abs(Maths.DeltaAngle(node.Rotation, rotation)) <= LeastTurn && MathF.Max(growth.X, growth.Y) <= LeastGrowth)
            return NodeFields.None;

        node.Position = position;
        node.Z = place.Z;
        node.Rotation = rotation;
        node.Scale = scale;
        return NodeFields.Transform;
    }

    private NodeFields DiffFlags(Node node)
    {
        var flags = IsVisible(node) ? NodeFlags.Visible : NodeFlags.None;
        // The same kinds get OriginOf in Diff, and both rest on MovesWithGuest; flag and origin
        // must agree, or the position would be read against the wrong point.
        if (node.Kind is NodeKind.Sprite or NodeKind.Light)
        {
            flags |= IsGuestShot(node) ? NodeFlags.GuestShot : NodeFlags.None;
            flags |= MovesWithGuest(node) ? NodeFlags.AtGuest : NodeFlags.None;
        }

        if (node.Kind == NodeKind.Text && node.Seat.OrNone() is { IsDamageNumber: true })
            flags |= NodeFlags.DamageNumber;
        if (node.Key is SpriteRenderer sprite)
            flags |= (sprite.FlipX ? NodeFlags.FlipX : NodeFlags.None) | (sprite.FlipY ? NodeFlags.FlipY : NodeFlags.None);
        return Replace(ref node.Flags, flags, NodeFields.Flags);
    }

    private NodeFields DiffSprite(Node node, SpriteRenderer renderer)
    {
        // A brightest channel of 1.3 gives a gain of 6 / 4 = 1.5, and the colour is stored at 1.3
        // / 1.5, about 0.87. The gain has no field of its own; a new one shows in the block's hash
        // through the tint.
        node.Gain = GainFor(renderer.Color);
        var changed = DiffColor(node, renderer.Color.Scaled(1f / node.Gain));
        if (renderer.Sprite != node.Sprite)
        {
            node.Sprite = renderer.Sprite;
            changed |= Replace(ref node.SpriteRef, SpriteRef(renderer.Sprite), NodeFields.Content);
        }

        int shape = renderer.DrawMode == SpriteDrawMode.Simple ? 0
            : HashCode.Combine(renderer.DrawMode, renderer.TileMode, Steps(renderer.Size.X), Steps(renderer.Size.Y));
        return changed | Replace(ref node.ShapeHash, shape, NodeFields.Shape);
    }

    private NodeFields DiffLight(Node node, Light light)
    {
        // Flames flicker all the time; every other tick is enough for them.
        var changed = NodeFields.None;
        // HasColor is false until the first pass, so a new light gets its colour on an odd tick
        // too. A change passed over on an odd tick is found on the next even one if it still
        // holds.
        if (m_Tick % 2 == 0 || !node.HasColor)
        {
            node.HasColor = true;
            int levels = HashCode.Combine(
                Maths.RoundToInt(light.Intensity * LightSteps), Maths.RoundToInt(light.ShadowStrength * LightSteps),
                Steps(light.OuterRadius), Steps(light.InnerRadius));
            changed = DiffColor(node, light.Color) | Replace(ref node.LevelHash, levels, NodeFields.Color);
        }

        int shape = HashCode.Combine(light.Type, Steps(light.Falloff), light.CastsShadows, light.Details);
        return changed | Replace(ref node.ShapeHash, shape, NodeFields.Shape);
    }

    private static NodeFields DiffText(Node node, WorldText text)
    {
        int shape = HashCode.Combine(
            text.Font, text.Size, text.BoxSize, text.Alignment, MirrorText.StyleOf(text), text.Wraps, text.AutoSizes);
        return DiffColor(node, text.Color) |
            Replace(ref node.TextHash, string.GetHashCode(text.Typed), NodeFields.Content) |
            Replace(ref node.ShapeHash, shape, NodeFields.Shape);
    }

    private NodeFields DiffRenderer(Node node, Renderer renderer) =>
        DiffSorting(node, renderer.SortingLayer, renderer.SortingOrder) | DiffMaterial(node, renderer);

    private static NodeFields DiffSorting(Node node, SortingLayer layer, int order) =>
        Replace(ref node.Layer, layer.Value, NodeFields.Sorting) | Replace(ref node.Order, order, NodeFields.Sorting);

    private static NodeFields DiffColor(Node node, Color32 color) => Replace(ref node.Color, color, NodeFields.Color);

    /// <summary>
    /// A material whose values change keeps its number, so the first line reports nothing for it;
    /// MaterialId has already opened the new definition, once for all nodes that use it.
    /// </summary>
    private NodeFields DiffMaterial(Node node, Renderer renderer) =>
        Replace(ref node.MaterialId, MaterialId(renderer.Material), NodeFields.Material) |
        Replace(ref node.BlockHash, HashOfBlock(node), NodeFields.Material);

    /// <summary>
    /// Colours travel in bytes, and only up to 1. What glows beyond that is sent darker, and the guest brightens it again; in large steps,
    /// so that it seldom has to be told by how much.
    /// </summary>
    private static float GainFor(Color color) => MathF.Max(1f, MathF.Ceiling(color.Brightest * GainSteps) / GainSteps);

    /// <summary>
    /// One gain for the whole row, taken from its brightest colour; an empty row gives 1.
    /// </summary>
    private static float GainFor(ReadOnlySpan<Color> colors)
    {
        float gain = 1f;
        foreach (var color in colors)
            gain = MathF.Max(gain, GainFor(color));
        return gain;
    }

    private static int Steps(float length) => Maths.RoundToInt(length * ShapeSteps);

    private static NodeFields Replace<T>(ref T told, T present, NodeFields field) where T : struct
    {
        if (EqualityComparer<T>.Default.Equals(told, present))
            return NodeFields.None;

        told = present;
        return field;
    }
}
