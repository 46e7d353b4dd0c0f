using System.Runtime.InteropServices;

namespace Veyldrift.Engine;

/// <summary>Moves its content along one axis of a viewport, by drag and wheel, with inertia and ends that give way.</summary>
public sealed class ScrollView : UIComponent, IDraggable, IScrollable
{
    private const float SpeedLeftAfterOneSecond = 0.12f;
    private const float RestSpeed = 1f;

    // Units a second; what moves faster cannot be aimed at.
    private const float RollingSpeed = 20f;
    private const float Give = 0.55f;
    private const float SpringSeconds = 0.055f;
    private const float SpringRestDistance = 0.1f;
    private const float SpeedSmoothingSeconds = 0.05f;

    private static readonly List<ScrollView> s_Live = [];

    private UIRect? m_Viewport;
    private UIRect? m_Content;
    private float m_Velocity;
    private int m_DraggingPointer = PointerEvent.NoPointer;
    private float m_PullAtDragStart;
    private Vector2 m_DragStart;
    private float m_OffsetAtLastTick;

    /// <summary>The content moved, with the new <see cref="NormalizedPosition"/>. A move by code raises it inside the call.</summary>
    public event Action<float>? Scrolled;

    /// <summary>All active and enabled lists.</summary>
    public static ReadOnlySpan<ScrollView> All => CollectionsMarshal.AsSpan(s_Live);

    /// <summary>The window on the content; unless set, its own rect.</summary>
    [TemplateValue]
    public UIRect Viewport
    {
        get => m_Viewport.Exists() ? m_Viewport : Rect;
        set => Change(ref m_Viewport, value);
    }

    /// <summary>A child of the viewport.</summary>
    [TemplateValue]
    public UIRect? Content
    {
        get => Read(m_Content).Exists() || IsDestroyed ? m_Content : null;
        set
        {
            m_Content?.Moved -= AnnounceScroll;
            Change(ref m_Content, value);
            m_Content?.Moved += AnnounceScroll;
        }
    }

    [TemplateValue]
    public Axis Axis { get => Read(field); set => Change(ref field, value); } = Axis.Vertical;

    /// <summary>Units per step of the wheel; a notch is two steps.</summary>
    [TemplateValue]
    public float Sensitivity { get => Read(field); set => Change(ref field, value); } = 20f;

    /// <summary>How fast <see cref="Offset"/> grows, in units a second.</summary>
    public float Velocity
    {
        get => Read(m_Velocity);
        set => Change(ref m_Velocity, value);
    }

    /// <summary>How much longer the content is than the view; 0 when it fits.</summary>
    public float Range => Content is { } content ? MathF.Max(0f, content.Size.Along(Axis) - ViewLength) : 0f;

    /// <summary>Units scrolled from the top or left end. It reads outside 0 to <see cref="Range"/> while an end gives way.</summary>
    public float Offset
    {
        get
        {
            if (Content is not { } content)
                return 0f;

            var (place, view) = (content.Transform.LocalPosition, Viewport.Area);
            return Axis == Axis.Vertical ? place.Y + content.Area.YMax - view.YMax : view.XMin - (place.X + content.Area.XMin);
        }
        set
        {
            UILayout.Update();
            MoveTo(Maths.Clamp(value, 0f, Range));
        }
    }

    /// <summary>Vertical: 1 is the top and 0 the bottom. Horizontal: 0 is the left end. Content that fits reads as at its start.</summary>
    public float NormalizedPosition
    {
        get => FlipIfVertical(Range > 0f ? Offset / Range : 0f);
        set
        {
            UILayout.Update();
            Offset = FlipIfVertical(value) * Range;
        }
    }

    private float ViewLength => Viewport.Size.Along(Axis);

    /// <summary>The way in which the content travels as the offset grows.</summary>
    private Vector2 Travel => Axis == Axis.Vertical ? Vector2.Up : Vector2.Left;

    /// <summary>Makes a rect a clipped window that takes the pointer, with a "Content" as long as its layout asks.</summary>
    public static ScrollView Create(UIRect viewport, Axis axis = Axis.Vertical)
    {
        viewport.SceneObject.GetOrAdd<RectClip>();
        if (viewport.Get<IGraphic>() is null)
            viewport.Add<Image>().Color = Color.Clear;

        bool vertical = axis == Axis.Vertical;
        var content = viewport.AddChild("Content");
        content.SetAnchors(vertical ? Vector2.Up : Vector2.Zero, vertical ? Vector2.One : Vector2.Up);
        content.Pivot = vertical ? new Vector2(0.5f, 1f) : new Vector2(0f, 0.5f);
        var fitter = content.Add<ContentFitter>();
        (fitter.FitsWidth, fitter.FitsHeight) = (!vertical, vertical);

        var view = viewport.Add<ScrollView>();
        (view.Axis, view.Content) = (axis, content);
        return view;
    }

    void IScrollable.OnWheel(PointerEvent pointer)
    {
        m_Velocity = 0f;
        Offset -= pointer.Wheel * Sensitivity;
    }

    void IDraggable.OnGrab(PointerEvent pointer)
    {
        if (!pointer.IsPrimary)
            return;

        pointer.CanClick &= MathF.Abs(m_Velocity) < RollingSpeed;
        m_Velocity = 0f;
    }

    void IDraggable.OnDragStart(PointerEvent pointer)
    {
        if (!pointer.IsPrimary || m_DraggingPointer != PointerEvent.NoPointer)
            return;

        m_DraggingPointer = pointer.Id;
        m_OffsetAtLastTick = Offset;
        m_PullAtDragStart = PullFor(Offset);

        // The way that a thumb has rolled before it counts as a drag would be a jump.
        m_DragStart = pointer.IsTouch ? pointer.Position : pointer.PressPosition;
    }

    void IDraggable.OnDrag(PointerEvent pointer)
    {
        if (pointer.Id != m_DraggingPointer || Range <= 0f)
            return;

        var moved = Viewport.FromScreen(pointer.Position) - Viewport.FromScreen(m_DragStart);
        MoveTo(OffsetFor(m_PullAtDragStart + Vector2.Dot(moved, Travel)));
    }

    void IDraggable.OnDragEnd(PointerEvent pointer)
    {
        if (pointer.Id != m_DraggingPointer)
            return;

        m_DraggingPointer = PointerEvent.NoPointer;
        if (Excess(Offset) != 0f)
            m_Velocity = 0f;
    }

    internal static void ResetStatics() => s_Live.Clear();

    internal override void OnLiveChanged(bool live)
    {
        m_DraggingPointer = PointerEvent.NoPointer;
        m_Velocity = 0f;
        if (live)
            s_Live.Add(this);
        else
            s_Live.Remove(this);
    }

    protected override void OnLateTick(float deltaTime)
    {
        float seconds = Clock.RealDeltaTime;
        if (seconds <= 0f)
            return;

        float offset = Offset;
        if (m_DraggingPointer != PointerEvent.NoPointer)
            TrackSpeed(offset, seconds);
        else if (Excess(offset) != 0f)
            SpringBack(offset, seconds);
        else if (m_Velocity != 0f)
            Coast(offset, seconds);
    }

    private void TrackSpeed(float offset, float seconds)
    {
        m_Velocity = Maths.Lerp(m_Velocity, (offset - m_OffsetAtLastTick) / seconds, seconds / SpeedSmoothingSeconds);
        m_OffsetAtLastTick = offset;
    }

    private void SpringBack(float offset, float seconds)
    {
        float end = Maths.Clamp(offset, 0f, Range);
        float next = Maths.SmoothDamp(offset, end, ref m_Velocity, SpringSeconds, seconds);
        if (MathF.Abs(next - end) < SpringRestDistance || Range <= 0f)
            (next, m_Velocity) = (end, 0f);
        MoveTo(next);
    }

    private void Coast(float offset, float seconds)
    {
        m_Velocity *= MathF.Pow(SpeedLeftAfterOneSecond, seconds);
        if (MathF.Abs(m_Velocity) < RestSpeed)
            m_Velocity = 0f;
        MoveTo(offset + m_Velocity * seconds);
    }

    private void MoveTo(float offset) => Content?.AnchoredPosition += Travel * (offset - Offset);

    /// <summary>How far an offset lies beyond an end. A rounding error is no excess, or a list at its end would never rest.</summary>
    private float Excess(float offset)
    {
        float excess = offset - Maths.Clamp(offset, 0f, Range);
        return MathF.Abs(excess) < SpringRestDistance / 10f ? 0f : excess;
    }

    /// <summary>Where a pull leaves the content: beyond an end it follows less and less, and never a whole view.</summary>
    private float OffsetFor(float pull)
    {
        float excess = Excess(pull);
        return pull - excess + MathF.CopySign(ViewLength * (1f - 1f / (Give * MathF.Abs(excess) / ViewLength + 1f)), excess);
    }

    /// <summary>The reverse of <see cref="OffsetFor"/>, for a list that is caught on its way back.</summary>
    private float PullFor(float offset)
    {
        float excess = Excess(offset);
        float shown = MathF.Min(MathF.Abs(excess) / ViewLength, 0.99f);
        return offset - excess + MathF.CopySign(ViewLength / Give * shown / (1f - shown), excess);
    }

    private float FlipIfVertical(float fraction) => Axis == Axis.Vertical ? 1f - fraction : fraction;

    private void AnnounceScroll()
    {
        if (!IsDestroyed)
            Notice.Raise(Scrolled, NormalizedPosition);
    }
}
