/*
 * Checks how the hero's aim follows from its intent, the aim setting and the foes around it. Each
 * test sets an intent or a setting, steps the game so that the hero takes it in, and then reads
 * the aim direction or the target. Foes are bare transforms put into the shared list
 * ExtraAimTargets.All.
 */
using Veyldrift.Contracts;
using Veyldrift.Save;

namespace Veyldrift.Tests;

public sealed class AimTests : HeroTest
{
    /// <summary>
    /// The foe stands straight to the right, at angle 0, so the angle read back shows the pull: 20
    /// is untouched, 17 is bent by 3 and 0 points right at the foe.
    /// </summary>
    private static readonly Vector2 s_NearlyRight = Vector2.FromAngle(20f);

    [Theory]
    [InlineData(AimMode.AutoAim, false, 0f)]
    [InlineData(AimMode.Hybrid, false, 8f)]
    [InlineData(AimMode.Manual, false, 20f)]
    [InlineData(AimMode.AutoAim, true, 17f)]
    [InlineData(AimMode.Hybrid, true, 20f)]
    public void TheSettingBendsTheAimTowardsAFoe(AimMode setting, bool byMouse, float degrees)
    {
        Profile.Data.Settings.Aim = setting;
        AddFoe(Hero.HandPosition + 4f * Vector2.Right);
        Intent = new() { AimActive = true, Aim = s_NearlyRight, AimFromMouse = byMouse };
        Step(2);

        Assert.Equal(degrees, Hero.AimDirection.Angle, 0.2f);
    }

    [Fact]
    public void WithoutAFoeTheHeroAimsWhereItWalksAndKeepsThatWhenItStops()
    {
        Intent = new() { Move = Vector2.Up };
        Step();
        Intent = default;
        Step();

        Assert.Equal(Vector2.Up, Hero.AimDirection);
        Assert.False(Hero.AimEngaged);
    }

    [Fact]
    public void AnIdleHeroTurnsToAFoeByItselfUnlessTheSettingSaysNo()
    {
        var foe = AddFoe(new(-3f, 0f));
        Step();
        Assert.Equal(foe, Hero.AimTarget);
        Assert.True(Hero.AimDirection.X < -0.9f);

        Profile.Data.Settings.Aim = AimMode.Manual;
        Step();
        Assert.Null(Hero.AimTarget);
    }

    private static Transform AddFoe(Vector2 aimPoint)
    {
        // The transform marks the feet, so the offset is taken off to bring the body to aimPoint.
        var foe = new SceneObject("Foe", null, aimPoint - CombatSystems.CombatUtil.FeetToBody).Transform;
        ExtraAimTargets.All.Add(foe);
        return foe;
    }
}
