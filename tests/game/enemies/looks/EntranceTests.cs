/*
 * Checks the entrance of an enemy spawned with its effect: it starts invisible, grows past its
 * full size by 8.5 percent and then settles. Blows are ignored during the first 34 steps and land
 * once it stands there.
 */
namespace Veyldrift.Tests;

public sealed class EntranceTests : EnemyTest
{
    [Fact]
    public void WhoIsCalledUpCannotBeHurtBeforeItStandsThere()
    {
        var enemy = Spawn("skeleton", new() { PlaySpawnFx = true });
        float full = enemy.VisualScale, largest = 0f;
        Assert.Equal(0f, enemy.BodyRenderer.Color.A);
        for (int frame = 0; frame < 34; frame++)
        {
            Step();
            largest = MathF.Max(largest, enemy.VisualRoot.Transform.LocalScale.X / full);
            Assert.True(enemy.Health.TakeDamage(HitOf(1f)).Ignored);
        }

        Assert.Equal(1.085f, largest, 0.01f);
        StepSeconds(0.5);
        Assert.Equal(full, enemy.VisualRoot.Transform.LocalScale.X, 0.05f);
        Assert.Equal(1f, enemy.BodyRenderer.Color.A);
        Assert.True(enemy.Health.TakeDamage(HitOf(1f)).Landed);
    }
}
