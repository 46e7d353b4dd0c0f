namespace Veyldrift.Engine;

/// <summary>A node of the scene: a name, a place, children and the components that make it something.</summary>
public sealed partial class SceneObject : EngineObject
{
    public const int LayerCount = 32;

    /// <summary>Where it stands among its siblings; only <see cref="ChildList"/> writes it.</summary>
    internal (ChildList? List, int Index) Slot;

    private readonly Transform m_Transform;
    private string m_Name;
    private SceneObject? m_Parent;
    private ChildList? m_Children;
    private bool m_Active = true;
    private int m_Layer;

    /// <summary>Makes an active object at its parent's origin.</summary>
    public SceneObject(string name, SceneObject? parent = null)
    {
        if (!Host.IsLiving)
            throw new InvalidOperationException($"'{name}' is made before or after the host, and so belongs to no scene.");

        m_Name = name;
        m_Transform = new Transform(this);
        m_Parent = parent;
        InScene = parent?.InScene ?? true;
        JoinSiblings();
        if (parent is { IsDestroyed: true })
            Destroy();
    }

    /// <summary>Makes an active object at a world point.</summary>
    public SceneObject(string name, SceneObject? parent, Vector2 position) : this(name, parent) => m_Transform.Position = position;

    public string Name
    {
        get => Read(m_Name);
        set => m_Name = CanWrite ? value : m_Name;
    }

    public Transform Transform => Read(m_Transform);

    public SceneObject? Parent => Read(m_Parent);

    /// <summary>The children as they stand now; copy them first if the loop may move or destroy one.</summary>
    public ReadOnlySpan<SceneObject> Children => Read(m_Children) is { } children ? children.Items : [];

    /// <summary>0 to 31; serves physics, camera masks and the co-op audience alike.</summary>
    public int Layer
    {
        get => Read(m_Layer);
        set
        {
            ArgumentOutOfRangeException.ThrowIfGreaterThanOrEqual((uint)value, (uint)LayerCount, nameof(value));
            if (CanWrite)
                m_Layer = value;
        }
    }

    /// <summary>The object's own flag.</summary>
    public bool Active
    {
        get => Read(m_Active);
        set
        {
            if (!CanWrite || m_Active == value)
                return;

            m_Active = value;
            UpdateActivation();
        }
    }

    /// <summary>The own flag and those of all parents.</summary>
    public bool IsActiveInScene => Read(InScene);

    /// <summary>The place among the siblings; a value beyond the end means last.</summary>
    public int SiblingIndex
    {
        get => Read(Siblings).IndexOf(this);
        set
        {
            if (!CanWrite)
                return;

            LeaveSiblings();
            Siblings.Insert(value, this);
            TellRearranged();
        }
    }

    /// <summary>The unguarded <see cref="IsActiveInScene"/>.</summary>
    internal bool InScene { get; private set; }

    private ChildList Siblings => m_Parent is null ? Scene.RootList : m_Parent.m_Children ??= new();

    public void MoveToFirst() => SiblingIndex = 0;

    public void MoveToLast() => SiblingIndex = int.MaxValue;

    /// <summary>Becomes the last child of the parent, keeping its local placement or, on request, its place in the world.</summary>
    public void SetParent(SceneObject? parent, bool keepWorldPlacement = false)
    {
        if (!CanWrite || parent == m_Parent)
            return;
        if (parent is not null && parent.IsAtOrBelow(this))
            throw new ArgumentException($"{this} cannot become its own descendant.", nameof(parent));

        var world = keepWorldPlacement ? m_Transform.Capture() : default;
        LeaveSiblings();
        m_Parent = parent;
        JoinSiblings();
        m_Transform.Invalidate();
        if (keepWorldPlacement)
            m_Transform.Restore(world);

        if (parent is { IsDestroyed: true })
        {
            Destroy();
            return;
        }

        TellRearranged();
        UpdateActivation();
        foreach (var component in Components)
            component.CallParentChanged();
    }

    /// <summary>
    /// Uses this object as a template: copies its tree, components and their template values to a world position and rotation.
    /// References into the tree lead into the copy. Created hooks run last, if the copy comes up active.
    /// </summary>
    public SceneObject Copy(SceneObject? parent, Vector2 position, float rotation = 0f)
    {
        var copy = TemplateCopier.Copy(this);
        copy.SetParent(parent);
        copy.Transform.Position = position;
        copy.Transform.Rotation = rotation;
        copy.Active = m_Active;
        return copy;
    }

    /// <summary>The first direct child of exactly this name.</summary>
    public SceneObject? FindChild(string name)
    {
        foreach (var child in Children)
        {
            if (child.m_Name == name)
                return child;
        }

        return null;
    }

    public bool IsAtOrBelow(SceneObject ancestor) => this == ancestor || (m_Parent?.IsAtOrBelow(ancestor) ?? false);

    public void DestroyChildren()
    {
        foreach (var child in Children.ToArray())
            child.Destroy();
    }

    public override string ToString() => $"'{m_Name}'";

    internal override void Withdraw()
    {
        LeaveSiblings();
        WithdrawSubtree();
    }

    /// <summary>Whoever still remembers it must not keep alive all that once stood around it.</summary>
    internal override void MarkGone()
    {
        base.MarkGone();
        Slot = default;
        m_Parent = null;
        m_Children = null;
        m_Components = ArraySegment<Component>.Empty;
    }

    private void WithdrawSubtree()
    {
        MarkDestroyed();
        InScene = false;
        foreach (var component in Components)
            component.Destroy();
        foreach (var child in Children)
        {
            if (!child.IsDestroyed)
                child.WithdrawSubtree();
        }
    }

    private void TellRearranged()
    {
        foreach (var component in Components)
            component.OnRearranged();
    }

    private void JoinSiblings() => Siblings.Add(this);

    private void LeaveSiblings() => Slot.List!.Remove(this);

    /// <summary>The whole subtree changes its state before the first hook runs, because a hook may change the tree again.</summary>
    private void UpdateActivation()
    {
        var changed = Scene.Scratch;
        int first = changed.Count;
        SpreadActivation(changed);
        int end = changed.Count;
        for (int i = first; i < end; i++)
            changed[i].CallLifeHooks();
        changed.RemoveRange(first, end - first);
    }

    private void SpreadActivation(List<Component> changed)
    {
        if (InScene == (m_Active && (m_Parent?.InScene ?? true)))
            return;

        InScene = !InScene;
        foreach (var component in Components)
        {
            component.UpdatePresence();
            changed.Add(component);
        }

        foreach (var child in Children)
            child.SpreadActivation(changed);
    }
}
