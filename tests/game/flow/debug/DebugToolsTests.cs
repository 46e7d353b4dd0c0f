/*
 * Drives the testers' commands against the whole game in a development host and checks their
 * effect on the real services. The constructor steps through the startup, after which the debug
 * tools exist and the game can be used. Tests that need a hero or a floor call EnterRun first,
 * since Run and Hero have nothing to return before it. The results are read from the services and
 * the profile rather than from the tools alone.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Dungeon;
using Veyldrift.Flow;
using Veyldrift.Save;
using Veyldrift.UI;

namespace Veyldrift.Tests;

/// <summary>The testers' commands on the whole game.</summary>
public sealed class DebugToolsTests : HostedTest
{
    public DebugToolsTests() : base(new HostOptions { IsDevelopment = true }, Startup.Stages) => Step(60);

    /// <summary>
    /// Looked up anew at each use, because the object comes into being during startup.
    /// </summary>
    private static DebugTools Tools => FlowRuntime.Debug!;

    private static RunState Run => GameServices.Get<IRunService>()!.HostRun!;

    private static IPlayer Hero => Party.Acting.Hero!;

    [Fact]
    public void ThePanelOpensByKeyOrFourFingersOnce()
    {
        Assert.False(Tools.Visible);
        SimulatedInput.Tap(Key.Backquote);
        Step();
        Assert.True(Tools.Visible);

        // Four fingers switch the panel like the key does. Holding them for five frames must
        // switch it once, and one finger has to be lifted and put down again for the next time.
        for (int finger = 0; finger < 4; finger++)
            SimulatedInput.PutFinger(finger, new(100f * finger, 50f));
        Step(5);
        Assert.False(Tools.Visible);

        SimulatedInput.LiftFinger(3);
        Step(2);
        SimulatedInput.PutFinger(3, new(300f, 50f));
        Step(2);
        Assert.True(Tools.Visible);
    }

    [Fact]
    public void TheProfileIsResetOnlyByASecondPressSoonAfter()
    {
        Tools.AddCurrency("gold", 10000);
        Tools.UnlockAllClasses();
        Assert.Equal(10000, Profile.Get("gold"));
        Assert.All(ContentDB.Classes.All, hero => Assert.True(GameServices.Get<IProgressionService>()!.IsClassUnlocked(hero.Id)));

        Tools.ResetProfile();
        // 31 steps of 0.1 seconds let the first press expire, so the next one counts as a first
        // press again.
        Step(31, 0.1);
        Tools.ResetProfile();
        // Opening the panel also takes back a pending press. The reset below is thus a first press
        // and leaves the gold; the one after it clears the profile.
        Tools.SetVisible(true);
        Tools.ResetProfile();
        Assert.Equal(10000, Profile.Get("gold"));
        Tools.ResetProfile();
        Assert.Equal(0, Profile.Get("gold"));
    }

    [Fact]
    public void TheHeroIsSafeHealedTaughtAndKilled()
    {
        EnterRun();
        Tools.SetGodMode(true);
        Tools.SetGodMode(true);
        // Switching on twice must take one lock, or switching off once would leave the hero
        // invulnerable.
        Assert.Equal(1, Hero.Health.InvulnerableLocks);

        Hero.Health.SetShare(0.2f);
        Tools.HealPlayer();
        Assert.Equal(1f, Hero.Health.Normalized);

        int level = GameServices.Get<IProgressionService>()!.Level(Hero.ClassId);
        Tools.AddXp(fullLevel: true);
        Assert.Equal(level + 1, GameServices.Get<IProgressionService>()!.Level(Hero.ClassId));

        // Kept from before the kill, so that the check does not depend on the acting hero still
        // being there.
        var health = Hero.Health;
        Tools.KillPlayer();
        // The hero was invulnerable until now, so killing has to end god mode too.
        Assert.False(Tools.GodMode);
        Assert.False(health.IsAlive);
    }

    [Fact]
    public void BossesComeAndGoAndFloorsPass()
    {
        EnterRun();
        Tools.SetGodMode(true);
        var bosses = GameServices.Get<IBossService>()!;
        foreach (bool isMini in new[] { true, false })
        {
            Tools.SpawnBoss(isMini);
            Assert.Equal(isMini, bosses.Active!.Def.IsMiniBoss);
            Tools.KillBoss();
            Assert.False(bosses.Active.Exists());
        }

        Assert.True(Tools.SpawnSecretHere("old_gullet"));
        Assert.True(bosses.Active!.Def.IsSecret);
        Tools.KillBoss();
        Assert.True(Tools.ClearSecretFlags() > 0);

        // An unknown id falls back to "any", so the next floor must still carry a secret opponent,
        // which the last line checks.
        Assert.Equal("any", Tools.ForceSecretNextFloor("nobody"));
        int floor = Run.GlobalFloor;
        Tools.NextFloor();
        Step(300);
        Assert.Equal(floor + 1, Run.GlobalFloor);
        Assert.NotNull(((DungeonService)GameServices.Get<IDungeonService>()!).Floor!.SecretMiniId);
    }

    [Fact]
    public void ARiftIsEnteredAndItsGearHandedOut()
    {
        EnterRun();
        Assert.True(Tools.GrantRiftExclusives() > 0);

        string rift = ContentDB.Biomes.All.Last(static biome => biome.IsRift).Id;
        Assert.True(Tools.EnterRift(rift));
        // The tool only asks at first. The question needs time to appear, and the rift is entered
        // after it is confirmed.
        Step(90);
        Confirm();
        Step(300);
        Assert.Equal(rift, Run.BiomeId);
        // Refused, as the run is already in this rift.
        Assert.False(Tools.EnterRift(rift));
    }

    [Fact]
    public void ARiftOpensInARoomOfFightsAndTheFightCanBeEnded()
    {
        EnterRun();
        // The starting place is no room of fights, so a portal is refused there.
        Assert.False(Tools.OpenRiftPortalHere());

        // The hero stands among enemies for 240 frames until they have appeared, and must survive
        // that.
        Tools.SetGodMode(true);
        Hero.Teleport(GameServices.Get<IDungeonService>()!.Rooms.First(static room => room.Type == RoomType.Combat).Center);
        Step(240);
        var enemies = GameServices.Get<IEnemyService>()!;
        Assert.NotEmpty(enemies.Alive);
        Tools.KillAllEnemies();
        Assert.Empty(enemies.Alive);

        Assert.True(Tools.OpenRiftPortalHere());
        Assert.True(GameServices.Get<IRunService>()!.RiftEnterable);
    }

    [Fact]
    public void TimeTheFrameCounterAndTheTownObey()
    {
        EnterRun();
        Tools.SetTimeScale(0.25f);
        Assert.Equal(0.25f, Clock.TimeScale);
        Tools.SetTimeScale(1f);
        Tools.ToggleFps();
        Assert.True(FlowRuntime.Overlay!.Fps.Visible);
        Tools.GoToHub();
        Step(180);
        Assert.Equal(GameState.Hub, FlowRuntime.Flow!.State);
    }

    [Fact]
    public void TheForcedRoomAndTheForcedHunterGoRound()
    {
        var rooms = new List<string>();
        var hunters = new List<string>();
        do
        {
            Tools.CycleForcedRoom();
            // Each press moves one entry on, and the round is complete when "off" comes up. Ending
            // there also leaves nothing forced in the static settings.
            rooms.Add(DebugTools.ForcedRoomName);
        }
        while (rooms[^1] != "off");
        do
        {
            Tools.CycleSecretForce();
            hunters.Add(DebugTools.SecretForceName);
        }
        while (hunters[^1] != "off");

        // The 20 names include the closing "off", so the last real room is the one before it.
        Assert.Equal(20, rooms.Count);
        Assert.Equal("EventCampfire", rooms[0]);
        Assert.Equal("AmbientLava", rooms[^2]);
        Assert.Equal(["any", .. ContentDB.Bosses.All.Where(static boss => boss.IsSecret).Select(static boss => boss.Id), "off"], hunters);
    }

    /// <summary>
    /// Presses the real button in the middle of its place on the screen, so the question must be
    /// visible and reachable. Single also fails if there is no such button or more than one.
    /// </summary>
    private void Confirm()
    {
        Step(30);
        var buttons = new List<Button>();
        ((UIService)GameServices.Get<IUIService>()!).SceneObject.GetAllInChildren(buttons);
        SimulatedInput.Click(buttons.Single(static button => button.SceneObject.Name == "Confirm").Rect.ScreenRect.Center);
        Step();
    }

    private void EnterRun()
    {
        FlowRuntime.Flow!.StartRun(new RunConfig { Seed = 5 });
        // The state becomes Run while the screen is still dark, so the end of the transition has
        // to be awaited as well.
        StepUntil(static () => FlowRuntime.Flow!.State == GameState.Run && !FlowRuntime.Flow.IsTransitioning);
        Assert.Equal(GameState.Run, FlowRuntime.Flow.State);
    }
}
