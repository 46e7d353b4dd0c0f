/*
 * Supplies a boss without a fight: Of puts the component and its Health on a new scene object, and
 * the other members read from them.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Data;

namespace Veyldrift.Gallery;

/// <summary>A boss that is only its name and its health.</summary>
internal sealed class ShownBoss : Component, IBoss
{
    public BossDef Def { get; private set; } = null!;
    public Health Health { get; private set; } = null!;
    /// <summary>
    /// Counts from 0; exactly half health is still phase 0.
    /// </summary>
    public int Phase => Health.Normalized < 0.5f ? 1 : 0;
    public int PhaseCount => 3;
    public bool IsAlive => Health.IsAlive;
    public bool IsIntroPlaying => false;

    /// <summary>
    /// Def and Health are null until set here.
    /// </summary>
    public static ShownBoss Of(BossDef def)
    {
        var boss = new SceneObject("Boss").Add<ShownBoss>();
        boss.Def = def;
        boss.Health = boss.SceneObject.Add<Health>();
        boss.Health.Setup(Team.Enemy, 1000f, boss: true);
        return boss;
    }
}
