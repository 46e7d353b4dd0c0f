using Veyldrift.Core;
using Veyldrift.UI;

namespace Veyldrift.Gallery;

/// <summary>Names the texts on the screen that are cut off or run out of their place, as a translation may.</summary>
internal static class TextCheck
{
    private const float Slack = 1f;

    public static void Report(UIService ui)
    {
        var texts = new List<CanvasText>();
        ui.SceneObject.GetAllInChildren(texts);
        foreach (var text in texts)
        {
            if (IsCut(text))
                Log.Warning($"[Gallery] Cut off: {PathOf(text.SceneObject)} '{text.Text}'");
            else if (text.Text.Length > 0 && !IsInside(text))
                Log.Warning($"[Gallery] Out of its place: {PathOf(text.SceneObject)} '{text.Text}'");
        }
    }

    private static bool IsCut(CanvasText text)
    {
        var drawn = text.Geometry.Characters;
        int last = text.Text.AsSpan().TrimEnd().Length - 1;
        return last >= 0 && !text.Text.EndsWith('>') && (drawn.IsEmpty || drawn[^1].SourceIndex < last);
    }

    private static bool IsInside(CanvasText text)
    {
        var (drawn, room) = (text.DrawnArea, text.Rect.Area);
        bool isOnScreen = IsInList(text) || text.Rect.ToScreen(drawn.Min).X >= 0f && text.Rect.ToScreen(drawn.Max).X <= Screen.Width;
        return isOnScreen && drawn.XMin >= room.XMin - Slack && drawn.XMax <= room.XMax + Slack;
    }

    /// <summary>A list may scroll its rows off the screen, and the journey leads across it.</summary>
    private static bool IsInList(CanvasText text)
    {
        for (var thing = text.SceneObject; thing.Exists(); thing = thing.Parent)
        {
            if (thing.Get<ScrollView>().Exists() || thing.Get<CoreJourneyScreen>().Exists())
                return true;
        }

        return false;
    }

    private static string PathOf(SceneObject thing) => thing.Parent.Exists() ? $"{PathOf(thing.Parent)}/{thing.Name}" : thing.Name;
}
