/*
 * Checks the hero's energy, the words shown for a flask that is not drunk, the modifiers on
 * outgoing damage, and lifesteal. The tests act on the hero directly or through an intent, and
 * read the outcome from the hero, from the calls a fake has recorded or from the Healed event.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Stats;

namespace Veyldrift.Tests;

public sealed class EnergyAndHitTests : HeroTest
{
    [Fact]
    public void EnergyIsSpentAllOrNotAtAllAndComesBack()
    {
        // A hundredth too much is refused and takes nothing, while the exact amount is allowed and
        // leaves 0.
        Assert.False(Hero.TrySpendEnergy(Hero.MaxEnergy + 0.01f));
        Assert.Equal(Hero.MaxEnergy, Hero.Energy);

        Assert.True(Hero.TrySpendEnergy(Hero.MaxEnergy));
        Assert.Equal(0f, Hero.Energy);

        StepSeconds(1);
        Assert.Equal(Hero.Stats.Get(StatType.EnergyRegenPerSec), Hero.Energy, 0.01f);

        Hero.AddEnergy(999f);
        Assert.Equal(Hero.MaxEnergy, Hero.Energy);
    }

    [Theory]
    [InlineData(0, "Flask is empty")]
    [InlineData(1, "At full health")]
    public void AFlaskThatIsNotDrunkSaysWhy(int charges, string says)
    {
        var fx = Fake.Register<IFxService>();
        Fake.Register<IPotionService>().Answers("UseFlask", false).Answers("FlaskCharges", charges);
        Press(new() { FlaskPressed = true });

        Assert.Equal(says, Assert.Single(fx.CallsOf("TextPopup"))[1]);
    }

    [Fact]
    public void ABrokenModifierCostsOnlyItsOwnPart()
    {
        Hero.OutgoingDamageModifiers += (_, _) => throw new InvalidOperationException("broken");
        Hero.OutgoingDamageModifiers += (hit, _) => hit with { Amount = 2f * hit.Amount };

        // The modifier that throws is left out and the next one still doubles 5 to 10. The one
        // error that is logged names the culprit by its index.
        Assert.Equal(10f, Hero.ModifyOutgoing(Blow(5f), null).Amount);
        Assert.Contains("OutgoingDamageModifier[0]", Assert.Single(Errors));
    }

    [Fact]
    public void LifestealHealsInLumpsAndOnlySoMuchASecond()
    {
        Hero.Stats.SetBase(StatType.MaxHealth, 100f);
        Hero.Stats.SetMods("test", StatMod.Flat(StatType.Lifesteal, 0.1f));
        // Takes out what the class gives, so that only the 10 % set above counts.
        Hero.Stats.RemoveSource("class");
        Hero.Health.ResetFull();
        Hero.Health.TakeDamage(Blow(50f));
        List<float> heals = [];
        Hero.Health.Healed += heals.Add;

        foreach (var flags in new[] { DamageFlags.DamageOverTime, DamageFlags.None, DamageFlags.None, DamageFlags.None, DamageFlags.None })
        {
            Hero.NotifyHitLanded(Blow(15f) with { Flags = flags }, new DamageResult { HealthDamage = 15f }, null);
            StepSeconds(0.15);
        }

        StepSeconds(0.6);
        // Each hit of 15 is worth 1.5, and the damage over time is worth nothing. The first hit
        // heals at once, the next two arrive together as 3, and the last is cut to 0.5, as the
        // total has then reached 5.
        Assert.Equal([1.5f, 3f, 0.5f], heals, (expected, actual) => MathF.Abs(expected - actual) < 0.001f);
    }
}
