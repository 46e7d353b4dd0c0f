namespace Veyldrift.Engine;

/// <summary>The place of an element on a canvas: a rectangle tied to its parent's by anchors, in canvas units with y up.</summary>
public sealed partial class UIRect : Component
{
    /// <summary>The object layer of everything on a canvas.</summary>
    public const int ObjectLayer = 5;

    private Vector2 m_AnchorMin = Vector2.Half;
    private Vector2 m_AnchorMax = Vector2.Half;
    private Vector2 m_Pivot = Vector2.Half;
    private Vector2 m_Position;
    private Vector2 m_SizeDelta;
    private Rect m_Area;

    // What was last written to the transform. Code may move that directly, and the anchored position then follows.
    private Vector2 m_Placed;

    /// <summary>Its size changed: raised inside the setter, or after the layout that did it.</summary>
    public event Action? Resized;

    /// <summary>The anchored position was written; a scroll view so hears of code that moves its content.</summary>
    internal event Action? Moved;

    /// <summary>A fraction of the parent; (0, 0) is its lower left corner.</summary>
    [TemplateValue]
    public Vector2 AnchorMin
    {
        get => Read(m_AnchorMin);
        set => Reshape(value, m_AnchorMax, m_Pivot, AnchoredPosition, m_SizeDelta);
    }

    [TemplateValue]
    public Vector2 AnchorMax
    {
        get => Read(m_AnchorMax);
        set => Reshape(m_AnchorMin, value, m_Pivot, AnchoredPosition, m_SizeDelta);
    }

    /// <summary>The point, as a fraction of the own size, that is placed and about which the rect turns and scales.</summary>
    [TemplateValue]
    public Vector2 Pivot
    {
        get => Read(m_Pivot);
        set => Reshape(m_AnchorMin, m_AnchorMax, value, AnchoredPosition, m_SizeDelta);
    }

    /// <summary>The way from the anchors to the pivot. Writing it never causes layout.</summary>
    [TemplateValue]
    public Vector2 AnchoredPosition
    {
        get => m_Position + (Transform.LocalPosition - m_Placed);
        set
        {
            if (!CanWrite)
                return;

            var old = AnchoredPosition;
            m_Position = value.IsFinite ? value : old;
            MoveTransform();
            if (m_Position != old)
                Moved?.Invoke();
        }
    }

    /// <summary>How much larger the rect is than the space between its anchors; with both in one point, its size.</summary>
    [TemplateValue]
    public Vector2 SizeDelta
    {
        get => Read(m_SizeDelta);
        set => Reshape(m_AnchorMin, m_AnchorMax, m_Pivot, AnchoredPosition, value);
    }

    /// <summary>From the lower left anchor to the own lower left corner; writing it leaves the opposite corner in place.</summary>
    public Vector2 LowerLeftOffset
    {
        get => AnchoredPosition - m_SizeDelta * m_Pivot;
        set => SetOffsets(value, UpperRightOffset);
    }

    /// <summary>From the upper right anchor to the own upper right corner; writing it leaves the opposite corner in place.</summary>
    public Vector2 UpperRightOffset
    {
        get => AnchoredPosition + m_SizeDelta * (Vector2.One - m_Pivot);
        set => SetOffsets(LowerLeftOffset, value);
    }

    /// <summary>The size before scaling; writing it keeps anchors and pivot point.</summary>
    public Vector2 Size
    {
        get => Area.Size;
        set => SizeDelta = value - AnchorSpan;
    }

    public float Width
    {
        get => Area.Width;
        set => SetLength(Axis.Horizontal, value);
    }

    public float Height
    {
        get => Area.Height;
        set => SetLength(Axis.Vertical, value);
    }

    /// <summary>The rectangle in its own space, whose origin is the pivot.</summary>
    public Rect Area => Read(m_Area);

    /// <summary>0 hides, below 0 mirrors; layout ignores it.</summary>
    public Vector2 Scale
    {
        get => Transform.LocalScale;
        set => Transform.LocalScale = value;
    }

    /// <summary>Degrees, counter-clockwise; layout ignores it.</summary>
    public float Rotation
    {
        get => Transform.LocalRotation;
        set => Transform.LocalRotation = value;
    }

    /// <summary>The own flag of its object.</summary>
    public bool Active
    {
        get => SceneObject.Active;
        set => SceneObject.Active = value;
    }

    /// <summary>The upright box around it on the screen, in pixels.</summary>
    public Rect ScreenRect
    {
        get
        {
            var box = Transform.WorldMatrix.Enclose(AreaBounds);
            return new Rect(box.Min, box.Size);
        }
    }

    private Bounds AreaBounds => new(m_Area.Center, m_Area.Size);

    private Rect ParentArea => m_Parent?.m_Area ?? default;

    private Vector2 AnchorSpan => ParentArea.Size * (m_AnchorMax - m_AnchorMin);

    /// <summary>Puts both anchors on one point of the parent. The pivot is the same point of the rect unless given.</summary>
    public UIRect Place(Vector2 anchor, Vector2 size, Vector2 offset = default, Vector2? pivot = null)
    {
        Reshape(anchor, anchor, pivot ?? anchor, offset, size);
        return this;
    }

    /// <summary>Covers the parent but for an inset on every side.</summary>
    public UIRect Stretch(Padding inset = default) => Stretch(Vector2.Zero, Vector2.One, inset);

    /// <summary>Covers the part of the parent between two anchors but for an inset, with the pivot in the centre.</summary>
    public UIRect Stretch(Vector2 anchorMin, Vector2 anchorMax, Padding inset = default)
    {
        var shift = new Vector2(inset.Left - inset.Right, inset.Bottom - inset.Top) / 2f;
        Reshape(anchorMin, anchorMax, Vector2.Half, shift, Vector2.Zero - inset.Size);
        return this;
    }

    public void SetAnchors(Vector2 min, Vector2 max) => Reshape(min, max, m_Pivot, AnchoredPosition, m_SizeDelta);

    public void SetOffsets(Vector2 lowerLeft, Vector2 upperRight) =>
        Reshape(m_AnchorMin, m_AnchorMax, m_Pivot, lowerLeft + (upperRight - lowerLeft) * m_Pivot, upperRight - lowerLeft);

    public void SetLength(Axis axis, float length) => SizeDelta = m_SizeDelta.With(axis, length - AnchorSpan.Along(axis));

    public Vector2 ToScreen(Vector2 ownPoint) => Transform.ToWorld(ownPoint);

    public Vector2 FromScreen(Vector2 screenPoint) => Transform.ToLocal(screenPoint);

    /// <summary>A point of this rect's space in that of another, through all scales and rotations.</summary>
    public Vector2 PointIn(UIRect other, Vector2 ownPoint = default) => other.FromScreen(ToScreen(ownPoint));

    /// <summary>The upright box around this rect in the space of another.</summary>
    public Bounds BoundsIn(UIRect other) => (other.Transform.WorldMatrix.Inverse * Transform.WorldMatrix).Enclose(AreaBounds);

    public bool Contains(Vector2 screenPoint)
    {
        ref readonly var placement = ref Transform.WorldMatrix;
        float determinant = placement.Determinant;
        var offset = screenPoint - placement.Origin;
        var own = new Vector2(Vector2.Cross(offset, placement.AxisY), Vector2.Cross(placement.AxisX, offset)) / determinant;
        return determinant != 0f && m_Area.Contains(own);
    }

    /// <summary>Takes the place that a layout group gives it, measured from the parent's left or upper edge.</summary>
    internal void TakeSlot(Axis axis, float start, float length)
    {
        float position = axis == Axis.Horizontal ? start + length * m_Pivot.X : -start - length * (1f - m_Pivot.Y);
        Reshape(Vector2.Up, Vector2.Up, m_Pivot, AnchoredPosition.With(axis, position), m_SizeDelta.With(axis, length));
    }

    /// <summary>Works out size and place anew, after something outside the rect has changed.</summary>
    internal void Refit()
    {
        m_Position = AnchoredPosition;
        Fit();
        UILayout.RaiseNotices();
    }

    internal void RaiseResized() => Notice.Raise(Resized);

    private void Reshape(Vector2 anchorMin, Vector2 anchorMax, Vector2 pivot, Vector2 position, Vector2 sizeDelta)
    {
        if (!CanWrite || !(anchorMin + anchorMax + pivot + position + sizeDelta).IsFinite)
            return;

        if (anchorMin == m_AnchorMin && anchorMax == m_AnchorMax && pivot == m_Pivot && sizeDelta == m_SizeDelta)
        {
            AnchoredPosition = position;
            return;
        }

        (m_AnchorMin, m_AnchorMax, m_Pivot, m_Position, m_SizeDelta) = (anchorMin, anchorMax, pivot, position, sizeDelta);
        InvalidateLayout();
        Fit();
        UILayout.RaiseNotices();
    }

    private void Fit()
    {
        var old = m_Area;
        var size = IsRootCanvas ? OwnCanvas!.Size : AnchorSpan + m_SizeDelta;
        m_Area = new Rect(Vector2.Zero - size * m_Pivot, size);
        MoveTransform();
        if (m_Area == old)
            return;

        if (size != old.Size)
        {
            InvalidateLayout();
            if (Resized is not null)
                UILayout.NoteResized(this);
        }

        foreach (var child in Owner.Children)
        {
            if (child.Get<UIRect>() is { } rect)
            {
                rect.m_Position = rect.AnchoredPosition;
                rect.Fit();
            }
        }
    }

    private void MoveTransform()
    {
        var transform = Owner.Transform;
        var outer = ParentArea;
        if (IsRootCanvas)
            transform.Position = m_Area.Size * m_Pivot * OwnCanvas!.Scale;
        else
            transform.LocalPosition = outer.Min + outer.Size * (m_AnchorMin + (m_AnchorMax - m_AnchorMin) * m_Pivot) + m_Position;
        m_Placed = transform.LocalPosition;
    }
}
