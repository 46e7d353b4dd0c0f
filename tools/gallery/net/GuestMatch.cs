using Veyldrift.Net.Mirror;

namespace Veyldrift.Gallery;

/// <summary>Sends any scene through the mirror of online games, and shows it as the host draws it, as the guest does, and where the two differ.</summary>
[TickOrder(LateTick = 1000)]
internal sealed class GuestMatch : Component, IMirrorSink
{
    private const int SettlingFrames = 12;
    private const double FrameSeconds = 1.0 / 60;
    private const float DifferenceGain = 4f;

    // The copy stands in the same place, so each camera leaves out what is not meant for it.
    private const int CopyLayer = 31;
    private const int AmbientLayer = 30;

    private readonly MirrorCapture m_Capture = new(1, 2);
    private MirrorView m_Copy = null!;

    public static GuestMatch Watch() => new SceneObject("Guest").Add<GuestMatch>();

    /// <summary>Stops the scene and replaces it by the pictures.</summary>
    public void Compare(Host host)
    {
        // What glides has to arrive first.
        Clock.TimeScale = 0f;
        host.Step(SettlingFrames, FrameSeconds, draws: false);

        var camera = Camera.Main!;
        Light.FindGlobal().OrNone()?.SceneObject.Layer = AmbientLayer;
        MoveToCopyLayer(m_Copy.SceneObject);
        camera.LayerMask = ~(1 << CopyLayer);
        var original = FloorStage.Photograph(camera);
        camera.LayerMask = 1 << CopyLayer | 1 << AmbientLayer;
        var copy = FloorStage.Photograph(camera);
        var difference = new Sprite(Difference(original.GetPixels(), copy.GetPixels(), original.Texture!.Size));

        foreach (var root in Scene.Roots.ToArray())
            root.Destroy();
        FloorStage.ShowSheet([original, copy, difference], columns: 2);
    }

    public void SendReliable(byte[] buffer, int length) => m_Copy.ApplyReliableNow(buffer, 0, length);

    public void SendUnreliable(byte[] buffer, int length) => m_Copy.ApplyStateNow(buffer, 0, length);

    protected override void OnCreated()
    {
        m_Copy = new SceneObject("[Mirror]").Add<MirrorView>();
        m_Capture.Exclude = m_Copy.SceneObject;
    }

    protected override void OnDestroyed() => m_Capture.Dispose();

    protected override void OnLateTick(float deltaTime) => m_Capture.Update(Clock.PreciseRealTime, this);

    private static void MoveToCopyLayer(SceneObject thing)
    {
        thing.Layer = CopyLayer;
        foreach (var child in thing.Children)
            MoveToCopyLayer(child);
    }

    private static Texture Difference(Color32[] original, Color32[] copy, Vector2Int size)
    {
        var texture = new Texture(size.X, size.Y, "difference");
        var pixels = texture.Edit();
        for (int i = 0; i < pixels.Length; i++)
        {
            Color a = original[i], b = copy[i];
            pixels[i] = new Color(MathF.Abs(a.R - b.R), MathF.Abs(a.G - b.G), MathF.Abs(a.B - b.B)).Scaled(DifferenceGain);
        }

        return texture;
    }
}
