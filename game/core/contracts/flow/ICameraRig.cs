namespace Veyldrift.Contracts;

public interface ICameraRig
{
    Camera Camera { get; }

    bool IsFocusing { get; }

    void Follow(Transform? target, bool snap);

    /// <summary>Keeps the view inside the rectangle; none frees it.</summary>
    void SetBounds(Rect? worldBounds);

    /// <summary>Looks at a point for a while, then returns to the target.</summary>
    void Focus(Vector2 point, float seconds, float zoom = 1f);

    /// <summary>A <see cref="Focus"/> one whole pixel step closer.</summary>
    void FocusStepIn(Vector2 point, float seconds);

    /// <summary>The view stays one step closer while any owner holds it so.</summary>
    void SetZoomIn(object owner, bool on);

    /// <summary>Eases to the resting zoom of the room or area.</summary>
    void SetPlaceZoom(float zoom, float seconds);

    /// <summary>Moves the view for this frame only.</summary>
    void AddShakeOffset(Vector2 offset);

    Vector2 ScreenToWorld(Vector2 screen);
}
