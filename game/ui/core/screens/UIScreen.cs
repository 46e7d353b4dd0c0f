/*
 * Gives a panel its life cycle. Init takes the root and builds the content once, Open activates
 * the object and sets the opening progress to 0, and OnTick then drives fade and growth from that
 * progress until it reaches 1. Close has no animation and deactivates the object at once.
 */
using Veyldrift.Contracts;

namespace Veyldrift.UI;

/// <summary>The base of the hub's panels: built once, opened with a short fade and growth, closed at once.</summary>
public abstract class UIScreen : Component, ICover
{
    private const float OpeningSeconds = 0.125f;
    private const float OpeningScale = 0.96f;

    private FadeGroup? m_Group;
    /// <summary>
    /// Progress of the opening from 0 to 1; at 1 OnTick has nothing to do.
    /// </summary>
    private float m_Opened = 1f;
    private bool m_IsBuilt;

    /// <summary>What the panel builds its content in.</summary>
    public UIRect Root { get; private set; } = null!;

    public bool IsOpen => SceneObject.Active;

    public Cover Cover => IsOpen ? Cover.Panel : Cover.None;

    /// <summary>Whoever opened the panel.</summary>
    public Asked Asks { get; private set; }

    public virtual bool IsPersonal => false;

    UIRect ICover.Area => Root;

    public void Init(UIRect root)
    {
        Root = root;
        m_Group = SceneObject.GetOrAdd<FadeGroup>();
        // A repeated Init takes over the new root but neither builds nor registers again.
        if (m_IsBuilt)
            return;

        m_IsBuilt = true;
        Build();
        InputFocus.Add(this);
    }

    /// <summary>
    /// There is no check for a panel that is already open: it comes to the front, replays its
    /// opening and gets OnOpen again.
    /// </summary>
    public virtual void Open()
    {
        ScreenChanges.Note();
        Asks = InputFocus.AskedBy(this);
        SceneObject.Active = true;
        SceneObject.MoveToLast();
        m_Opened = 0f;
        if (m_Group.Exists())
        {
            m_Group.Alpha = 0f;
            m_Group.Interactable = true;
            m_Group.BlocksHits = true;
        }

        OnOpen();
    }

    public virtual void Close()
    {
        if (!IsOpen)
            return;

        ScreenChanges.Note();
        // Runs while the object is still active, so IsOpen is still true inside an override.
        OnClose();
        SceneObject.Active = false;
    }

    protected abstract void Build();

    protected virtual void OnOpen() { }

    protected virtual void OnClose() { }

    /// <summary>Plays the opening; an override must call it.</summary>
    protected override void OnTick(float deltaTime)
    {
        if (m_Opened >= 1f || !m_Group.Exists())
            return;

        m_Group.Alpha = m_Opened = MathF.Min(1f, m_Opened + Clock.RealDeltaTime / OpeningSeconds);
        // The fade is linear but the growth is eased: halfway, OutQuad gives 0.75 and the scale is
        // 0.99.
        Transform.LocalScale = Vector2.One * Maths.Lerp(OpeningScale, 1f, CoreTween.Evaluate(CoreEase.OutQuad, m_Opened));
    }
}
