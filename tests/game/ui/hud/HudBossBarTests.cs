/*
 * Checks the boss bar from its entrance to its leaving, for a host and for a guest. The
 * constructor joins a real Health to a fake boss of three phases, shows the bar and steps 0.4
 * seconds so that it has slid in. Tests then change the fake's answers or the health and step
 * again, since the bar reads the boss as time passes.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.Net;
using Veyldrift.UI;

namespace Veyldrift.Tests;

public sealed class HudBossBarTests : HudTest
{
    private readonly Health m_Health;
    private readonly Fake m_Boss;

    public HudBossBarTests()
    {
        m_Health = new SceneObject("Boss").Add<Health>();
        m_Health.Setup(Team.Enemy, 100f, boss: true);
        var boss = Fake.Of<IBoss>();
        m_Boss = ((Fake)(object)boss).Answers("Health", m_Health).Answers("PhaseCount", 3);
        m_Boss.Answers("Def", new BossDef { Id = "x", Phases = [new(), new() { HealthThreshold = 0.6f }, new() { HealthThreshold = 0f }] });
        Ui.ShowBossBar(boss);
        Step(4, 0.1);
    }

    [Fact]
    public void ItLeavesAMomentAfterTheBossFell()
    {
        Assert.Equal(Vector2.Zero, Find("BossBar/Slide").AnchoredPosition);
        m_Health.TakeDamage(new DamageInfo { Amount = 1000f });
        // After 1.5 seconds the bar is still there; after 2.1 it is gone.
        Step(15, 0.1);
        Assert.True(Shows("BossBar"));

        Step(6, 0.1);
        Assert.False(Shows("BossBar"));
    }

    [Fact]
    public void ItsTitleMakesRoomOnceTheFightIsUnderWay()
    {
        var title = Get<CanvasText>("BossBar/Slide/Title");
        Assert.Equal(1f, title.Color.A);
        // The title holds for three seconds while the intro plays, and the same time without an
        // intro fades it out.
        m_Boss.Answers("IsIntroPlaying", true);
        Step(30, 0.1);
        Assert.Equal(1f, title.Color.A);

        m_Boss.Answers("IsIntroPlaying", false);
        Step(30, 0.1);
        Assert.Equal(0f, title.Color.A);
    }

    [Fact]
    public void AGuestWhoComesIntoAFightSeesWhatIsOnThere()
    {
        // The constructor's bar is put away first, so one that shows later must come from the
        // guest's seat.
        Ui.HideBossBar();
        Step(10, 0.1);
        Assert.False(Shows("BossBar"));
        GuestSeat.Active = GuestSeat.InRun = true;
        GuestSeat.Boss = (IBoss)(object)m_Boss.Answers("IsAlive", true);
        GuestSeat.Prompt = new SceneObject("Chest").Add<GuestPrompt>();
        GuestSeat.RaiseChanged();
        Step(4, 0.1);

        // On the way into the host's world the display was put away, and its parts with it.
        Ui.HideBossBar();
        Ui.SetInteractPrompt(null);
        Step(10, 0.1);
        // Nothing was raised after the hiding, so the HUD has to bring both back from what the
        // seat still holds.
        Assert.True(Shows("BossBar"));
        Assert.True(Shows("Prompt"));

        GuestSeat.Boss = null;
        GuestSeat.Prompt = null;
        Step(10, 0.1);
        Assert.False(Shows("BossBar"));
        Assert.False(Shows("Prompt"));
    }

    [Fact]
    public void ItsNameFollowsTheLanguage()
    {
        ContentDB.EnsureInitialized();
        var lord = ContentDB.Bosses.Get("rotfather")!;
        // The bar was shown with another definition and before the change of language, so the name
        // has to be read anew.
        m_Boss.Answers("Def", lord);
        Loc.SetLanguage(Language.Spanish);
        Step();
        Assert.Equal(CoreText.Upper(CoreText.Name(lord)), Get<CanvasText>("BossBar/Slide/Name").Text);
    }

    [Fact]
    public void PhasesAreMarkedWhereTheyBeginAndLightUp()
    {
        // The second phase begins at 0.6 of health, which is 144 along a bar 240 wide. The last
        // has a threshold of 0, and its tick is switched off.
        Assert.Equal(0.6f * 240f, Find("BossBar/Tick0").AnchoredPosition.X);
        Assert.False(Get<Image>("BossBar/Tick1").Enabled);

        var pip = Get<Image>("BossBar/Pip1");
        var dim = pip.Color;
        m_Boss.Answers("Phase", 1);
        Step();
        Assert.NotEqual(dim, pip.Color);
    }
}
