namespace Veyldrift.Gfx;

public static class WorldLayering
{
    /// <summary>Lifts a label or bar above every sprite of the world, out of the sorting group of whoever carries it.</summary>
    public static void LiftToWorldUI(SceneObject? sceneObject, int order)
    {
        if (!sceneObject.Exists())
            return;

        var group = sceneObject.GetOrAdd<SortingGroup>();
        (group.SortingLayer, group.SortingOrder, group.SortsAtRoot) = (DrawLayers.WorldUI, order, true);

        var renderer = sceneObject.Get<Renderer>();
        if (renderer.Exists())
            (renderer.SortingLayer, renderer.SortingOrder) = (DrawLayers.WorldUI, order);
    }
}
