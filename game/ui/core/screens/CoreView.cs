using Veyldrift.Contracts;

namespace Veyldrift.UI;

/// <summary>
/// The base of the HUD and of every screen, banner and popup of a run. It is built once, fades in and out as a whole, and ticks while
/// it can be seen. What goes wrong in a view's own code is logged, so that a broken screen never stops the others.
/// </summary>
public abstract class CoreView : UIComponent, ICover
{
    public const float UsualFadeSeconds = 0.18f;

    private const float InstantSeconds = 0.001f;

    private float m_Alpha;
    private float m_FadeSeconds;
    private bool m_Hiding;
    private Asked m_Asks;
    private Action? m_AfterHide;

    /// <summary>False from the moment it begins to fade out.</summary>
    public bool IsVisible => SceneObject.Active && !m_Hiding;

    /// <summary>Banners and the display of a run cover nothing.</summary>
    public virtual Cover Cover => Cover.None;

    /// <summary>Settled when it is shown.</summary>
    public virtual Asked Asks => m_Asks;

    public virtual bool IsPersonal => false;

    UIRect ICover.Area => Rect;

    /// <summary>It is gone with the run that has shown it.</summary>
    internal virtual bool BelongsToRun => false;

    /// <summary>The service that owns the view.</summary>
    protected UIService Ui { get; private set; } = null!;

    /// <summary>What the view builds its content in.</summary>
    protected UIRect Rt => Rect;

    protected FadeGroup Group { get; private set; } = null!;

    /// <summary>False for a view that is only to be looked at, and lets the pointer through.</summary>
    protected virtual bool BlocksRaycasts => true;

    private float TargetAlpha => m_Hiding ? 0f : 1f;

    /// <summary>Builds the view and leaves it hidden.</summary>
    public void Setup(UIService ui)
    {
        Ui = ui;
        Group = SceneObject.GetOrAdd<FadeGroup>();
        SetAlpha(0f);
        TakeInput(false);
        try
        {
            Build();
        }
        catch (Exception exception)
        {
            Log.Error($"[UI] Building {GetType().Name} failed: {exception}");
        }

        SceneObject.Active = false;
        InputFocus.Add(this);
    }

    /// <summary>Takes it away at once. A question gets no answer, since the run that asked is over.</summary>
    public virtual void PutAway() => HideImmediate();

    /// <summary>Also calls off a hide that is under way, whose callback is then never called.</summary>
    public void ShowView(float fadeSeconds = UsualFadeSeconds, bool toFront = true)
    {
        if (BlocksRaycasts && !IsVisible)
            ScreenChanges.Note();

        m_Hiding = false;
        m_AfterHide = null;
        m_FadeSeconds = fadeSeconds;
        m_Asks = InputFocus.AskedBy(this);
        if (fadeSeconds <= InstantSeconds)
            SetAlpha(1f);
        else if (!SceneObject.Active)
            SetAlpha(0f);

        TakeInput(BlocksRaycasts);
        if (toFront)
            SceneObject.MoveToLast();
        SceneObject.Active = true;
    }

    /// <param name="after">Called once the view is gone; it replaces the callback of an earlier hide.</param>
    public void HideView(float fadeSeconds = UsualFadeSeconds, Action? after = null)
    {
        if (!SceneObject.Active)
        {
            CallAfterHide(after);
            return;
        }

        if (BlocksRaycasts && IsVisible)
            ScreenChanges.Note();

        m_Hiding = true;
        m_AfterHide = after;
        m_FadeSeconds = fadeSeconds;
        TakeInput(false);
        if (fadeSeconds <= InstantSeconds)
            FinishHide();
    }

    /// <summary>Also completes a hide that is under way, with its callback.</summary>
    public void HideImmediate() => HideView(0f, m_AfterHide);

    /// <summary>Plays the steps of a view that is shown, in place of what it played before.</summary>
    protected void PlaySequence(IEnumerator<Wait> steps)
    {
        StopRoutines();
        StartRoutine(steps);
    }

    protected abstract void Build();

    /// <summary>Every frame while the view is on the screen, with real time.</summary>
    protected virtual void Tick(float deltaTime) { }

    protected virtual void OnHidden() { }

    protected sealed override void OnTick(float deltaTime)
    {
        if (m_Alpha != TargetAlpha)
            SetAlpha(Maths.MoveTowards(m_Alpha, TargetAlpha, Clock.RealDeltaTime / MathF.Max(InstantSeconds, m_FadeSeconds)));
        if (m_Hiding && m_Alpha <= 0f)
        {
            FinishHide();
            return;
        }

        try
        {
            Tick(Clock.RealDeltaTime);
        }
        catch (Exception exception)
        {
            CoreRefs.LogOnce(exception, $"{GetType().Name}.Tick");
        }
    }

    private void SetAlpha(float alpha) => Group.Alpha = m_Alpha = alpha;

    private void TakeInput(bool on) => Group.BlocksHits = Group.Interactable = on;

    private void FinishHide()
    {
        var after = m_AfterHide;
        m_Hiding = false;
        m_AfterHide = null;
        SetAlpha(0f);
        try
        {
            OnHidden();
        }
        catch (Exception exception)
        {
            Log.Exception(exception);
        }

        SceneObject.Active = false;
        CallAfterHide(after);
    }

    private void CallAfterHide(Action? after)
    {
        if (after is not null)
            CoreRefs.Invoke(after, $"{GetType().Name}.afterHide");
    }
}
