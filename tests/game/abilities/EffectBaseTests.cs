using Veyldrift.Abilities;
using Veyldrift.Combat;
using Veyldrift.CombatSystems;
using Veyldrift.Contracts;
using Veyldrift.Stats;

namespace Veyldrift.Tests;

public sealed class EffectBaseTests : EffectTest
{
    [Fact]
    public void TheModelBoonsWorkAndLeaveNothingBehind()
    {
        float speed = Hero.Stats.Get(StatType.AttackSpeed);
        var split = Effects.Activate("boon.extra_projectile", Hero, stacks: 2);
        var tempo = Effects.Activate("boon.berserk_tempo", Hero);
        Assert.Equal(2f, Hero.Stats.Get(StatType.ExtraProjectiles));

        for (int kill = 0; kill < 12; kill++)
            HitApplier.Apply(Blow(10f), AddFoe(Vector2.One, health: 1f), applyTargetMultipliers: true, default);
        Assert.Equal(speed + 0.4f, Hero.Stats.Get(StatType.AttackSpeed), 0.001f);

        Play(4.1f);
        Assert.Equal(speed, Hero.Stats.Get(StatType.AttackSpeed), 0.001f);

        HitApplier.Apply(Blow(10f), AddFoe(Vector2.One, health: 1f), applyTargetMultipliers: true, default);
        split.Dispose();
        tempo.Dispose();
        Assert.Equal(0f, Hero.Stats.Get(StatType.ExtraProjectiles));
        Assert.Equal(speed, Hero.Stats.Get(StatType.AttackSpeed), 0.001f);
    }
}
