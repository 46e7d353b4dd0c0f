/*
 * Checks the attack frames of all enemies in the content. Findings are gathered first, so one
 * failure names them all.
 */
using Veyldrift.Data;

namespace Veyldrift.Tests;

public sealed class EnemyBodyTests : EnemyTest
{
    [Fact]
    public void ALiftedWeaponMovesNoFoesBody()
    {
        List<string> beside = [];
        foreach (var def in ContentDB.Enemies.All)
        {
            var enemy = Spawn(def);
            beside.AddRange(BodyCheck.FramesBesideBody(enemy.Animator, enemy.Clips.Attack));
            Service.DespawnAll();
        }

        Assert.Empty(beside);
    }
}
