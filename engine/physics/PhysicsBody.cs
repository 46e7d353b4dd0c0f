namespace Veyldrift.Engine;

/// <summary>
/// Moves its object by a velocity in the fixed steps, kept out of solids and pushed by other bodies; it never turns.
/// Its shape is the first solid <see cref="CircleCollider"/> on the object or below it. Without one it touches nothing.
/// </summary>
public sealed class PhysicsBody : Component
{
    private const float SmallestMass = 0.0001f;

    private Vector2 m_Position;
    private Vector2 m_PreviousPosition;
    private bool m_Moves;

    public PhysicsBody() => Mover = new Mover(this);

    /// <summary>A static body stays where its object is, and its colliders count as solids.</summary>
    [TemplateValue]
    public bool IsStatic
    {
        get => Read(field);
        set
        {
            if (!CanWrite || field == value)
                return;

            field = value;
            UpdateMembership();
            ReassignColliders();
        }
    }

    /// <summary>
    /// The newest place in the world; between fixed steps the object is drawn a little behind it.
    /// Setting this or the object's position sets both at once and keeps the velocity.
    /// </summary>
    public Vector2 Position
    {
        get => m_Moves && !Transform.WasPlaced ? m_Position : Transform.Position;
        set => Transform.Position = value;
    }

    /// <summary>Units a second. A step takes away what points into a solid. A value that is not finite is refused.</summary>
    [TemplateValue]
    public Vector2 Velocity { get => Read(field); set => field = CanWrite && value.IsFinite ? value : field; }

    [TemplateValue]
    public float Mass
    {
        get => Read(field);
        set => field = CanWrite && float.IsFinite(value) ? MathF.Max(value, SmallestMass) : field;
    } = 1f;

    /// <summary>Every step divides the velocity by 1 + damping x step.</summary>
    [TemplateValue]
    public float Damping { get => Read(field); set => field = CanWrite && value >= 0f ? value : field; }

    /// <summary>Layers that this body passes through, and that pass through it.</summary>
    [TemplateValue]
    public int ExcludedLayers { get => Read(field); set => field = CanWrite ? value : field; }

    /// <summary>It does not move and nothing pushes it, but it pushes others.</summary>
    [TemplateValue]
    public bool IsFrozen { get => Read(field); set => field = CanWrite ? value : field; }

    /// <summary>While this is off, it does not move and its colliders are not found.</summary>
    [TemplateValue]
    public bool IsSimulated { get => Read(field); set => field = CanWrite ? value : field; } = true;

    internal Mover Mover { get; }

    /// <summary>The live circles that belong to it.</summary>
    internal List<CircleCollider> Circles { get; } = [];

    internal bool TakesPart => IsLive && IsSimulated;

    /// <summary>The layers whose solids it has run into since the last call. Staying in touch or sliding along does not count.</summary>
    public int TakeNewContacts() => Mover.TakeNewContacts();

    internal override void OnAttached()
    {
        if (!PhysicsWorld.Enter(this))
        {
            Destroy();
            throw new InvalidOperationException($"{Owner} has a body already.");
        }

        ReassignColliders();
    }

    internal override void OnDetached()
    {
        PhysicsWorld.Leave(this);
        ReassignColliders();
    }

    internal override void OnLiveChanged(bool live) => UpdateMembership();

    internal void FinishStep(Vector2 travel)
    {
        m_PreviousPosition = m_Position;
        m_Position += travel;
        Owner.Transform.MovePin(m_Position);
    }

    /// <summary>Puts the object between the last two steps; 1 is the newest place.</summary>
    internal void Show(float blend)
    {
        var transform = Owner.Transform;
        if (transform.WasPlaced)
            m_Position = m_PreviousPosition = transform.Position;
        transform.MovePin(blend >= 1f ? m_Position : Vector2.LerpUnclamped(m_PreviousPosition, m_Position, blend));
    }

    private void UpdateMembership()
    {
        bool moves = IsLive && !IsStatic;
        if (moves == m_Moves)
            return;

        m_Moves = moves;
        if (moves)
        {
            Owner.Transform.Pin();
            Mover.ForgetThePast();
            PhysicsStep.Add(this);
        }
        else
        {
            Show(1f);
            Owner.Transform.Unpin();
            PhysicsStep.Remove(this);
        }
    }

    private void ReassignColliders()
    {
        if (!Owner.IsDestroyed)
            Collider.OutdateAll(Owner);
    }
}
