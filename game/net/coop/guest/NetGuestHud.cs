/*
 * Shows up to three lines of text in the middle of the guest's screen: one for the guest's own
 * fallen hero, and two for the host's pause and the question that the host is being asked.
 * OnCreated builds them all hidden, and SetDown and SetHostPause then switch them one by one.
 * SetShown fades the whole group instead, so a notice keeps its own state while the group is
 * hidden. The setters use the texts that OnCreated makes and cannot run before it.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.Run;
using Veyldrift.UI;

namespace Veyldrift.Net;

/// <summary>What the guest sees over the host's world beside the usual display: that the hero is down, and that the host pauses.</summary>
public sealed class NetGuestHud : Component
{
    private const int CanvasOrder = 10;
    private const string KeyDown = "ui.net.down";
    private const string KeyHostPaused = "ui.net.host_paused";
    private const string KeyHostChooses = "ui.coop.vote_waiting";
    private const string KeyRiftAsked = "ui.run.rift_title";
    private const string KeyGateAsked = "ui.run.gate_title";
    private const string UnknownHost = "?";

    private static readonly Vector2 s_NoticeSize = new(420f, 24f);

    private static readonly Color s_DownColor = new(1f, 0.45f, 0.4f);
    private static readonly Color s_Shadow = Color.Black.WithAlpha(0.9f);

    private string m_HostName = UnknownHost;
    private HostPause m_Pause;
    private FadeGroup m_All = null!;
    private CanvasText m_Down = null!;
    private CanvasText m_HostPaused = null!;
    private CanvasText m_HostAsked = null!;

    public static NetGuestHud Create(SceneObject parent) => new SceneObject("[NetGuestHud]", parent).Add<NetGuestHud>();

    /// <summary>The name that the notice of a pause tells.</summary>
    public void SetHost(string? hostName)
    {
        // A null or empty name becomes the question mark, so the notice always has something to
        // put in its text.
        m_HostName = string.IsNullOrEmpty(hostName) ? UnknownHost : hostName;
        m_HostPaused.SceneObject.Get<LocalizedText>()!.SetArgs(m_HostName);
    }

    /// <summary>Hidden behind the results and films, which would let it shine through.</summary>
    public void SetShown(bool shown) => m_All.Alpha = shown ? 1f : 0f;

    internal void SetHostPause(HostPause pause)
    {
        if (pause == m_Pause)
            return;

        m_Pause = pause;
        // The first line shows for every pause, the second only for Rift and Gate. A Choice thus
        // shows the waiting line alone.
        m_HostPaused.Rect.Active = pause != HostPause.None;
        UIKit.Localize(m_HostPaused, pause == HostPause.Menu ? KeyHostPaused : KeyHostChooses);
        m_HostAsked.Rect.Active = pause is HostPause.Rift or HostPause.Gate;
        // For None, Menu and Choice this picks the gate's key too, which does no harm because the
        // line is inactive then.
        UIKit.Localize(m_HostAsked, pause == HostPause.Rift ? KeyRiftAsked : KeyGateAsked);
        // The key of the notice may have changed just above, so the name is handed to it again.
        SetHost(m_HostName);
    }

    public void SetDown(bool down) => m_Down.Rect.Active = down;

    protected override void OnCreated()
    {
        var canvas = UIKit.CreateCanvas("NetGuestHud", CanvasOrder, SceneObject);
        // The notices lie over the game, and clicks have to reach what is beneath them.
        canvas.CatchesPointer = false;
        var safe = UIKit.SafeArea(canvas.Rect);
        m_All = safe.Add<FadeGroup>();

        // Below the hero: the floor's name, a new level and the bosses' cards come above it.
        m_Down = AddNotice(safe, "Down", KeyDown, s_DownColor, height: -50f);
        m_HostPaused = AddNotice(safe, "HostPaused", KeyHostPaused, Party.Friend.Color, height: -74f);
        // The host's name comes from another device, so markup in it is shown as plain characters.
        m_HostPaused.IsRich = false;
        // Only 18 below the line before, while a notice is 24 high: the boxes overlap by 6, and
        // the smaller type keeps the lines apart.
        m_HostAsked = AddNotice(safe, "HostAsked", KeyGateAsked, Party.Friend.Color, height: -92f);
        m_HostAsked.Size = 10f;
        // Fills the notice with the question mark until SetHost is called with a name.
        SetHost(null);
    }

    private static CanvasText AddNotice(UIRect safe, string name, string key, Color color, float height)
    {
        var notice = UIKit.LocText(safe, key, 16f, color, name: name);
        notice.Rect.Place(Anchor.Middle, s_NoticeSize, new(0f, height));
        CoreTextFx.DropShadow(notice, s_Shadow);
        notice.Rect.Active = false;
        return notice;
    }
}
