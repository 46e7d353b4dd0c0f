namespace Veyldrift.Net.Mirror;

/// <summary>One thing that the host draws, as the guest has rebuilt it. Its values are read in the order in which they travel.</summary>
internal abstract class MirrorNode(SceneObject sceneObject)
{
    // Positions travel in steps of this, so that two that move together seem to tremble against each other by as much.
    private const float PositionStep = 1f / 64f;

    /// <summary>As many square units as the guest sees at once.</summary>
    public const float ScreenArea = 1000f;

    private long m_Bytes;
    private float m_Painted;

    // The host's last word, while Position may still be on its way there.
    private Vector2 m_Told;
    private Vector2 m_ToldInGroup;

    public int Id { get; private set; }

    /// <summary>The sorting group around it.</summary>
    public GroupNode? Group { get; private set; }

    /// <summary>How many groups are around it.</summary>
    public int Depth => Group is null ? 0 : Group.Depth + 1;

    public SceneObject Object { get; } = sceneObject;

    /// <summary>The host's position that is being shown; none before the first.</summary>
    public Vector2? Position { get; set; }

    public float Rotation { get; set; }

    /// <summary>The host's time of the state that made it visible; infinite while it is hidden.</summary>
    public double ShownSince { get; set; } = double.PositiveInfinity;

    /// <summary>Its positions are offsets from the guest's own hero.</summary>
    public bool IsAtGuest { get; set; }

    public bool IsGliding { get; set; }

    /// <summary>The view has it among the gliding ones, where it stays until their next step.</summary>
    public bool IsListed { get; set; }

    public MirrorGlide Glide { get; set; }

    protected ReceivedAssets Assets { get; private set; } = null!;

    /// <summary>The square units that have to be painted for it when it is in view.</summary>
    protected virtual float Paint => 0f;

    public static MirrorNode Create(NodeKind kind, int id, GroupNode? group, SceneObject root, ReceivedAssets assets, bool skipGlobalLight)
    {
        var holder = new SceneObject($"{kind} {id}", group is null ? root : group.Object);
        MirrorNode node = kind switch
        {
            NodeKind.Group => new GroupNode(holder),
            NodeKind.Sprite => new SpriteNode(holder),
            NodeKind.Light => new LightNode(holder) { SkipsGlobal = skipGlobalLight },
            NodeKind.Text => new TextNode(holder),
            NodeKind.Tilemap => new TilemapNode(holder),
            _ => new MeshNode(holder),
        };
        node.Id = id;
        node.Group = group;
        node.Assets = assets;
        group?.Members.Add(node);
        return node;
    }

    /// <summary>Takes a position from the host. One that has hardly moved within its group is held still there.</summary>
    public Vector2 Steady(Vector2 told)
    {
        if (Group is not null)
        {
            var inGroup = told - Group.m_Told;
            var change = Vector2.Abs(inGroup - m_ToldInGroup);
            if (MathF.Max(change.X, change.Y) > PositionStep)
                m_ToldInGroup = inGroup;
            told = Group.m_Told + m_ToldInGroup;
        }

        return m_Told = told;
    }

    /// <summary>What a node is told only once, when it is made.</summary>
    public virtual void ReadStart(NetReader reader) { }

    public virtual void ReadContent(NetReader reader) => reader.VarUInt();

    public virtual void ReadColor(NetReader reader) => reader.Color32();

    public abstract void Show(NodeFlags flags);

    public abstract void Sort(SortingLayer layer, int order);

    public virtual void ReadMaterial(NetReader reader)
    {
        reader.VarUInt();
        Assets.ReadOverrides(reader);
    }

    public virtual void ReadShape(NetReader reader) => reader.Byte();

    /// <summary>The view forgets it; its object goes on its own.</summary>
    public virtual void Forget()
    {
        IsGliding = false;
        Charge(0);
        Assets.Paint.GiveBack(m_Painted);
        m_Painted = 0f;
    }

    /// <summary>
    /// To be called when it may have grown. A thousand things as large as the screen would take minutes to draw, so what is too much is
    /// left out of the picture.
    /// </summary>
    public void FitIn()
    {
        float paint = Paint;
        if (paint == m_Painted)
            return;

        Assets.Paint.GiveBack(m_Painted);
        Object.Active = Assets.Paint.TryTake(paint);
        m_Painted = Object.Active ? paint : 0f;
    }

    /// <summary>So much of an area can be seen at once, also of one that is no number.</summary>
    protected static float OnScreen(float area) => area < ScreenArea ? area : ScreenArea;

    protected static float OnScreen(Vector2 size) => OnScreen(MathF.Abs(size.X * size.Y));

    /// <summary>To be called before it takes as much memory.</summary>
    protected void Charge(long bytes)
    {
        Assets.Budget.Take(bytes - m_Bytes);
        m_Bytes = bytes;
    }
}
