using System.Runtime.InteropServices;

namespace Veyldrift.Engine;

/// <summary>
/// A sheet over the whole screen that shows the rects below it. Inside another canvas it keeps its place in that one's
/// draw order, and only decides whether its part is shown and hit.
/// </summary>
[TemplateSettings]
public sealed class Canvas : UIComponent
{
    private static readonly List<Canvas> s_All = [];
    private static readonly Comparison<Canvas> s_BackToFront = (a, b) => (a.m_Order, a.Id).CompareTo((b.m_Order, b.Id));
    private static Vector2Int s_ScreenSize;

    private int m_Order;
    private Vector2? m_ReferenceSize;
    private float m_Match;
    private float m_Scale = 1f;
    private bool m_CatchesPointer;

    /// <summary>Higher lies on top; of two with the same order, the younger.</summary>
    public int Order
    {
        get => Read(m_Order);
        set
        {
            if (Change(ref m_Order, value))
                s_All.Sort(s_BackToFront);
        }
    }

    /// <summary>Without this, nothing on it is ever hit. Off at first.</summary>
    public bool CatchesPointer
    {
        get => Read(m_CatchesPointer);
        set => Change(ref m_CatchesPointer, value);
    }

    /// <summary>The size in units that it scales to the screen; with none, a unit is a pixel.</summary>
    public Vector2? ReferenceSize
    {
        get => Read(m_ReferenceSize);
        set
        {
            if (Change(ref m_ReferenceSize, value))
                FitScreen();
        }
    }

    /// <summary>0 keeps the reference width, 1 the reference height.</summary>
    public float Match
    {
        get => Read(m_Match);
        set
        {
            if (Change(ref m_Match, Maths.Clamp01(value)))
                FitScreen();
        }
    }

    /// <summary>Screen pixels per unit.</summary>
    public float Scale => Rect.RootCanvas?.m_Scale ?? 1f;

    public bool IsRoot => Rect.Parent is null;

    /// <summary>Root and inner canvases, shown or not, from back to front.</summary>
    internal static ReadOnlySpan<Canvas> All => CollectionsMarshal.AsSpan(s_All);

    internal Vector2 Size { get; private set; }

    /// <summary>Makes an object with a canvas that has its size at once.</summary>
    public static Canvas Create(
        string name, int order, SceneObject? parent = null, Vector2? referenceSize = null, bool catchesPointer = false)
    {
        var canvas = new SceneObject(name, parent).Add<Canvas>();
        (canvas.Order, canvas.ReferenceSize, canvas.CatchesPointer) = (order, referenceSize, catchesPointer);
        return canvas;
    }

    internal static void ResetStatics()
    {
        s_All.Clear();
        s_ScreenSize = Screen.Size;
    }

    internal static void FollowScreen()
    {
        if (Screen.Size == s_ScreenSize || Screen.Width <= 0 || Screen.Height <= 0)
            return;

        s_ScreenSize = Screen.Size;
        foreach (var canvas in s_All.ToArray())
        {
            if (!canvas.IsDestroyed)
                canvas.FitScreen();
        }
    }

    internal override void OnAttached()
    {
        base.OnAttached();
        s_All.Add(this);
        s_All.Sort(s_BackToFront);
        Rect.PartsChanged();
        FitScreen();
    }

    internal override void OnDetached()
    {
        s_All.Remove(this);
        Rect.PartsChanged();
    }

    internal override void OnRearranged()
    {
        if (!IsRoot && m_Scale != 1f)
            Transform.LocalScale = Vector2.One * (m_Scale = 1f);
        FitScreen();
    }

    private void FitScreen()
    {
        FollowScreen();
        if (!IsRoot || s_ScreenSize.X <= 0 || s_ScreenSize.Y <= 0)
            return;

        var screen = new Vector2(s_ScreenSize.X, s_ScreenSize.Y);
        var ratio = screen / (m_ReferenceSize ?? screen);
        m_Scale = MathF.Pow(ratio.X, 1f - m_Match) * MathF.Pow(ratio.Y, m_Match);
        Size = screen / m_Scale;
        Transform.LocalScale = Vector2.One * m_Scale;
        Rect.Refit();
    }
}
