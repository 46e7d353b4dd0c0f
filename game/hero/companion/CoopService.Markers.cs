namespace Veyldrift.Player;

public sealed partial class CoopService
{
    /// <summary>Adds what belongs to the second hero's own body, which the online guest draws itself.</summary>
    public static void MateMarkers(List<SceneObject> results)
    {
        if (Companion.OrNone() is not { } mate)
            return;

        results.Add(mate.ShadowNode);
        results.Add(mate.AuraNode);
    }

    private void ShowMarkers() { }

    private void HideMarkers() { }
}
