/*
 * Stores position, rotation and scale, and builds the world matrix from them only when it is read.
 * A setter writes its field and calls Invalidate, which marks the subtree stale and tells watching
 * components; WorldMatrix later refreshes by way of the parents. The world properties are
 * converted through the parent into the stored local values. While pinned, m_Position holds a
 * world point instead, so LocalPosition needs the conversion and Position does not.
 */
namespace Veyldrift.Engine;

/// <summary>Where a scene object stands, how it is turned and how large it is, towards its parent and in the world.</summary>
public sealed class Transform : IDestroyable
{
    // Towards the parent, but in the world while pinned.
    private Vector2 m_Position;
    private float m_Z;
    private float m_Rotation;
    private Vector2 m_Scale = Vector2.One;
    private Matrix2D m_World;

    // While this is set, it is set on everything below too.
    private bool m_IsStale = true;
    private bool m_HasWarned;

    internal Transform(SceneObject owner) => SceneObject = owner;

    public SceneObject SceneObject { get; }

    public bool IsDestroyed => SceneObject.IsDestroyed;

    public Vector2 LocalPosition
    {
        get => SceneObject.Read(IsPinned) && Parent is { } parent ? parent.ToLocal(m_Position) : m_Position;
        set => Place(IsPinned && Parent is { } parent ? parent.ToWorld(value) : value);
    }

    /// <summary>The depth is stored and mirrored, but changes neither picture nor order.</summary>
    public float LocalZ
    {
        get => SceneObject.Read(m_Z);
        // Needs no Invalidate, because the matrix holds no depth.
        set => m_Z = SceneObject.CanWrite && Accepts(new Vector2(value, 0f)) ? value : m_Z;
    }

    /// <summary>Degrees, counter-clockwise.</summary>
    public float LocalRotation
    {
        get => SceneObject.Read(m_Rotation);
        set
        {
            if (!SceneObject.CanWrite || m_Rotation == value || !Accepts(new Vector2(value, 0f)))
                return;

            m_Rotation = value;
            Invalidate();
        }
    }

    public Vector2 LocalScale
    {
        get => SceneObject.Read(m_Scale);
        set
        {
            if (!SceneObject.CanWrite || m_Scale == value || !Accepts(value))
                return;

            m_Scale = value;
            Invalidate();
        }
    }

    public Vector2 Position
    {
        get => WorldMatrix.Origin;
        set => Place(!IsPinned && Parent is { } parent ? parent.ToLocal(value) : value);
    }

    public float Z
    {
        get => m_Z + (Parent?.Z ?? 0f);
        set => LocalZ = value - (Parent?.Z ?? 0f);
    }

    /// <summary>The world rotation that, with <see cref="Scale"/>, rebuilds the picture but for skew.</summary>
    public float Rotation
    {
        get
        {
            var world = WorldMatrix;
            // A vertical scale of 0 leaves no up axis, so the other axis decides; if both are
            // zero, the angles up the tree are added.
            if (world.AxisY != Vector2.Zero)
                return RotationOfUpAxis(world.AxisY);
            return world.AxisX != Vector2.Zero ? world.AxisX.Angle : SummedRotation;
        }
        set
        {
            // A value that is not finite goes on to LocalRotation, which refuses it. A flattened
            // parent has no usable inverse, so angles are subtracted: 90 under a parent at 30
            // gives 60.
            if (Parent is not { } parent || !float.IsFinite(value))
                LocalRotation = value;
            else if (parent.WorldMatrix.Determinant == 0f)
                LocalRotation = value - parent.SummedRotation;
            else
                LocalRotation = parent.RotationOfUpAxis(parent.WorldMatrix.Inverse.Direction(Vector2.FromAngle(value).Perpendicular));
        }
    }

    /// <summary>The signed world scale; an unturned object reads just as it was written.</summary>
    public Vector2 Scale
    {
        get
        {
            var world = WorldMatrix;
            // The length alone loses the sign, so it comes from the scales up the tree. The cross
            // product then yields a signed x without the skew: an unturned (-2, 3) has axes (-2,
            // 0) and (0, 3), and reads as -2 and 3.
            float y = VerticalSign * world.AxisY.Length;
            return y == 0f ? new Vector2(world.AxisX.Length, 0f) : new Vector2(Vector2.Cross(world.AxisX, world.AxisY / y), y);
        }
    }

    public ref readonly Matrix2D WorldMatrix
    {
        get
        {
            if (SceneObject.Read(m_IsStale))
                Refresh();
            return ref m_World;
        }
    }

    /// <summary>Whether a component of the object wants <see cref="Component.OnMoved"/>.</summary>
    internal bool IsWatched { get; set; }

    /// <summary>Somebody has set the position since the pin was last moved.</summary>
    internal bool WasPlaced { get; private set; }

    /// <summary>A moving body holds it: it keeps its place in the world whatever its parent does.</summary>
    private bool IsPinned { get; set; }

    private Transform? Parent => SceneObject.Parent?.Transform;

    private float VerticalSign => Maths.Sign(m_Scale.Y) * (Parent?.VerticalSign ?? 1f);

    private float SummedRotation => m_Rotation + (Parent?.SummedRotation ?? 0f);

    public Vector2 ToWorld(Vector2 localPoint) => WorldMatrix.Point(localPoint);

    public Vector2 ToLocal(Vector2 worldPoint) => WorldMatrix.Inverse.Point(worldPoint);

    internal (Vector2 Position, float Z, float Rotation, Vector2 Scale) Capture() => (Position, Z, Rotation, Scale);

    internal void Restore((Vector2 Position, float Z, float Rotation, Vector2 Scale) world)
    {
        // Dividing by the new parent's scale keeps the world size: 3 under a parent of 2 becomes
        // 1.5. If either part of the parent's scale is 0, the local scale stays.
        var outer = Parent?.Scale ?? Vector2.One;
        LocalScale = outer.X != 0f && outer.Y != 0f ? world.Scale / outer : m_Scale;
        (Position, Z, Rotation) = (world.Position, world.Z, world.Rotation);
    }

    /// <summary>
    /// Reads LocalPosition rather than the field, which is a world point if the other is pinned.
    /// </summary>
    internal void CopyLocalPlacement(Transform other) =>
        (LocalPosition, LocalZ, LocalRotation, LocalScale) = (other.LocalPosition, other.m_Z, other.m_Rotation, other.m_Scale);

    /// <summary>
    /// The right side is read before IsPinned changes, here and in Unpin; otherwise the wrong
    /// conversion would apply. Under an unturned, unscaled parent at (10, 0), a local (2, 0) is
    /// stored as (12, 0) and comes back as (2, 0).
    /// </summary>
    internal void Pin() => (m_Position, IsPinned, WasPlaced) = (Position, true, true);

    internal void Unpin() => (m_Position, IsPinned) = (LocalPosition, false);

    internal void MovePin(Vector2 position)
    {
        // Cleared before Invalidate, so that a position set by an OnMoved hook still counts as
        // placed.
        WasPlaced = false;
        if (position == m_Position)
            return;

        m_Position = position;
        Invalidate();
    }

    internal void Invalidate()
    {
        // All below is stale already, so the walk can stop. It also means that several changes
        // between two reads of the matrix bring one OnMoved.
        if (m_IsStale)
            return;

        m_IsStale = true;
        foreach (var child in SceneObject.Children)
            child.Transform.Invalidate();
        if (!IsWatched)
            return;

        foreach (var component in SceneObject.Components)
            component.OnMoved();
    }

    private void Place(Vector2 position)
    {
        if (!SceneObject.CanWrite || !Accepts(position))
            return;

        // An equal position is not skipped: WasPlaced must be set even if nothing moves.
        m_Position = position;
        WasPlaced = true;
        Invalidate();
    }

    /// <summary>
    /// Turns the up axis back a quarter. Without the sign, an unturned object of scale (1, -1),
    /// whose up axis is (0, -1), would read 180 instead of 0.
    /// </summary>
    private float RotationOfUpAxis(Vector2 up) => (-up.Perpendicular * VerticalSign).Angle;

    private void Refresh()
    {
        var local = Matrix2D.From(m_Position, m_Rotation, m_Scale);
        // Reading the parent's matrix refreshes the parent first, so nothing fresh is left below
        // something stale.
        m_World = Parent is { } parent ? parent.WorldMatrix * local : local;
        // The product took a world point for a local one; only its origin is replaced, so rotation
        // and scale still follow the parent.
        if (IsPinned)
            m_World = m_World with { Origin = m_Position };
        m_IsStale = false;
    }

    private bool Accepts(Vector2 value)
    {
        if (value.IsFinite)
            return true;

        // One warning per transform, or a bad value set each frame would flood the log.
        if (!m_HasWarned)
            Log.Warning($"[Scene] {SceneObject} was given a position, rotation or scale that is not finite; it stays as it was.");
        m_HasWarned = true;
        return false;
    }
}
