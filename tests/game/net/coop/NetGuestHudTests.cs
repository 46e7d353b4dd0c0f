using Veyldrift.Data;
using Veyldrift.Net;

namespace Veyldrift.Tests;

public sealed class NetGuestHudTests : ContentTest
{
    private readonly NetGuestHud m_Hud;

    public NetGuestHudTests() => m_Hud = NetGuestHud.Create(new SceneObject("Session"));

    [Fact]
    public void TheBossIsShownWithItsPhase()
    {
        string id = ContentDB.Bosses.All.First(static boss => !boss.IsMiniBoss).Id, name = NameOf(id);
        m_Hud.Apply(new GuestHud { BossId = id, Boss01 = 0.5f, BossPhase = 1, BossPhases = 3 });
        Assert.Equal([$"{name}  II/III"], Shown);

        m_Hud.Apply(new GuestHud { BossId = id, BossPhases = 1 });
        Assert.Equal([name], Shown);
        m_Hud.Apply(new GuestHud { BossId = "no_such_boss", Down = true });
        Assert.Equal(["You are down: your partner can revive you"], Shown);
    }

    [Fact]
    public void ThePauseNamesTheHost()
    {
        m_Hud.SetHostPaused(true);
        Assert.Equal(["? paused the game"], Shown);
        m_Hud.SetHost("<b>Anna");
        Assert.Equal(["<b>Anna paused the game"], Shown);
        m_Hud.SetHostPaused(false);
        Assert.Empty(Shown);
    }

    private static string NameOf(string id) => UI.CoreText.Name(ContentDB.Bosses[id]);

    private IEnumerable<string> Shown
    {
        get
        {
            Step();
            var texts = new List<CanvasText>();
            m_Hud.SceneObject.GetAllInChildren(texts);
            return texts.Where(static text => text.IsActiveAndEnabled && text.SceneObject.Name is "Name" or "Down" or "HostPaused")
                .Where(static text => text.SceneObject.IsActiveInScene).Select(static text => text.Text);
        }
    }
}
