using System.Numerics;

namespace Veyldrift.Net.Mirror;

/// <summary>
/// The host's half of the scene mirror: finds all that the host draws, and tells the guest thirty times a second what has changed.
/// It knows no rules of the game.
/// </summary>
public sealed partial class MirrorCapture(byte reliableMessage, byte stateMessage) : IDisposable
{
    private const int TickRate = 30;
    private const double LongestStall = 0.25;
    private const double MaterialCheckEvery = 0.5;

    // A node that has changed is told completely this often, until no gap on the line can have swallowed the change: by then
    // the transport would have given the guest up.
    private const int RefreshSeconds = 2;
    private const uint SettledTicks = 10 * TickRate;

    private const int FieldsPerKind = 8;

    // Meshes that change all the time are told so seldom that each costs no more than this.
    private const uint MeshBytesPerTick = 400;

    private readonly Dictionary<Component, Node> m_ByKey = new(1024);
    private readonly List<Node> m_Nodes = new(1024);
    private uint m_Tick;
    private double m_TickClock;
    private double m_NextMaterialCheck;
    private bool m_ChecksMaterials;
    private int m_RefreshCursor;

    /// <summary>The time that all of the session's messages carry; see <see cref="MirrorHeader"/>.</summary>
    public static uint Stamp => MirrorHeader.StampOf(Clock.PreciseRealTime);

    /// <summary>What the guest may see of the world; without a width, all of it.</summary>
    public Rect Interest { get; set; }

    /// <summary>Neither this object nor what lies below it is shown to the guest.</summary>
    public SceneObject? Exclude { get; set; }

    /// <summary>The hero that the guest plays, as it stands on the host.</summary>
    public SceneObject? GuestHero { get; set; }

    /// <summary>On how many ticks a group of fields has changed, at kind times 8 plus the group's bit: tells what the traffic is made of.</summary>
    public int[] ChangeCounts { get; } = new int[64];

    /// <summary>To be called once a frame, after everything has moved.</summary>
    /// <param name="now">Real time in seconds.</param>
    public void Update(double now, IMirrorSink sink)
    {
        m_Sink = sink;
        HearTiles();
        Discover(now);
        if (now < m_TickClock)
            return;

        if (now - m_TickClock > LongestStall)
            m_TickClock = now;
        m_TickClock += 1d / TickRate;
        m_ChecksMaterials = now >= m_NextMaterialCheck;
        if (m_ChecksMaterials)
        {
            m_NextMaterialCheck = now + MaterialCheckEvery;
            ForgetDestroyedMaterials();
        }

        Tick();
    }

    /// <summary>Begins anew: the guest clears its scene and is told all of it again.</summary>
    public void Reset(IMirrorSink sink)
    {
        m_ByKey.Clear();
        m_Nodes.Clear();
        m_ChangedLayers.Clear();
        m_NextScan = 0;

        m_Sink = sink;
        Begin(m_Reliable, reliableMessage);
        m_Reliable.Byte((byte)MirrorOperation.ClearAll);
        SendReliable();
    }

    public void Dispose()
    {
        if (m_HearsTiles)
            TileLayer.Changed -= OnTilesChanged;
        m_HearsTiles = false;
    }

    private void Tick()
    {
        m_Tick++;
        Begin(m_Reliable, reliableMessage);
        Begin(m_State, stateMessage);

        SpawnFigures();
        int count = m_Nodes.Count, kept = 0;
        int from = m_RefreshCursor, share = Math.Max(1, (count + RefreshSeconds * TickRate - 1) / (RefreshSeconds * TickRate));
        m_RefreshCursor = count == 0 ? 0 : (from + share) % count;
        for (int i = 0; i < count; i++)
        {
            var node = m_Nodes[i];
            if (node.IsDead || node.Key.IsDestroyed)
            {
                Drop(node);
                continue;
            }

            m_Nodes[kept++] = node;
            bool isRefreshed = i >= from ? i - from < share : i + count - from < share;
            Tick(node, isRefreshed);
        }

        m_Nodes.RemoveRange(kept, count - kept);
        WriteTileChanges();
        SendReliable();
        SendState();
    }

    /// <summary>
    /// Heroes and foes, whose parts are drawn as a group, come before the floor on which they stand: that takes a narrow line seconds.
    /// </summary>
    private void SpawnFigures()
    {
        foreach (var node in m_Nodes)
        {
            if (node is { Parent: not null, IsSpawned: false, IsDead: false } && !node.Key.IsDestroyed &&
                IsInInterest(node) && !IsFull && IsVisible(node))
            {
                Spawn(node);
            }
        }
    }

    private void Tick(Node node, bool isRefreshed)
    {
        if (node.Kind == NodeKind.Light && node.Key.SceneObject.Parent != node.LastParent)
            node.FindOwners();

        bool isNear = IsInInterest(node);
        if (!node.IsSpawned)
        {
            // A whole new scene comes over several ticks, so that the host does not stall.
            if (isNear && !IsFull && IsVisible(node))
                Spawn(node);
            return;
        }

        if (!isNear && !IsLeftBehind(node))
        {
            Tell(node, NodeFields.None);
            node.WasInInterest = false;
            return;
        }

        if (node.Kind == NodeKind.Mesh && m_Tick >= node.MayReshapeAt && ShapeOf(node) != node.ShapeHash && IsVisible(node))
        {
            Spawn(node);
            return;
        }

        var changed = Diff(node);
        Count(node.Kind, changed);
        if (changed != NodeFields.None)
            node.SettledAt = m_Tick + SettledTicks;
        if (!node.WasInInterest)
            changed = NodeFields.All;
        node.WasInInterest = true;

        Tell(node, changed, isAll: isRefreshed && m_Tick < node.SettledAt);
    }

    /// <summary>Everything is told on the tick of the change and on three more, in case a packet is lost.</summary>
    private void Tell(Node node, NodeFields changed, bool isAll = false)
    {
        var (first, second, third) = node.Recent;
        node.Recent = (changed, first, second);
        var told = isAll ? NodeFields.All : changed | first | second | third;
        if (told != NodeFields.None)
            WriteState(node, told);
    }

    private void Drop(Node node)
    {
        if (node.IsSpawned)
            Open(MirrorOperation.Despawn).VarUInt((uint)node.Id);
        if (m_ByKey.TryGetValue(node.Key, out var present) && present == node)
            m_ByKey.Remove(node.Key);
    }

    /// <summary>A node goes on standing on the guest when it leaves the view or becomes invisible; that is only a flag.</summary>
    private void Spawn(Node node)
    {
        if (node.Parent is { IsSpawned: false } group)
            Spawn(group);
        if (node.Key is TileLayer layer)
            GatherCells(node, layer);
        else if (node.Kind == NodeKind.Mesh)
            node.Gain = node.Key is LineRenderer line ? GainFor([line.StartColor, line.EndColor]) : GainFor(((MeshRenderer)node.Key).Mesh!.Colors);

        Diff(node);
        node.IsSpawned = node.WasInInterest = true;

        // First aside, because writing them may define sprites and textures, which have to come before.
        m_Static.Reset();
        WriteStatic(m_Static, node);
        WriteFields(m_Static, node, NodeFields.All);

        var spawn = Open(MirrorOperation.Spawn);
        spawn.VarUInt((uint)node.Id);
        spawn.Byte((byte)node.Kind);
        spawn.VarUInt((uint)(node.Parent?.Id ?? 0));
        spawn.Raw(m_Static.Written);

        if (node.Kind == NodeKind.Mesh)
        {
            node.ShapeHash = ShapeOf(node);
            node.MayReshapeAt = m_Tick + (uint)m_Static.Length / MeshBytesPerTick;
            node.Recent = default;
        }
    }

    private void Count(NodeKind kind, NodeFields changed)
    {
        for (uint left = (uint)changed; left != 0; left &= left - 1)
            ChangeCounts[FieldsPerKind * (int)kind + BitOperations.TrailingZeroCount(left)]++;
    }
}
