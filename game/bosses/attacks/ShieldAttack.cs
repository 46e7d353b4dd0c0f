/*
 * Winds up, calls minions into an even ring if the attack asks for them, and raises the shield
 * last with those that really appeared. The number of holders, not the number asked for, decides
 * how long the shield is set to last.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;

namespace Veyldrift.Bosses;

/// <summary>Raises a shield, which minions may hold up.</summary>
internal sealed class ShieldAttack : BossAttack
{
    private const int MostMinions = 6;
    private const float ShortestWindup = 0.3f;
    private const float BetweenSeconds = 0.1f;
    private const float AfterSeconds = 0.4f;
    private const float HeldShieldSeconds = 14f;

    public override bool CanUse(BossController boss, BossAttackDef attack) => !boss.Shield.IsUp;

    public override IEnumerator<Wait> Execute(BossController boss, BossAttackDef attack)
    {
        yield return boss.Windup(MathF.Max(ShortestWindup, attack.Telegraph), sound: true);

        boss.Sfx(KeyOr(attack.SfxKey, "sfx.boss_roar"), 0.8f);
        boss.Figure.Punch(1.15f, 0.88f);
        // Zero is allowed here and means a plain shield without minions.
        int count = Math.Clamp(attack.Count, 0, MostMinions);
        var holders = new List<IEnemy>(count);
        // If there is no enemy service or no kind to summon, the list stays empty and the plain
        // shield follows.
        if (count > 0 && BossSvc.Enemies is not null && BossSummons.Pick(boss, attack.SummonId) is { } kind)
        {
            float start = boss.Rng.Range(0f, 360f);
            for (int i = 0; i < count; i++)
            {
                var wish = boss.Position + (boss.BodyRadius + 3f) * Vector2.FromAngle(360f / count * i + start);
                var minion = boss.Summon(kind, boss.FindFreePoint(wish, 0.4f, 2f));
                // A summon that yields nothing must not count as a holder, or it would earn the
                // longer time.
                if (minion.Exists())
                    holders.Add(minion);
                yield return boss.Wait(BetweenSeconds);
            }
        }

        boss.Shield.Raise(holders.Count > 0 ? HeldShieldSeconds : boss.Profile.ShieldSeconds, holders);
        boss.Figure.SetAnim(BossAnim.Idle);
        Cue.Fx(attack.FxKey, boss.Center, scale: 1.5f);
        yield return boss.Wait(AfterSeconds);
    }
}
