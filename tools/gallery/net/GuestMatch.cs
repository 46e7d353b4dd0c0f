using Veyldrift.Dungeon;
using Veyldrift.Gfx;
using Veyldrift.Net.Mirror;

namespace Veyldrift.Gallery;

/// <summary>Sends a fight through the scene mirror, stops it, and shows both pictures and where they differ.</summary>
[TickOrder(LateTick = 1000)]
internal sealed class GuestMatch : Component, IMirrorSink
{
    private const float PhotoAfter = 5f;
    private const int SettlingFrames = 12;
    private const float DifferenceGain = 4f;

    // The copy stands in the same place, so each camera leaves out what is not meant for it.
    private const int CopyLayer = 31;
    private const int AmbientLayer = 30;

    private readonly MirrorCapture m_Capture = new(1, 2);
    private MirrorView m_Copy = null!;
    private Vector2 m_Spot;
    private int m_StillFrames;

    [Scene("guestmatch", "a fight as the host draws it, as its online guest does, and where the two differ: --foes N, and the options of 'room'",
        Size = "1920x1080", Time = PhotoAfter + 1f)]
    private static void Show(SceneOptions options)
    {
        var fight = new HeavyFight(options);
        var scene = new SceneObject("Guest").Add<GuestMatch>();
        scene.m_Spot = FloorStage.ViewOf(fight.Room);
        fight.Hero.Health.InvulnerableLocks++;
    }

    public void SendReliable(byte[] buffer, int length) => m_Copy.ApplyReliableNow(buffer, 0, length);

    public void SendUnreliable(byte[] buffer, int length) => m_Copy.ApplyStateNow(buffer, 0, length);

    protected override void OnCreated()
    {
        m_Copy = new SceneObject("[Mirror]").Add<MirrorView>();
        m_Capture.Exclude = m_Copy.SceneObject;
    }

    protected override void OnDestroyed() => m_Capture.Dispose();

    protected override void OnLateTick(float deltaTime)
    {
        m_Capture.Update(Clock.PreciseRealTime, this);
        if (Clock.Time < PhotoAfter)
            return;

        // What glides has to arrive first.
        Clock.TimeScale = 0f;
        if (++m_StillFrames == SettlingFrames)
            Compare();
    }

    private void Compare()
    {
        var camera = FloorStage.Look(m_Spot);
        Light.FindGlobal()!.SceneObject.Layer = AmbientLayer;
        MoveToCopyLayer(m_Copy.SceneObject);
        camera.LayerMask = ~(1 << CopyLayer);
        var original = FloorStage.Photograph(camera);
        camera.LayerMask = 1 << CopyLayer | 1 << AmbientLayer;
        var copy = FloorStage.Photograph(camera);
        var difference = new Sprite(Difference(original.GetPixels(), copy.GetPixels(), original.Texture!.Size));

        foreach (var root in Scene.Roots.ToArray())
        {
            if (root != SceneObject)
                root.Destroy();
        }

        Enabled = false;
        FloorStage.ShowSheet([original, copy, difference], columns: 2);
    }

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
