/*
 * Lets time pass on a "rift_veil" floor and checks the shades that appear there and the flicker of
 * the picture. Shades are counted by their enemy id, and locks on the hero's health keep it alive
 * while they come.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Dungeon;
using Veyldrift.Save;

namespace Veyldrift.Tests;

public sealed class RiftCurseTests : FloorTest
{
    private int Shades => Enemies.Alive.Count(enemy => enemy.Def.Id == "rift_torment");

    [Fact]
    public void ShadesComeForTheHeroAndFadeAgain()
    {
        Build("rift_veil");
        Hero.Health.InvulnerableLocks++;
        // None has come after 8.5 seconds, while the next test finds some after 10.
        StepSeconds(8.5);
        Assert.Equal(0, Shades);

        int most = 0;
        for (int second = 0; second < 60; second++)
        {
            StepSeconds(1);
            most = Math.Max(most, Shades);
            // Shades must not count for a room, or they would keep it from being cleared.
            Assert.Equal(0, Enemies.AliveCountingForRoom);
        }

        Assert.InRange(most, 1, 3);
        Hero.Health.InvulnerableLocks--;
        Hero.Health.Kill();
        StepSeconds(25);
        Assert.Equal(0, Shades);
    }

    [Fact]
    public void TheyGoWithTheirFloorAndStayAwayFromFights()
    {
        Build("rift_veil");
        Hero.Health.InvulnerableLocks++;
        StepSeconds(10);
        Assert.NotEqual(0, Shades);
        Build("rift_veil");
        // No step lies between, so they must go during Build itself.
        Assert.Equal(0, Shades);

        Visit(RoomOf(RoomType.Combat));
        StepSeconds(25);
        Assert.Equal(0, Shades);
    }

    [Fact]
    public void TheTornPictureHealsAlsoUnderAMenu()
    {
        Build("rift_veil");
        StepSeconds(4.1);
        var bands = Floor.Root.GetInChildren<GlitchBands>()!;
        Assert.True(bands.SceneObject.Active);

        // With game time stopped, the bands can only end by running on real time.
        Clock.TimeScale = 0f;
        StepSeconds(0.3);
        Assert.False(bands.SceneObject.Active);
    }

    [Theory]
    [InlineData(1f, 0.55f)]
    [InlineData(0f, 0f)]
    public void WhoeverHasTurnedTheShakingOffIsSparedTheFlickerToo(float shake, float alpha)
    {
        Profile.Load();
        // Set before Build, so that the floor starts with this setting.
        Profile.Data.Settings.ScreenShake = shake;
        Build("rift_veil");
        StepSeconds(4.03);
        Assert.Equal(alpha, Floor.Root.GetInChildren<TextureImage>()!.Color.A);
    }
}
