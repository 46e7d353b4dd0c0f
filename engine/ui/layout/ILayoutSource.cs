namespace Veyldrift.Engine;

/// <summary>Content that has a size of its own to ask for. It calls <see cref="UIRect.InvalidateLayout"/> when that changes.</summary>
internal interface ILayoutSource
{
    /// <summary>A height is asked for only when the rect has its width. One layout may ask several times.</summary>
    LayoutRequest Measure(Axis axis);
}
