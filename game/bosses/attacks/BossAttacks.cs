/*
 * Maps attack kinds to attack objects and hands them out through Get. The objects are shared: two
 * bosses that use the same kind run the same instance. So the state of a running attack lives in
 * the locals of its Execute iterator, and a field would be seen by both.
 */
using Veyldrift.Data;

namespace Veyldrift.Bosses;

/// <summary>The one object of each kind of attack.</summary>
internal static class BossAttacks
{
    private static readonly Dictionary<BossAttackKind, BossAttack> s_ByKind = new()
    {
        [BossAttackKind.Pattern]  = new PatternAttack(),
        [BossAttackKind.Charge]   = new ChargeAttack(),
        [BossAttackKind.Slam]     = new SlamAttack(),
        [BossAttackKind.Summon]   = new SummonAttack(),
        [BossAttackKind.Teleport] = new TeleportAttack(),
        [BossAttackKind.Laser]    = new LaserAttack(),
        [BossAttackKind.Rain]     = new RainAttack(),
        [BossAttackKind.Hazard]   = new HazardAttack(),
        [BossAttackKind.Jump]     = new JumpAttack(),
        [BossAttackKind.Shield]   = new ShieldAttack(),
    };

    /// <summary>An unknown kind fires a pattern.</summary>
    public static BossAttack Get(BossAttackKind kind) => s_ByKind.GetValueOrDefault(kind) ?? s_ByKind[BossAttackKind.Pattern];
}
