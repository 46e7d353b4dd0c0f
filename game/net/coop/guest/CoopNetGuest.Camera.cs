using Veyldrift.Bosses;
using Veyldrift.Contracts;
using Veyldrift.Dungeon;

namespace Veyldrift.Net;

// What surrounds the mirrored picture: framing, foes to aim at, and the air.
public sealed partial class CoopNetGuest
{
    private const float FaintestVeil = 0.001f;
    private const int MostZoomIns = 64;

    private readonly PlaceZoom m_PlaceZoom = new();

    /// <summary>By the host's token, those who hold the view one step closer.</summary>
    private readonly Dictionary<int, object> m_ZoomIns = [];
    private Rect? m_CamBounds;
    private WeatherVeil? m_Veil;
    private HeroCombatRing? m_FightMark;

    internal void BoundCamera(Rect? bounds)
    {
        m_CamBounds = bounds;
        TellCamera(bounds, static (camera, bounds) => camera.SetBounds(bounds), "Camera bounds");
    }

    internal void ZoomCameraIn(int token, bool on)
    {
        if (on && m_ZoomIns.Count < MostZoomIns && m_ZoomIns.TryAdd(token, new object()))
            ZoomIn(m_ZoomIns[token], on: true);
        else if (!on && m_ZoomIns.Remove(token, out object? owner))
            ZoomIn(owner, on: false);
    }

    /// <param name="zoom">0 for one step closer than the view is, on the last moment of a boss: the guest's own hero stays in it.</param>
    internal void FocusCamera(Vector2 point, float seconds, float zoom)
    {
        if (GameServices.Get<ICameraRig>() is not { } camera)
            return;

        if (zoom > 0f)
            camera.Focus(point, seconds, zoom);
        else if (!camera.IsFocusing)
            camera.FocusStepIn(BossTuning.DeathFocusPoint(camera.Camera, point, m_Hero.OrNone() is { IsAlive: true } hero ? hero.Position : null), seconds);
    }

    internal void SetVeil(Color edge, Color haze, float strength)
    {
        if (!m_Veil.Exists() && strength <= FaintestVeil)
            return;

        m_Veil = m_Veil.OrNone() ?? WeatherVeil.Create(SceneObject);
        m_Veil.Set(edge, haze, strength, now: false);
    }

    /// <summary>The host's game has gone on to another state, and with it to another world.</summary>
    internal void OnNewWorld(GameState state)
    {
        if (!EndureTurn())
            return;

        m_IsDisplayShown = false;
        m_IsWorldGone = state is not (GameState.Hub or GameState.Run);
        GuestSeat.Boss = null;

        // Whoever shops in the host's town must not find the shop lying over the host's next run.
        NetRefs.Tell<IUIService>(static ui => ui.CloseAllPanels(), "Panels");
        NetRefs.Tell<IUIService>(static ui => ui.CloseRunOverlay(includePanels: false), "Bag or map");
        m_Veil.OrNone()?.Set(Color.Clear, Color.Clear, 0f, now: true);
        foreach (object owner in m_ZoomIns.Values)
            ZoomIn(owner, on: false);
        m_ZoomIns.Clear();
        m_PlaceZoom.Snap();
        GuestSeat.Foes.Clear();
    }

    private void FrameNewHero()
    {
        BoundCamera(m_CamBounds);
        foreach (object owner in m_ZoomIns.Values)
            ZoomIn(owner, on: true);
        m_PlaceZoom.Snap();
        m_FightMark = m_FightMark.OrNone() ?? HeroCombatRing.BuildOwn(SceneObject, () => m_LastHud.Fighting);
    }

    private void TickFraming()
    {
        if (m_HasHud && m_Hero.Exists())
            m_PlaceZoom.Follow(m_LastHud.PlaceZoom, m_LastHud.PlaceFight);
    }

    /// <summary>The mirror may only learn of a foe after the list has named it.</summary>
    private void PlaceFoes()
    {
        for (int i = 0; i < GuestSeat.Foes.Count; i++)
        {
            var foe = GuestSeat.Foes[i];
            if (!foe.Transform.Exists())
                GuestSeat.Foes[i] = foe with { Transform = NodeTransform(foe.Node) };
        }
    }

    private void TickAir()
    {
        var partner = NodeTransform((int)m_HostHeroNode);
        GuestSeat.Partner = partner;
        RemoteAir.Tick(m_Hero.OrNone()?.Position, partner.OrNone()?.Position);
    }

    private static void ZoomIn(object owner, bool on) =>
        TellCamera((owner, on), static (camera, it) => camera.SetZoomIn(it.owner, it.on), "Camera");

    private static void TellCamera<T>(T argument, Action<ICameraRig, T> call, string what) =>
        NetRefs.Guard.Tell(GameServices.Get<ICameraRig>(), argument, call, what);

    private Transform? NodeTransform(int node) => node == 0 ? null : m_View.OrNone()?.NodeTransform(node).OrNone();
}
