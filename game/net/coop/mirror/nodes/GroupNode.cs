namespace Veyldrift.Net.Mirror;

/// <summary>Things that the host sorts as one. It stands upright at full size, whatever the host's does.</summary>
internal sealed class GroupNode(SceneObject sceneObject) : MirrorNode(sceneObject)
{
    private readonly SortingGroup m_Sorting = sceneObject.Add<SortingGroup>();

    public List<MirrorNode> Members { get; } = [];

    public override void Show(NodeFlags flags) => Object.Active = (flags & NodeFlags.Visible) != 0;

    public override void Sort(SortingLayer layer, int order)
    {
        m_Sorting.SortingLayer = layer;
        m_Sorting.SortingOrder = order;
    }
}
