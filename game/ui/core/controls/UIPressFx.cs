namespace Veyldrift.UI;

/// <summary>Lets a control grow a little under the mouse and give way under a press, on top of any scale it has.</summary>
public sealed class UIPressFx : Component, IPressable, IHoverable
{
    public const float HoverScale = 1.05f;

    private const float PressScale = 0.92f;

    private const float ScalePerSecond = 2.2f;

    // A wider control changes by as many units as one of this width, or it would leave the box around it.
    private const float WidestInFull = 100f;

    // A control that is just popping in is not taken for one that is meant to be tiny.
    private const float SmallestBase = 0.05f;

    private Vector2 m_Base = Vector2.One;
    private Vector2? m_Written;
    private float m_Current = 1f;
    private float m_Target = 1f;
    private bool m_IsHovered;

    /// <summary>One more factor, for a punch on the same control.</summary>
    internal float Swell
    {
        get;
        set
        {
            field = value;
            Show(m_Current);
        }
    } = 1f;

    void IPressable.OnPointerDown(PointerEvent pointer)
    {
        if (pointer.IsPrimary)
            m_Target = PressScale;
    }

    void IPressable.OnPointerUp(PointerEvent pointer)
    {
        if (pointer.IsPrimary)
            m_Target = m_IsHovered ? HoverScale : 1f;
    }

    void IHoverable.OnPointerEnter(PointerEvent pointer)
    {
        var control = SceneObject.Get<Selectable>();
        if (!GamePlatform.IsDesktop || (control.Exists() && !control.Interactable))
            return;

        bool isHeld = pointer.PressTarget.Exists() && pointer.PressTarget.SceneObject == SceneObject;
        m_IsHovered = true;
        m_Target = isHeld ? PressScale : HoverScale;
    }

    void IHoverable.OnPointerExit(PointerEvent pointer)
    {
        m_IsHovered = false;
        m_Target = 1f;
    }

    protected override void OnCreated() => FollowBase();

    protected override void OnTick(float deltaTime)
    {
        if (m_Current != m_Target)
            Show(Maths.MoveTowards(m_Current, m_Target, ScalePerSecond * Clock.RealDeltaTime));
    }

    // A control that is hidden under the pointer hears neither the up nor the exit.
    protected override void OnDisabled()
    {
        m_IsHovered = false;
        m_Target = 1f;
        if (m_Current != 1f)
            Show(1f);
    }

    private void Show(float factor)
    {
        FollowBase();
        m_Current = factor;
        var rect = SceneObject.Get<UIRect>();
        float share = rect.Exists() ? WidestInFull / MathF.Max(WidestInFull, rect.Width) : 1f;
        m_Written = Transform.LocalScale = m_Base * (1f + (factor - 1f) * share) * Swell;
    }

    private void FollowBase()
    {
        var scale = Transform.LocalScale;
        if (scale != m_Written && Vector2.Abs(scale) is { X: > SmallestBase, Y: > SmallestBase })
            m_Base = scale;
    }
}
