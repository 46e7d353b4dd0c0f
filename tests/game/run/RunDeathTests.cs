/*
 * Checks what a hero's death does to the run, the saved profile and the results. A test starts a
 * run through the base class, kills the hero with Slay, steps the time and then reads Runs,
 * Profile and Result. Between the blow and the end of the run lies a short delay, so the seconds
 * stepped decide which side of it a test sees. Some tests use that gap to quit, revive the hero or
 * begin a second RunService on the same profile. Foe and Lord are minimal killers from which the
 * results take a name and a tip.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Run;
using Veyldrift.Save;

namespace Veyldrift.Tests;

public sealed class RunDeathTests : RunTest
{
    /// <summary>
    /// A boss that is secret is named "???" in the results, while its tip is the one for an
    /// ordinary boss.
    /// </summary>
    private static readonly BossDef s_Stranger = new() { Id = "hush", IsSecret = true, IsMiniBoss = true };

    /// <summary>
    /// The delay ends between 1.4 and 1.6 seconds after the blow. Until then the run is written
    /// with its current gold and marked by "run.dying", but is not offered as a saved run.
    /// Afterwards both the text and the mark are gone.
    /// </summary>
    [Fact]
    public void ADeathEndsTheRunAMomentLater()
    {
        Start();
        Run.Gold = 9;
        Slay();
        StepSeconds(1.4);
        Assert.Equal((RunPhase.Dead, true, false), (Runs.Phase, Profile.Data.HasFlag("run.dying"), Runs.HasSavedRun));
        Assert.Contains("\"Gold\":9,", Profile.Data.ActiveRunJson);

        StepSeconds(0.2);
        Assert.Equal((false, false, 1L), (Result.Won, Result.Abandoned, Profile.Data.Counter("deaths")));
        Assert.Equal((null, false), (Profile.Data.ActiveRunJson, Profile.Data.HasFlag("run.dying")));
        Assert.Single(UI.CallsOf("ShowResults"));
    }

    /// <summary>
    /// Quitting during the delay must not undo a death. The mark in the profile lets the next
    /// session settle the run as lost: of 9 gold the player keeps half, rounded down to 4.
    /// </summary>
    [Fact]
    public void WhoQuitsWhileDyingHasLostAtTheNextStart()
    {
        Start();
        Run.Gold = 9;
        Slay();
        string saved = Profile.Data.ActiveRunJson!;
        Runs.SceneObject.Destroy();
        Step();
        // Tearing the service down must leave the text as the death wrote it, since the next
        // session pays from it.
        Assert.Equal(saved, Profile.Data.ActiveRunJson);

        var next = new SceneObject("Next session").Add<RunService>();
        // The first step of the new service settles the death, before the player chooses anything.
        Step();
        Assert.Equal((false, 4, false), (Result.Abandoned, Result.GoldKept, next.HasSavedRun));
        // Nothing is left to continue, and asking for it must not pay the 4 gold or count the
        // death a second time.
        next.ContinueSavedRun();
        Assert.Equal((false, 4L, 1L), (next.InRun, Profile.Get(CurrencyType.Gold), Profile.Data.Counter("deaths")));
    }

    /// <summary>
    /// The tutorial's first death is not final, so quitting during it must leave the run to be
    /// continued and count no death.
    /// </summary>
    [Fact]
    public void WhoQuitsAtADeathThatTheTutorialForgivesFindsItAgain()
    {
        Start(mode: RunMode.Tutorial);
        Slay();
        Runs.SceneObject.Destroy();
        Step();

        var next = new SceneObject("Next session").Add<RunService>();
        Step();
        Assert.Equal((true, 0L), (next.HasSavedRun, Profile.Data.Counter("deaths")));
    }

    [Fact]
    public void TheTutorialForgivesTheFirstDeath()
    {
        var area = Fake.Register<IAreaDamage>();
        Start(mode: RunMode.Tutorial);
        Slay();
        StepSeconds(1.6);
        Assert.Equal((RunPhase.Playing, 50f, true, true), (Runs.Phase, Hero.Health.Current, Hero.Health.IsInvulnerable, Run.ReviveUsed));
        Assert.Equal(4.5f, Assert.Single(area.CallsOf("Explode"))[1]);
        Assert.Contains("\"ReviveUsed\":true,", Profile.Data.ActiveRunJson);
        Assert.False(Profile.Data.HasFlag("run.dying"));

        // The revived hero is invulnerable for a while. Without this wait the second blow would do
        // nothing.
        StepSeconds(2);
        Slay();
        StepSeconds(1.6);
        // The revive is used up, so the second death does end the run, but a tutorial death earns
        // nothing towards the lifeline.
        Assert.Equal((false, 0L), (Result.Won, Profile.Data.Counter("lifeline.points")));
    }

    [Fact]
    public void AHeroWhomOthersHaveRevivedPlaysOn()
    {
        Start();
        // The text from entering the floor, taken before the gold changes. The death overwrites it
        // with 9 gold, and the revival must put it back while the live run keeps the 9.
        string entered = Profile.Data.ActiveRunJson!;
        Run.Gold = 9;
        Slay();
        StepSeconds(1);
        // One second is still within the delay, so this revival comes in time. It does not use up
        // the run's own revive.
        Hero.Health.Revive(0.4f, 2f);
        StepSeconds(1);

        Assert.Equal((RunPhase.Playing, false, 9), (Runs.Phase, Run.ReviveUsed, Run.Gold));
        Assert.Equal((entered, false), (Profile.Data.ActiveRunJson, Profile.Data.HasFlag("run.dying")));
    }

    [Fact]
    public void ADeathBetweenTwoFloorsWaitsForTheArrival()
    {
        Start();
        Runs.AdvanceFloor();
        // The hero is protected on the way between floors. Clearing the locks lets the blow land
        // in the middle of the transition.
        Hero.Health.InvulnerableLocks = 0;
        Slay();
        // The death must not break off the transition: the phase turns to Dead only once floor 1
        // is reached.
        Assert.Equal(RunPhase.Transition, Runs.Phase);
        StepSeconds(1);

        Assert.Equal((RunPhase.Dead, 1), (Runs.Phase, Run.GlobalFloor));
    }

    [Fact]
    public void AHeldDeathDoesNotEndTheRun()
    {
        Start();
        // While the hero waits for help the countdown does not end the run, even after 3 seconds,
        // twice the usual delay.
        Party.Own.AwaitsHelp = true;
        Slay();
        StepSeconds(3);

        Assert.Equal(RunPhase.Playing, Runs.Phase);
    }

    /// <summary>
    /// The rows fix which tip wins. A common enemy gives "grow" in act 1 and "dodge" in act 3, but
    /// "flask" if a charge was left unused. The reaper's own tip comes before the flask, as its row
    /// also has one charge left.
    /// </summary>
    [Theory]
    [InlineData("enemy", 1, 0, "Stray Dog", "grow")]
    [InlineData("enemy", 3, 0, "Stray Dog", "dodge")]
    [InlineData("enemy", 3, 1, "Stray Dog", "flask")]
    [InlineData("elite", 3, 0, "Stray Dog", "elites")]
    [InlineData("boss", 3, 0, "Tall Man", "damage")]
    [InlineData("stranger", 3, 0, "???", "damage")]
    [InlineData("reaper", 3, 1, "The Veyl Reaper", "reaper")]
    [InlineData("hazard", 5, 0, "The dungeon itself", "hazard")]
    public void TheResultsNameTheKillerAndGiveAdvice(string killer, int act, int flasks, string name, string tip)
    {
        // The reaper was met in the run before.
        ReaperRule.MetThisRun = true;
        Start();
        (Run.Act, Run.FlaskCharges) = (act, flasks);
        // Run state and potion service are given the same charges, so the tip does not depend on
        // which of them is asked.
        Fake.Register<IPotionService>().Answers("FlaskCharges", flasks);
        var body = new SceneObject("Killer");
        if (killer is "enemy" or "elite")
            body.Add<Foe>().IsElite = killer == "elite";
        else if (killer != "hazard")
            body.Add<Lord>().Def = killer == "stranger" ? s_Stranger : new() { Id = killer == "boss" ? "tall_man" : "veyl_reaper" };

        // The blow comes from a claw that belongs to the body, so the killer is not on the source
        // itself and must be found from there. The hazard has no such component and is known by
        // its flag alone.
        Slay(new SceneObject("Claw", body), killer == "hazard" ? DamageFlags.Hazard : DamageFlags.None);
        StepSeconds(1.6);

        Assert.Equal((name, "ui.run.death_tip." + tip), (Result.KilledBy, Result.DeathTipKey));
    }

    /// <summary>
    /// Each player's killer is kept apart: the friend falls to a boss, the hero to a blow without a
    /// source, which the results call "The dark".
    /// </summary>
    [Fact]
    public void TheFriendHasItsOwnKiller()
    {
        Start();
        var friend = FakeHero.SpawnFriend();
        Party.OpenSeat(new RunState { FlaskCharges = 0 });
        Fake.Register<IPotionService>();
        var lord = new SceneObject("Lord").Add<Lord>();
        lord.Def = new BossDef { Id = "osric" };
        friend.Health.TakeDamage(DamageInfo.Simple(500f, Team.Enemy, lord.SceneObject));
        Slay();
        StepSeconds(1.6);

        Assert.Equal(("The dark", "King Osric"), (Result.KilledBy, Result.FriendKilledBy));
        Assert.Equal(("boss.osric.name", "ui.run.death_tip.damage"), (Result.FriendKilledByKey, Result.FriendDeathTipKey));
    }

    /// <summary>
    /// 500 damage is more than the hero's health, so one blow kills unless the hero is
    /// invulnerable.
    /// </summary>
    private void Slay(SceneObject? source = null, DamageFlags flags = DamageFlags.None) =>
        Hero.Health.TakeDamage(DamageInfo.Simple(500f, Team.Enemy, source) with { Flags = flags });

    /// <summary>
    /// Def and IsElite decide the name and the tip. Health is null, so anything that read the
    /// killer's health would throw.
    /// </summary>
    private sealed class Foe : Component, IEnemy
    {
        public EnemyDef Def { get; } = new() { Id = "stray_dog" };
        public Health Health => null!;
        public bool IsElite { get; set; }
        public bool CountsForRoom => false;
        public bool IsAlive => true;
        public bool Striking => false;

        public void Push(Vector2 velocity, float seconds) { }
    }

    private sealed class Lord : Component, IBoss
    {
        /// <summary>
        /// Null until a test sets it, which must happen before the blow.
        /// </summary>
        public BossDef Def { get; set; } = null!;
        public Health Health => null!;
        public int Phase => 0;
        public int PhaseCount => 1;
        public bool IsAlive => true;
        public bool IsIntroPlaying => false;
    }
}
