/*
 * Plays the reliable messages: each is a header and then operations up to its end, which fill the
 * received assets, spawn and despawn nodes, or change tiles. Operations carry no length, so after
 * an unknown one the next cannot be found, and the rest of the message is given up. Nodes live in
 * m_Nodes under the host's id, and a group also lists its members. Despawn and ClearNodes have to
 * keep these and the lists of moving and pinned nodes in step.
 */
namespace Veyldrift.Net.Mirror;

// The operations by which nodes and assets come and go. What a message says before it goes wrong has happened.
public sealed partial class MirrorView
{
    private const int MostNodes = 100_000;
    private const int DeepestGroup = 32;

    /// <summary>
    /// Set back to zero each frame before messages play. It also counts nodes that are gone again,
    /// which the size of m_Nodes would not show.
    /// </summary>
    private int m_MadeInFrame;

    /// <summary>Plays a reliable message at once, with its first byte.</summary>
    public void ApplyReliableNow(byte[] data, int offset, int length)
    {
        try
        {
            m_In.Reset(data, offset, length);
            MirrorHeader.Read(m_In);
            while (!m_In.AtEnd)
                Apply((MirrorOperation)m_In.Byte());
        }
        catch (NetReadException exception)
        {
            Report($"Bad reliable batch: {exception.Message}");
        }
    }

    private void Apply(MirrorOperation operation)
    {
        switch (operation)
        {
            case MirrorOperation.Texture:
                m_Assets.ReadTexture(m_In);
                break;
            case MirrorOperation.Sprite:
                m_Assets.ReadSprite(m_In);
                break;
            case MirrorOperation.Material:
                m_Assets.ReadMaterial(m_In);
                break;
            case MirrorOperation.Spawn:
                ReadSpawn();
                break;
            case MirrorOperation.Despawn:
                Despawn((int)m_In.VarUInt());
                break;
            case MirrorOperation.TileChanges:
                // An unknown id, or a node of another kind, gives null here.
                TilemapNode.ReadCells(m_In, m_Nodes.GetValueOrDefault((int)m_In.VarUInt()) as TilemapNode, m_Assets);
                break;
            case MirrorOperation.ClearAll:
                ClearNodes();
                break;
            default:
                throw new NetReadException();
        }
    }

    private void ReadSpawn()
    {
        int id = (int)m_In.VarUInt();
        var kind = (NodeKind)m_In.Byte();
        int groupId = (int)m_In.VarUInt();
        // An id that is used again replaces its old node, as Add would throw on a duplicate. This
        // comes before the group is looked up, so that a node just removed cannot become the
        // parent.
        Despawn(id);

        // Nothing else can be a parent: only groups stand so that what lies in them can be placed in the world.
        var group = m_Nodes.GetValueOrDefault(groupId) as GroupNode;
        // Without a group the comparison is false and the node is allowed. A group of depth 31 may
        // still take members, one of depth 32 may not.
        bool isPossible = kind is >= NodeKind.Group and <= NodeKind.Mesh && !(group?.Depth >= DeepestGroup);
        if (!isPossible || m_Nodes.Count >= MostNodes || ++m_MadeInFrame > MostNodes)
            throw new NetReadException();

        var node = MirrorNode.Create(kind, id, group, SceneObject, m_Assets, SkipGlobalLight);
        // The node is listed before the rest is read, so that Despawn and ClearNodes still find it
        // if the message breaks off there.
        m_Nodes.Add(id, node);
        node.ReadStart(m_In);
        ReadState(m_In, node, isSpawn: true);
    }

    private void Despawn(int id)
    {
        if (!m_Nodes.TryGetValue(id, out var node))
            return;

        // Only the topmost node leaves its group's list. Forget walks through such lists and must
        // not change them on the way.
        node.Group?.Members.Remove(node);
        Forget(node);
        node.Object.Destroy();
    }

    private void Forget(MirrorNode node)
    {
        node.Forget();
        m_Nodes.Remove(node.Id);
        m_AtGuest.Remove(node);
        if (node is not GroupNode group)
            return;

        foreach (var member in group.Members)
            Forget(member);
    }

    private void ClearNodes()
    {
        // Members are in m_Nodes themselves, so no walk through the groups is needed. Received
        // assets stay.
        foreach (var node in m_Nodes.Values)
        {
            node.Forget();
            node.Object.Destroy();
        }

        m_Nodes.Clear();
        m_AtGuest.Clear();
        m_Gliding.Clear();
    }
}
