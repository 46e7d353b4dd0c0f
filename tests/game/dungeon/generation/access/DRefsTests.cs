/*
 * Checks the thin layer through which dungeon code reaches sound, effects, UI, haptics and the
 * run. A missing service is passed over silently, a failing one is logged once for its tag, and
 * the rules fall back to values for play outside a run. Present sends one cue of each kind, so the
 * tests can compare the calls or warnings as a whole.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Dungeon;

namespace Veyldrift.Tests;

public sealed class DRefsTests : GameTest
{
    [Fact]
    public void WithoutServicesNothingHappensAndNothingIsAllocated()
    {
        // Cues without a listener must cost no memory, so the whole round is measured and not just
        // checked for errors.
        Assert.Equal(0, Allocation.Of(() => Present("key")));
        Assert.Empty(Logged);
    }

    [Fact]
    public void CallsReachTheirServicesUnlessThereIsNothingToPresent()
    {
        Fake audio = Fake.Register<IAudioService>(), ui = Fake.Register<IUIService>(), haptics = Fake.Register<IHaptics>();
        var spark = new SceneObject("Spark");
        var fx = Fake.Register<IFxService>().Answers(nameof(IFxService.Spawn), spark);

        Assert.Same(spark, Present("key"));
        Assert.Null(Present(""));

        // The test does not pass the 0.08: the cue fills it in, as it does the null of the toast
        // and the 0.05 of the haptic pulse.
        Assert.Equal(["key", Vector2.Up, 0.5f, 0.08f], Assert.Single(audio.Calls).Arguments);
        Assert.Equal(["key", null, Color.Black], Assert.Single(ui.Calls).Arguments);
        Assert.Equal([0.7f, 0.05f], haptics.Calls[0].Arguments);
        // Five calls come from the first round. The second gets only its shake and flash through,
        // as these need no key.
        Assert.Equal(["Shake", "LightFlash", "TextPopup", "Spawn", "Shake", "LightFlash"], fx.Calls.Select(call => call.Name));
        Assert.Equal([Vector2.Up, Color.White, 1f, 2f, 3f], fx.Calls[1].Arguments);
    }

    [Fact]
    public void EveryBrokenCallIsLoggedOnceUnderItsOwnTag()
    {
        Fake.Register<IAudioService>().Fails("PlaySfx");
        Fake.Register<IFxService>().Fails("Shake").Fails("LightFlash").Fails("TextPopup").Fails("Spawn");
        Fake.Register<IUIService>().Fails("ShowToast");
        Fake.Register<IHaptics>().Fails("Pulse");

        Present("key");
        // The second round fails in the same places but must add no warning.
        Present("key");

        // In the order in which Present sends its cues, because the warnings are compared as a
        // sequence.
        string[] tags = ["sfx", "fx.shake", "fx.lightflash", "fx.text", "ui.toast", "haptics", "fx.spawn"];
        Assert.Equal(tags.Select(tag => $"[FX] {tag} failed"), Warnings.Select(warning => warning.Split(':')[0]));
    }

    [Fact]
    public void WarningsAndFailuresOfOneTagDoNotSilenceEachOther()
    {
        for (int round = 0; round < 2; round++)
        {
            DRefs.LogOnce(null, "?");
            DRefs.LogOnce(null, "door");
            // Same tag as the failure above, yet both appear in the log: warnings and failures are
            // remembered apart. The second round adds nothing.
            DRefs.WarnOnce("door", "No frame.");
        }

        Assert.True(DRefs.Try(() => { }, "door"));
        // Failure of a tag already logged: the caller still gets false, but no new line. A null
        // action also gives false, and is not logged at all.
        Assert.False(DRefs.Try(() => throw new InvalidOperationException(), "door"));
        Assert.False(DRefs.Try(null, "step"));
        Assert.Equal(["[Dungeon] ? failed: ", "[Dungeon] door failed: ", "[Dungeon] No frame."], Warnings);
    }

    /// <summary>
    /// Act 2, floor 3 gives 4 + 2 = 6. Floor 9 stops at 7, the last number before act 3, while act
    /// 8 may run on to 36. Zeros count as the first floor.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 0)]
    [InlineData(2, 3, 6)]
    [InlineData(2, 9, 7)]
    [InlineData(8, 12, 36)]
    public void OutsideARunTheGlobalFloorIsWorkedOut(int act, int floorInAct, int expected) =>
        Assert.Equal(expected, DRefs.GlobalFloor(act, floorInAct));

    /// <summary>
    /// In a run the stored floor wins, and -1 is raised to 0. Damage is 10 times the multiplier,
    /// but at least 1, so 0.05 gives 1 and not 0.5. Outside a run the same stored values are
    /// ignored.
    /// </summary>
    [Theory]
    [InlineData(true, 11, 1.5f, 11, 11, 15f)]
    [InlineData(true, -1, 0.05f, 0, 0, 1f)]
    [InlineData(false, 11, 1.5f, 6, 0, 10f)]
    public void OnlyARunInProgressSetsTheRules(bool inRun, int stored, float multiplier, int floor, int gloom, float damage)
    {
        Fake.Register<IRunService>()
            .Answers(nameof(IRunService.InRun), inRun)
            .Answers(nameof(IRunService.HostRun), new RunState { GlobalFloor = stored, Config = { GloomTier = stored } })
            .Answers(nameof(IRunService.EnemyDamageMultiplier), multiplier);

        Assert.Equal((floor, gloom, damage), (DRefs.GlobalFloor(2, 3), DRefs.GloomTier, DRefs.HazardDamage(10f)));
    }

    [Fact]
    public void ABrokenRunServiceCountsAsNoRun()
    {
        Fake.Register<IRunService>().Fails(nameof(IRunService.InRun));

        Assert.Equal((0, 10f), (DRefs.GloomTier, DRefs.HazardDamage(10f)));
        // Two reads have failed, but they share one warning.
        Assert.Single(Warnings);
    }

    [Theory]
    [InlineData(StatusType.Burn, true, 1f, 0x710)]
    [InlineData(StatusType.None, false, 0f, 0x600)]
    public void AHazardsHitHarmsEverySideAndPushesNobody(StatusType status, bool dot, float chance, int flags)
    {
        // The chance is not passed in but follows from the status: 1 for burning, 0 when there is
        // none.
        var hit = DRefs.HazardHit(5f, null, Element.Fire, status, 2f, 3f, dot);

        Assert.Equal((Team.Neutral, chance, (DamageFlags)flags), (hit.SourceTeam, hit.StatusChance, hit.Flags));
    }

    /// <summary>
    /// The order of the cues is fixed, because the tests compare against it. The effect comes last,
    /// and its object is the result, or null when none was spawned.
    /// </summary>
    private static SceneObject? Present(string key)
    {
        Cue.Sfx(key, Vector2.Up, 0.5f);
        Cue.Shake(0.3f);
        Cue.LightFlash(Vector2.Up, Color.White, 1f, 2f, 3f);
        Cue.TextPopup(Vector2.Up, key, Color.White);
        Cue.Toast(key, color: Color.Black);
        Cue.Haptic(0.7f);
        return Cue.Fx(key, Vector2.Up);
    }
}
