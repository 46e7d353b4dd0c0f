namespace Veyldrift.Engine;

/// <summary>Finds the pointer targets at a screen point, in reverse draw order.</summary>
internal readonly struct HitTest(Vector2 point, List<UIRect>? all = null)
{
    /// <summary>Without a list it ends at the top-most hit and returns that; with one it goes on and appends every hit.</summary>
    public UIRect? Run()
    {
        if (!new Rect(0f, 0f, Screen.Width, Screen.Height).Contains(point))
            return null;

        var canvases = Canvas.All;
        for (int i = canvases.Length - 1; i >= 0; i--)
        {
            if (canvases[i].IsRoot && Search(canvases[i].Rect, isCaught: false) is { } hit)
                return hit;
        }

        return null;
    }

    private UIRect? Search(UIRect rect, bool isCaught)
    {
        if (rect.OwnCanvas is { IsLive: false } || rect.Fade is { BlocksHits: false } || (rect.Clips && !rect.ScreenRect.Contains(point)))
            return null;

        isCaught = rect.OwnCanvas?.CatchesPointer ?? isCaught;
        var children = rect.ActiveChildren;
        for (int i = children.Length - 1; i >= 0; i--)
        {
            if (Search(children[i], isCaught) is { } hit)
                return hit;
        }

        if (!isCaught || rect.Graphic is not { IsPointerTarget: true } || !rect.Contains(point))
            return null;

        all?.Add(rect);
        return all is null ? rect : null;
    }
}
