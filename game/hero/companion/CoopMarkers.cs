using Veyldrift.Combat;
using Veyldrift.CombatSystems;
using Veyldrift.Contracts;
using Veyldrift.Gfx;

namespace Veyldrift.Player;

/// <summary>What tells two heroes apart in the world, and who of them needs help: rings on the floor, plates and names.</summary>
internal sealed class CoopMarkers
{
    private const float RingAboveFeet = 0.05f;
    private const float StandingAlpha = 0.9f;
    private const float FallenAlpha = 0.2f;

    // The ring around a fallen hero closes while help is under way.
    private const float OpenReviveRing = 3.2f;
    private const float ClosedReviveRing = 0.6f;

    private const int RingOrder = 30;
    private const int UseOrder = 5;
    private const int ReviveOrder = 40;

    private static readonly Drawn<Sprite> s_FeetRing = new(static () => DrawRing("coop_feet_ring", new Vector2(8f, 4f)));
    private static readonly Drawn<Sprite> s_UseMark = new(static () => DrawRing("coop_use_ring", new Vector2(12f, 7f)));

    private readonly SpriteRenderer m_HostRing;
    private readonly SpriteRenderer m_MateRing;
    private readonly SpriteRenderer m_ReviveRing;
    private readonly SpriteRenderer m_UseRing;
    private readonly HeroPlate m_MatePlate;
    private readonly HeroPlate m_HostPlate;
    private readonly NameTag m_HostName;

    public CoopMarkers(SceneObject parent)
    {
        // Each player sees the other's plate, and the host its own name. The guest draws ring and name of its own hero itself.
        var hostScreen = new SceneObject("CoopHostScreen", parent);
        hostScreen.Add<SeatOwned>().HostOnly = true;
        var guestScreen = new SceneObject("CoopGuestScreen", parent);
        guestScreen.Add<SeatOwned>().GuestOnly = true;

        m_HostRing = NewRing("CoopRingP1", s_FeetRing.Value, parent, RingOrder);
        m_MateRing = NewRing("CoopRingP2", s_FeetRing.Value, hostScreen, RingOrder);
        m_ReviveRing = NewRing("CoopReviveRing", ProceduralSprites.Ring, parent, ReviveOrder);
        m_UseRing = NewRing("CoopUseRingP2", s_UseMark.Value, parent, UseOrder);

        // A stand or chest would hide a ring on the floor.
        m_UseRing.SortingLayer = DrawLayers.WorldUI;
        m_MatePlate = new HeroPlate("CoopPlateP2", hostScreen);
        m_HostPlate = new HeroPlate("CoopPlateP1", guestScreen);
        m_HostName = new NameTag("CoopNameP1", hostScreen, size: 2.8f);
        m_HostPlate.SetLayer(Layers.GuestOnly);
        Hide();
    }

    public SceneObject MateRing => m_MateRing.SceneObject;

    public void Show(PlayerController host, PlayerController mate, string hostName, float hostRevive, float mateRevive)
    {
        ShowRing(m_HostRing, host, CoopService.HostColor);
        ShowRing(m_MateRing, mate, CoopService.MateColor);

        bool isOnline = CoopState.CompanionOnline;
        m_MatePlate.Show(mate, CoopState.CompanionName, CoopService.MateColor, mateRevive);
        if (isOnline)
            m_HostPlate.Show(host, hostName, CoopService.HostColor, hostRevive);
        else
            m_HostPlate.Hide();
        m_HostName.ShowOver(host, hostName, CoopService.HostColor);

        ShowReviveRing(host, mate, hostRevive, mateRevive);
        ShowUseRing(isOnline || mate.IsDown ? null : mate.CurrentInteractable);
    }

    public void Hide()
    {
        m_HostRing.Enabled = m_MateRing.Enabled = m_ReviveRing.Enabled = m_UseRing.Enabled = false;
        m_MatePlate.Hide();
        m_HostPlate.Hide();
        m_HostName.Hide();
    }

    /// <summary>A white line of one pixel between dark ones, to be seen on any floor.</summary>
    /// <param name="axes">In art pixels, from the middle.</param>
    private static Sprite DrawRing(string name, Vector2 axes) => new PixelCanvas(2 * (int)axes.X + 4, 2 * (int)axes.Y + 4).Fill((x, y) =>
    {
        var round = PixelCanvas.Offset(x, y, axes + new Vector2(2f, 2f)) / axes;
        float depth = (round.Length - 1f) * round.Length / MathF.Max(0.0001f, (round / axes).Length);
        return MathF.Abs(depth) switch
        {
            < 0.55f => Color.White,
            < 1.5f  => new Color(0.03f, 0.04f, 0.06f, 0.7f),
            _       => Color.Clear,
        };
    }).ToSprite(name);

    private static SpriteRenderer NewRing(string name, Sprite sprite, SceneObject parent, int order)
    {
        var ring = new SceneObject(name, parent).Add<SpriteRenderer>();
        ring.Sprite = sprite;
        ring.SortingLayer = DrawLayers.FloorDecal;
        ring.SortingOrder = order;
        return ring;
    }

    private static void ShowRing(SpriteRenderer ring, PlayerController hero, Color color)
    {
        ring.Enabled = !hero.LooksFalling;
        ring.Transform.Position = hero.Position + RingAboveFeet * Vector2.Up;
        ring.Color = color.WithAlpha(hero.IsDown ? FallenAlpha : StandingAlpha);
    }

    private void ShowReviveRing(PlayerController host, PlayerController mate, float hostRevive, float mateRevive)
    {
        bool isMate = mate.IsDown;
        m_ReviveRing.Enabled = isMate || (CoopState.HostDeathHeld && host.IsDown);
        if (!m_ReviveRing.Enabled)
            return;

        float done = Maths.Clamp01(isMate ? mateRevive : hostRevive);
        float pulse = (0.85f + 0.15f * (float)Math.Sin(6.0 * Clock.PreciseRealTime)) * 0.8f;
        m_ReviveRing.Transform.Position = (isMate ? mate : host).Position;
        m_ReviveRing.Transform.LocalScale = Vector2.One * Maths.Lerp(OpenReviveRing, ClosedReviveRing, done);
        m_ReviveRing.Color = new Color(1f - 0.5f * done, 0.35f + 0.65f * done, 0.3f + 0.3f * done, Maths.Lerp(pulse, 0.95f, done));
    }

    /// <summary>The prompt on the screen names what the host can use. This ring is the friend's.</summary>
    private void ShowUseRing(IInteractable? thing)
    {
        m_UseRing.Enabled = thing.Exists();
        if (!thing.Exists())
            return;

        float pulse = 0.8f + 0.2f * (float)Math.Sin(5.0 * Clock.PreciseRealTime);
        m_UseRing.Transform.Position = thing.Transform.Position;
        m_UseRing.Color = CoopService.MateColor.WithAlpha(pulse);
    }
}
