/*
 * Checks which lines a guest's HUD shows for a fallen hero and a paused host. Each test calls
 * setters, then compares Shown, which runs a frame and gathers the visible labels. The HUD keeps
 * the host's name and pause, so the steps of a test build on each other.
 */
using Veyldrift.Net;

namespace Veyldrift.Tests;

public sealed class NetGuestHudTests : ContentTest
{
    private readonly NetGuestHud m_Hud;

    public NetGuestHudTests() => m_Hud = NetGuestHud.Create(new SceneObject("Session"));

    [Fact]
    public void AFallenHeroReadsThatHelpMayCome()
    {
        m_Hud.SetDown(true);
        Assert.Equal(["You are down: your partner can revive you"], Shown);
    }

    [Fact]
    public void ThePauseNamesTheHost()
    {
        m_Hud.SetHostPause(HostPause.Menu);
        Assert.Equal(["? paused the game"], Shown);
        // The name comes while the pause is showing, so the line has to change with it, and the
        // tag must stay as typed.
        m_Hud.SetHost("<b>Anna");
        Assert.Equal(["<b>Anna paused the game"], Shown);
        m_Hud.SetHostPause(HostPause.Choice);
        Assert.Equal(["Waiting for <b>Anna…"], Shown);
        m_Hud.SetHostPause(HostPause.Rift);
        Assert.Equal(["Waiting for <b>Anna…", "Enter the rift?"], Shown);
        m_Hud.SetHostPause(HostPause.None);
        Assert.Empty(Shown);
    }

    private IEnumerable<string> Shown
    {
        get
        {
            Step();
            var texts = new List<CanvasText>();
            m_Hud.SceneObject.GetAllInChildren(texts);
            return texts.Where(static text => text.IsActiveAndEnabled && text.SceneObject.Name is "Down" or "HostPaused" or "HostAsked")
                .Where(static text => text.SceneObject.IsActiveInScene).Select(static text => text.Text);
        }
    }
}
