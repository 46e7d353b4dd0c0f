namespace Veyldrift.Engine;

/// <summary>A piece of behaviour on a scene object, made with <see cref="SceneObject.Add{T}"/> and called through its hooks.</summary>
public abstract partial class Component : EngineObject, ISceneThing
{
    internal int ListedPhases;

    private SceneObject m_Owner = null!;
    private bool m_Enabled = true;
    private bool m_InScene;
    private bool m_HeardCreated;
    private bool m_HeardEnabled;
    private bool m_HeardStart;

    public SceneObject SceneObject => Read(m_Owner);

    public Transform Transform => Read(m_Owner).Transform;

    /// <summary>The component's own switch.</summary>
    public bool Enabled
    {
        get => Read(m_Enabled);
        set
        {
            if (!CanWrite || m_Enabled == value)
                return;

            m_Enabled = value;
            UpdatePresence();
            CallLifeHooks();
        }
    }

    public bool IsActiveAndEnabled => Read(IsLive);

    /// <summary>The unguarded <see cref="SceneObject"/>, for the engine's hot loops.</summary>
    internal SceneObject Owner => m_Owner;

    /// <summary>The unguarded <see cref="IsActiveAndEnabled"/>.</summary>
    internal bool IsLive { get; private set; }

    internal long LiveSinceRun { get; private set; }

    internal ComponentKind Kind { get; private set; } = null!;

    public override string ToString() => $"{GetType().Name} on {m_Owner}";

    /// <summary>Once: inside the adding call on an active object, else at the first activation.</summary>
    protected virtual void OnCreated() { }

    /// <summary>Right after <see cref="OnCreated"/> and at every later switching on.</summary>
    protected virtual void OnEnabled() { }

    /// <summary>Once, before the first tick of any kind.</summary>
    protected virtual void OnStart() { }

    protected virtual void OnFixedTick(float step) { }

    /// <summary>Every frame, with the game time that the frame covers.</summary>
    protected virtual void OnTick(float deltaTime) { }

    protected virtual void OnLateTick(float deltaTime) { }

    /// <summary>At every switching off, also by an inactive parent.</summary>
    protected virtual void OnDisabled() { }

    /// <summary>Once, in the frame's clean-up, and only if <see cref="OnCreated"/> has run.</summary>
    protected virtual void OnDestroyed() { }

    protected virtual void OnParentChanged() { }

    protected virtual void OnPaused(bool paused) { }

    protected virtual void OnFocus(bool focused) { }

    protected virtual void OnQuitting() { }

    /// <summary>Every frame of a development build, to draw the immediate-mode debug interface.</summary>
    protected virtual void OnDebugGui() { }

    // The engine's own components keep their lists through the hooks below. These come at once, also inside a destroying
    // call, before any hook of the game, and must not call game code.

    /// <summary>The component was put on its object, active or not.</summary>
    internal virtual void OnAttached() { }

    /// <summary>The component was destroyed, alone or with its object.</summary>
    internal virtual void OnDetached() { }

    /// <summary>Its object entered or left the active scene, whatever the component's own switch says.</summary>
    internal virtual void OnInSceneChanged(bool inScene) { }

    /// <summary><see cref="IsLive"/> changed.</summary>
    internal virtual void OnLiveChanged(bool live) { }

    /// <summary>The world placement went out of date. It comes again only after that has been read.</summary>
    internal virtual void OnMoved() { }

    /// <summary>Its object got another parent, or another place among its siblings.</summary>
    internal virtual void OnRearranged() { }

    /// <summary>It is a fresh copy and has its template values; here it takes over what those cannot express.</summary>
    internal virtual void OnCopied(Component template) { }

    internal void Attach(SceneObject owner, ComponentKind kind)
    {
        m_Owner = owner;
        Kind = kind;
        OnAttached();
    }

    internal void UpdatePresence()
    {
        bool inScene = !IsDestroyed && m_Owner.InScene;
        if (inScene != m_InScene)
        {
            m_InScene = inScene;
            StopRoutines();
            OnInSceneChanged(inScene);
        }

        if (IsLive == (inScene && m_Enabled))
            return;

        IsLive = !IsLive;
        LiveSinceRun = PhaseList.Runs;
        Scene.UpdatePhases(this, needsStart: Kind.HasStart && !m_HeardStart);
        OnLiveChanged(IsLive);
    }

    /// <summary>Catches the hooks up with the component's state. A failing created or enabled hook takes the component off.</summary>
    internal void CallLifeHooks(bool handOnFailure = false)
    {
        if (IsDestroyed)
            return;

        try
        {
            if (m_InScene && !m_HeardCreated)
            {
                m_HeardCreated = true;
                OnCreated();
            }

            if (IsLive && !m_HeardEnabled)
            {
                m_HeardEnabled = true;
                OnEnabled();
            }
        }
        catch (Exception exception)
        {
            m_HeardCreated = m_HeardEnabled = false;
            Destroy();
            if (handOnFailure)
                throw;
            Log.Exception(exception);
        }

        if (!IsLive && !IsDestroyed)
            CallDisabled();
    }

    internal void CallStart()
    {
        if (!IsLive || m_HeardStart)
            return;

        m_HeardStart = true;
        Guard(static component => component.OnStart());
    }

    internal void Run(Phase phase, float deltaTime)
    {
        try
        {
            switch (phase)
            {
                case Phase.FixedTick: OnFixedTick(deltaTime); break;
                case Phase.Tick: OnTick(deltaTime); break;
                case Phase.LateTick: OnLateTick(deltaTime); break;
                case Phase.DebugGui: OnDebugGui(); break;
            }
        }
        catch (Exception exception)
        {
            Log.Exception(exception);
        }
    }

    internal void CallParentChanged()
    {
        if (m_HeardCreated && !IsDestroyed)
            Guard(static component => component.OnParentChanged());
    }

    internal void CallPaused(bool paused) => Guard(component => component.OnPaused(paused));

    internal void CallFocus(bool focused) => Guard(component => component.OnFocus(focused));

    internal void CallQuitting() => Guard(static component => component.OnQuitting());

    internal sealed override void Withdraw()
    {
        MarkDestroyed();
        UpdatePresence();
        m_Owner.NoteLostComponent();
        OnDetached();
    }

    internal sealed override void PrepareCleanUp() => CallDisabled();

    internal sealed override void CleanUp()
    {
        if (m_HeardCreated)
            Guard(static component => component.OnDestroyed());
    }

    private void CallDisabled()
    {
        if (!m_HeardEnabled)
            return;

        m_HeardEnabled = false;
        Guard(static component => component.OnDisabled());
    }

    private void Guard(Action<Component> hook)
    {
        try
        {
            hook(this);
        }
        catch (Exception exception)
        {
            Log.Exception(exception);
        }
    }
}
