namespace Veyldrift.UI;

/// <summary>Keeps the whole reference size on its canvas: a narrow screen gains height, a wide one width.</summary>
public sealed class CanvasAspectGuard : Component
{
    // Just below 16:9, so that such a screen never falls on the wrong side by rounding.
    private const float NarrowBelowAspect = 1.7767777f;

    private static Vector2Int? s_SeenSize;

    private Vector2Int m_AppliedSize;

    /// <summary>Counts the changes of the screen's size, for all who would otherwise have to watch it.</summary>
    public static int Version { get; private set; }

    /// <summary>0 to match the width, 1 the height.</summary>
    public static float MatchFor(int width, int height) => IsNarrow(width, height) ? 0f : 1f;

    /// <summary>Screen pixels per unit.</summary>
    public static float ScaleFor(int width, int height) =>
        width < 1 || height < 1 ? 1f
        : IsNarrow(width, height) ? width / UIKit.ReferenceSize.X
        : height / UIKit.ReferenceSize.Y;

    internal static void ResetStatics()
    {
        Version = 0;
        s_SeenSize = null;
    }

    protected override void OnEnabled() => Apply();

    protected override void OnTick(float deltaTime)
    {
        if (Screen.Size != m_AppliedSize)
            Apply();
    }

    private static bool IsNarrow(int width, int height) => width > 0 && height > 0 && (float)width / height < NarrowBelowAspect;

    private void Apply()
    {
        m_AppliedSize = Screen.Size;
        if (s_SeenSize != Screen.Size)
        {
            s_SeenSize = Screen.Size;
            Version++;
        }

        var canvas = SceneObject.Get<Canvas>();
        if (canvas.Exists())
            canvas.Match = MatchFor(Screen.Width, Screen.Height);
    }
}
