using System.Runtime.InteropServices;

namespace Veyldrift.Engine;

/// <summary>The base of all controls: it knows whether it is hovered, held or disabled, and tints a graphic to show it.</summary>
public class Selectable : UIComponent, IHoverable, IPressable
{
    private static readonly List<Selectable> s_Live = [];

    [TemplateValue] private bool m_Interactable = true;
    private IGraphic? m_Target;
    private StateTints? m_Tints = StateTints.Default;
    private int m_HoveringPointers;
    private int m_HoldingPointer = PointerEvent.NoPointer;

    // None until the first tint is given, which does not fade.
    private Color? m_FadeGoal;
    private Color m_FadeStart;
    private float m_FadeProgress;

    /// <summary>All active and enabled controls; copy them first if the loop may switch one on or off.</summary>
    public static ReadOnlySpan<Selectable> All => CollectionsMarshal.AsSpan(s_Live);

    /// <summary>Reads true only if all fade groups above allow it too.</summary>
    public bool Interactable
    {
        get => Read(m_Interactable) && GroupsAllow();
        set => Change(ref m_Interactable, value);
    }

    /// <summary>What is tinted; unless set, the graphic of its own object.</summary>
    [TemplateValue]
    public IGraphic? TargetGraphic
    {
        get => m_Target.Exists() ? m_Target : SceneObject.Get<IGraphic>();
        set
        {
            ClearTint();
            Change(ref m_Target, value);
        }
    }

    /// <summary>With none, the control does not show its state.</summary>
    [TemplateValue]
    public StateTints? Tints
    {
        get => Read(m_Tints);
        set
        {
            ClearTint();
            Change(ref m_Tints, value);
        }
    }

    [TemplateValue]
    public Navigation Navigation { get => Read(field); set => Change(ref field, value); }

    public bool IsSelected => EventSystem.Current?.Selected == this;

    public ControlState State =>
        !Interactable ? ControlState.Disabled
        : m_HoldingPointer != PointerEvent.NoPointer ? ControlState.Pressed
        : m_HoveringPointers > 0 ? ControlState.Highlighted
        : IsSelected ? ControlState.Selected
        : ControlState.Normal;

    public void Select() => EventSystem.Current?.Selected = this;

    void IHoverable.OnPointerEnter(PointerEvent pointer) => m_HoveringPointers++;

    void IHoverable.OnPointerExit(PointerEvent pointer) => m_HoveringPointers = Math.Max(0, m_HoveringPointers - 1);

    void IPressable.OnPointerDown(PointerEvent pointer)
    {
        if (!pointer.IsPrimary)
            return;

        // A press on a button that is out is no click, even if the button comes back before it ends.
        if (!Interactable)
        {
            pointer.CanClick &= this is not IClickable;
            return;
        }

        if (m_HoldingPointer != PointerEvent.NoPointer && m_HoldingPointer != pointer.Id)
        {
            pointer.CanClick = false;
            return;
        }

        m_HoldingPointer = pointer.Id;
        Select();
        if (IsLive)
            OnPressed(pointer);
    }

    void IPressable.OnPointerUp(PointerEvent pointer)
    {
        if (pointer.Id == m_HoldingPointer)
            m_HoldingPointer = PointerEvent.NoPointer;
    }

    internal static void ResetStatics() => s_Live.Clear();

    internal virtual void OnSelected() { }

    internal virtual void OnDeselected() { }

    /// <summary>Text or an editing key came while it was selected.</summary>
    internal virtual void OnTyped(in InputEvent input) { }

    internal override void OnLiveChanged(bool live)
    {
        (m_HoveringPointers, m_HoldingPointer) = (0, PointerEvent.NoPointer);
        if (live)
            s_Live.Add(this);
        else
            s_Live.Remove(this);
    }

    protected override void OnLateTick(float deltaTime)
    {
        if (m_Tints is null)
            return;

        var goal = m_Tints[State];
        if ((goal == m_FadeGoal && m_FadeProgress >= 1f) || TargetGraphic is not { } target)
            return;

        if (goal != m_FadeGoal)
            (m_FadeStart, m_FadeGoal, m_FadeProgress) = (m_FadeGoal is null ? goal : target.Tint, goal, 0f);
        m_FadeProgress += m_Tints.FadeSeconds > 0f ? Clock.RealDeltaTime / m_Tints.FadeSeconds : 1f;
        target.Tint = m_FadeProgress >= 1f ? goal : Color.Lerp(m_FadeStart, goal, m_FadeProgress);
    }

    protected override void OnDisabled()
    {
        ClearTint();
        if (IsSelected)
            EventSystem.Current!.Selected = null;
    }

    /// <summary>The press of the one pointer that now holds the control.</summary>
    private protected virtual void OnPressed(PointerEvent pointer) { }

    private protected bool IsHeldBy(PointerEvent pointer) => pointer.Id == m_HoldingPointer && Interactable;

    private bool GroupsAllow()
    {
        for (var rect = Rect; rect is not null; rect = rect.Parent)
        {
            if (rect.Fade is { Interactable: false })
                return false;
        }

        return true;
    }

    private void ClearTint()
    {
        if (m_FadeGoal is not null)
            TargetGraphic?.Tint = Color.White;
        m_FadeGoal = null;
    }
}
