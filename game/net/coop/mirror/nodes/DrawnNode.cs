namespace Veyldrift.Net.Mirror;

/// <summary>A node with a renderer, which takes the place in the order, the material and the values that lie over it.</summary>
internal abstract class DrawnNode(SceneObject sceneObject, Renderer renderer) : MirrorNode(sceneObject)
{
    public int MaterialId { get; private set; }

    public override void Show(NodeFlags flags) => renderer.Enabled = (flags & NodeFlags.Visible) != 0;

    public override void Sort(SortingLayer layer, int order)
    {
        renderer.SortingLayer = layer;
        renderer.SortingOrder = order;
    }

    public override void ReadMaterial(NetReader reader)
    {
        MaterialId = (int)reader.VarUInt();
        if (MaterialId != 0)
            Assets.ShowMaterial(this);

        var overrides = Assets.ReadOverrides(reader);
        if (overrides.IsEmpty)
            renderer.RemoveBlock();
        else
            renderer.WriteBlock(overrides);
    }

    /// <summary>None brings back the plain look. Text takes other vertices than all else, so neither can have the other's material.</summary>
    public void Take(Material? material)
    {
        bool isForText = material.Exists() && material.Program == FontLibrary.Main.Material.Program;
        if (isForText == this is TextNode)
            renderer.Material = material;
    }

    public override void Forget()
    {
        base.Forget();
        Assets.StopWaiting(this);
    }
}
