using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.Run;
using Veyldrift.UI;

namespace Veyldrift.Net;

/// <summary>What the guest sees over the host's world beside the usual display: the boss, that the hero is down, and that the host pauses.</summary>
public sealed class NetGuestHud : Component
{
    private const int CanvasOrder = 10;
    private const string KeyDown = "ui.net.down";
    private const string KeyHostPaused = "ui.net.host_paused";
    private const string UnknownHost = "?";

    private static readonly Vector2 s_BossSize = new(260f, 26f);
    private static readonly Vector2 s_NoticeSize = new(420f, 24f);

    private static readonly Color s_BossColor = new(0.75f, 0.12f, 0.16f);
    private static readonly Color s_DownColor = new(1f, 0.45f, 0.4f);
    private static readonly Color s_MateColor = new(0.4f, 0.88f, 1f);
    private static readonly Color s_Shadow = Color.Black.WithAlpha(0.9f);

    private FadeGroup m_All = null!;
    private UIRect m_Boss = null!;
    private CanvasText m_BossName = null!;
    private UIKit.Bar m_BossBar = null!;
    private CanvasText m_Down = null!;
    private CanvasText m_HostPaused = null!;

    public static NetGuestHud Create(SceneObject parent) => new SceneObject("[NetGuestHud]", parent).Add<NetGuestHud>();

    /// <summary>The name that the notice of a pause tells.</summary>
    public void SetHost(string? hostName) =>
        m_HostPaused.SceneObject.Get<LocalizedText>()!.SetArgs(string.IsNullOrEmpty(hostName) ? UnknownHost : hostName);

    /// <summary>Hidden behind the results and films, which would let it shine through.</summary>
    public void SetShown(bool shown) => m_All.Alpha = shown ? 1f : 0f;

    public void SetHostPaused(bool paused) => m_HostPaused.Rect.Active = paused;

    public void Apply(in GuestHud hud)
    {
        m_Down.Rect.Active = hud.Down;
        m_Boss.Active = ContentDB.Bosses.TryGet(hud.BossId, out var boss);
        if (boss is null)
            return;

        string name = SecretMinis.IsHidden(boss) ? Loc.T("ui.bosses.unknown_name") : CoreText.Name(boss);
        m_BossName.Text = hud.BossPhases > 1 ? $"{name}  {RunMath.Roman(hud.BossPhase + 1)}/{RunMath.Roman(hud.BossPhases)}" : name;
        m_BossBar.Set(hud.Boss01);
    }

    protected override void OnCreated()
    {
        var canvas = UIKit.CreateCanvas("NetGuestHud", CanvasOrder, SceneObject);
        canvas.CatchesPointer = false;
        var safe = UIKit.SafeArea(canvas.Rect);
        m_All = safe.Add<FadeGroup>();

        m_Boss = safe.AddChild("Boss").Place(Anchor.Top, s_BossSize, new(0f, -8f));
        m_BossName = UIKit.Text(m_Boss, null, 10f, UITheme.Ember, TextAlignment.Top, "Name");
        m_BossName.Rect.Place(Anchor.Top, new(s_BossSize.X, 12f));
        UIKit.FitLine(m_BossName, min: 8f, max: 10f);
        CoreTextFx.DropShadow(m_BossName, s_Shadow);
        m_BossBar = UIKit.CreateBar(m_Boss, s_BossColor);
        m_BossBar.Root.Place(Anchor.Top, new(s_BossSize.X, 9f), new(0f, -14f));
        m_Boss.Active = false;

        // Below the hero: the floor's name, a new level and the bosses' cards come above it.
        m_Down = AddNotice(safe, "Down", KeyDown, s_DownColor, height: -50f);
        m_HostPaused = AddNotice(safe, "HostPaused", KeyHostPaused, s_MateColor, height: -74f);
        m_HostPaused.IsRich = false;
        SetHost(null);
    }

    protected override void OnTick(float deltaTime) => m_BossBar.Tick(Clock.RealDeltaTime);

    private static CanvasText AddNotice(UIRect safe, string name, string key, Color color, float height)
    {
        var notice = UIKit.LocText(safe, key, 16f, color, name: name);
        notice.Rect.Place(Anchor.Middle, s_NoticeSize, new(0f, height));
        CoreTextFx.DropShadow(notice, s_Shadow);
        notice.Rect.Active = false;
        return notice;
    }
}
