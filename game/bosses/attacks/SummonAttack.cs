/*
 * Picks a minion kind, winds up and places the minions one by one in a ring with a random first
 * angle. If there is nothing to summon, it fires a generic ring of bullets instead, so the windup
 * is still followed by an attack.
 */
using Veyldrift.Data;

namespace Veyldrift.Bosses;

/// <summary>Calls minions into a ring around the boss.</summary>
internal sealed class SummonAttack : BossAttack
{
    private const int MostMinions = 6;
    private const float ShortestWindup = 0.3f;
    private const float BetweenSeconds = 0.12f;
    private const float AfterSeconds = 0.35f;
    private const float AfterPatternSeconds = 0.6f;

    public override bool CanUse(BossController boss, BossAttackDef attack) =>
        BossSvc.Enemies is not null && boss.AliveSummons < MostMinions;

    public override IEnumerator<Wait> Execute(BossController boss, BossAttackDef attack)
    {
        var kind = BossSummons.Pick(boss, attack.SummonId);
        yield return boss.Windup(MathF.Max(ShortestWindup, attack.Telegraph), sound: true);

        if (kind is null || BossSvc.Enemies is null)
        {
            boss.RunPattern(BossPatterns.GenericRing(boss.Profile), attack);
            yield return boss.Wait(AfterPatternSeconds);
            yield break;
        }

        // Asks for at least one minion, but for no more than fit under the limit of 6: with 4
        // asked for and 3 alive, 3 come.
        int count = Math.Min(Math.Max(1, attack.Count), MostMinions - boss.AliveSummons);
        // CanUse saw room for a minion, but the number alive may have changed since, so it is
        // tested again after the windup.
        if (count < 1)
            yield break;

        boss.Sfx(KeyOr(attack.SfxKey, "sfx.enemy_spawn"), 1f);
        boss.Figure.SetLightBoost(1f, boss.AttackColor);
        boss.Figure.Punch(1.15f, 0.88f);
        float start = boss.Rng.Range(0f, 360f);
        for (int i = 0; i < count; i++)
        {
            // The distance varies per minion while the angles stay even: three minions stand 120
            // degrees apart, each 1.4 to 2.4 units beyond the boss's body.
            float ring = boss.BodyRadius + boss.Rng.Range(1.4f, 2.4f);
            var point = boss.FindFreePoint(boss.Position + ring * Vector2.FromAngle(360f / count * i + start), 0.4f, 1.5f);
            Cue.Fx(attack.FxKey, point);
            boss.Summon(kind, point);
            yield return boss.Wait(BetweenSeconds);
        }

        boss.Figure.SetLightBoost(0f);
        boss.Figure.SetAnim(BossAnim.Idle);
        yield return boss.Wait(AfterSeconds);
    }
}
