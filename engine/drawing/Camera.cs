using System.Runtime.InteropServices;

namespace Veyldrift.Engine;

/// <summary>Looks straight at the world from its object's place and draws it to the screen or into a target.</summary>
[TemplateSettings]
public sealed class Camera : Component
{
    /// <summary>270 art pixels from bottom to top.</summary>
    public const float DefaultSize = 8.4375f;

    private static readonly List<Camera> s_All = [];

    private float m_Size = DefaultSize;

    /// <summary>Raised for each camera after layout; what its handlers move is drawn in this frame.</summary>
    public static event Action<Camera>? BeforeDrawing;

    /// <summary>All cameras on active objects, those switched off included, in order of arrival.</summary>
    public static ReadOnlySpan<Camera> All => CollectionsMarshal.AsSpan(s_All);

    /// <summary>The first camera that is switched on and draws to the screen, if there is one.</summary>
    public static Camera? Main => s_All.Find(static camera => camera.IsLive && camera.DrawsToScreen);

    /// <summary>Half the height of the view in units. While a <see cref="PixelPerfect"/> beside it is on, that decides.</summary>
    public float Size
    {
        get => Read(Fit)?.Size ?? m_Size;
        set => m_Size = CanWrite && value > 0f ? value : m_Size;
    }

    /// <summary>Only stored: depth never changes the picture.</summary>
    public bool IsOrthographic { get => Read(field); set => field = CanWrite ? value : field; } = true;

    public Color ClearColor { get => Read(field); set => field = CanWrite ? value : field; } = Color.Black;

    /// <summary>One bit for each object layer whose renderers and lights it shows.</summary>
    public int LayerMask { get => Read(field); set => field = CanWrite ? value : field; } = ~0;

    /// <summary>Lower draws first.</summary>
    public int Order { get => Read(field); set => field = CanWrite ? value : field; }

    /// <summary>Where the thing stands that the camera moves along with, if there is one: the picture steps by whole pixels together with it.</summary>
    public Vector2? Subject { get => Read(field); set => field = CanWrite ? value : field; }

    /// <summary>None means the screen.</summary>
    public RenderTarget? Target { get => Read(field); set => field = CanWrite ? value : field; }

    /// <summary>Whether values above 1 may bloom.</summary>
    public bool IsHdr { get => Read(field); set => field = CanWrite ? value : field; } = true;

    public bool UsesPostProcessing { get => Read(field); set => field = CanWrite ? value : field; } = true;

    public bool IsMain => Main == this;

    public bool DrawsToScreen => Target is null;

    public Vector2Int PixelSize => Target?.Size ?? Screen.Size;

    public float Aspect => (float)Math.Max(1, PixelSize.X) / Math.Max(1, PixelSize.Y);

    /// <summary>The part of the world that it sees.</summary>
    public Rect View
    {
        get
        {
            var extents = new Vector2(Size * Aspect, Size);
            return new Rect(Transform.Position - extents, 2f * extents);
        }
    }

    internal CameraPainter Painter { get; } = new();

    internal PixelPerfect? Fit { get; set; }

    internal float PixelsPerUnit => Math.Max(1, PixelSize.Y) / (2f * Size);

    /// <summary>Screen pixels count from the lower left corner.</summary>
    public Vector2 ScreenToWorld(Vector2 pixel) => View.Min + pixel / PixelsPerUnit;

    public Vector2 WorldToScreen(Vector2 point) => (point - View.Min) * PixelsPerUnit;

    internal static void ResetStatics()
    {
        s_All.Clear();
        BeforeDrawing = null;
    }

    internal void AnnounceDrawing() => Notice.Raise(BeforeDrawing, this);

    internal bool Sees(Component component) => (LayerMask & (1 << component.Owner.Layer)) != 0;

    internal override void OnAttached() => Fit = Owner.Get<PixelPerfect>() is { IsLive: true } fit ? fit : null;

    internal override void OnDetached() => Painter.Release();

    internal override void OnInSceneChanged(bool inScene)
    {
        if (inScene)
            s_All.Add(this);
        else
            s_All.Remove(this);
    }
}
