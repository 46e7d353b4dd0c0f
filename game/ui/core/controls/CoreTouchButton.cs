namespace Veyldrift.UI;

/// <summary>A button under the thumb. It tells when the finger goes down and when it lifts, so that holding it can keep an action going.</summary>
public sealed class CoreTouchButton : UIComponent, IPressable
{
    private const float UsualPressedScale = 0.86f;
    private const float ScalePerSecond = 1.6f;

    private int? m_PointerId;
    private float m_Scale = 1f;
    private Vector2? m_BaseScale;

    public event Action? Pressed;

    public event Action? Released;

    /// <summary>What gives way under the finger; none stands for the button itself.</summary>
    public UIRect? Visual { get; set; }

    /// <summary>Off, it cannot be pressed; a finger that holds it already still lets go.</summary>
    public bool Interactable { get; set; } = true;

    public float PressedScale { get; set; } = UsualPressedScale;

    public bool Held => m_PointerId is not null;

    void IPressable.OnPointerDown(PointerEvent pointer)
    {
        if (!Interactable || Held)
            return;

        m_PointerId = pointer.Id;
        Shrink(PressedScale);
        Call(Pressed, nameof(Pressed));
    }

    void IPressable.OnPointerUp(PointerEvent pointer)
    {
        if (pointer.Id == m_PointerId)
            Release();
    }

    protected override void OnTick(float deltaTime)
    {
        if (!Held && m_Scale < 1f)
            Shrink(Maths.MoveTowards(m_Scale, 1f, ScalePerSecond * Clock.RealDeltaTime));
    }

    protected override void OnDisabled()
    {
        Release();
        if (m_Scale < 1f)
            Shrink(1f);
    }

    private void Release()
    {
        if (!Held)
            return;

        m_PointerId = null;
        Call(Released, nameof(Released));
    }

    private void Shrink(float scale)
    {
        var visual = Visual.OrNone() ?? Rect;
        m_BaseScale ??= visual.Scale;
        m_Scale = scale;
        visual.Scale = m_BaseScale.Value * scale;
    }

    private void Call(Action? listeners, string name)
    {
        try
        {
            listeners?.Invoke();
        }
        catch (Exception exception)
        {
            CoreRefs.LogOnce(exception, $"{SceneObject.Name}.{name}");
        }
    }
}
