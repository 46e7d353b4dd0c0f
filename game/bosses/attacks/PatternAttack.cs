/*
 * Resolves the pattern once, winds up once and then fires it one to six times. Each volley waits
 * for the time that RunPattern returns before the next begins, so the pattern itself sets the
 * pace.
 */
using Veyldrift.Data;

namespace Veyldrift.Bosses;

/// <summary>Fires a bullet pattern, several times in a row if the attack says so.</summary>
internal sealed class PatternAttack : BossAttack
{
    private const int MostRepeats = 6;
    private const float ShortestWindup = 0.15f;
    private const float ShortestPause = 0.15f;

    public override IEnumerator<Wait> Execute(BossController boss, BossAttackDef attack)
    {
        var pattern = boss.ResolvePattern(attack.PatternId);
        yield return boss.Windup(MathF.Max(ShortestWindup, attack.Telegraph), sound: true);

        for (int left = Math.Clamp(attack.Count, 1, MostRepeats); left > 0; left--)
        {
            float seconds = boss.RunPattern(pattern, attack);
            boss.Figure.Punch(1.08f, 0.94f);
            boss.Sfx(string.IsNullOrEmpty(attack.SfxKey) ? "sfx.enemy_shoot" : attack.SfxKey, 0.9f);
            Cue.Fx(attack.FxKey, boss.Center);
            boss.Figure.SetLightBoost(0.5f, boss.AttackColor);
            // The minimum keeps volleys apart even when a pattern reports no duration, and the
            // last volley waits as well.
            yield return boss.Wait(MathF.Max(ShortestPause, seconds));
        }

        boss.Figure.SetLightBoost(0f);
        boss.Figure.SetAnim(BossAnim.Idle);
    }
}
