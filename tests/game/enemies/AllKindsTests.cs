/*
 * Spawns every enemy in the content database in turn, lets it fight for three seconds and checks
 * that killing it leaves nobody alive.
 */
using Veyldrift.Data;

namespace Veyldrift.Tests;

public sealed class AllKindsTests : EnemyTest
{
    [Fact]
    public void EveryKindFightsAndDies()
    {
        foreach (var def in ContentDB.Enemies.All)
        {
            var enemy = Spawn(def);
            StepSeconds(3);
            Assert.True(enemy.IsLiving || enemy.IsReleased, def.Id);
            Service.KillAll(silent: false);
            StepSeconds(1.5);
            Assert.Empty(Service.Alive);
            Service.DespawnAll();
        }
    }
}
