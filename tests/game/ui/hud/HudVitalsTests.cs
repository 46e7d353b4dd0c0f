/*
 * Checks the bars for health, shield and experience, the red edges, the wound flash and the row of
 * potion effects. Bars follow the hero and the services after a Step, while potion effects arrive
 * through EventBus: from a started run, a revival or a potion drunk. Potion tests therefore
 * publish first and then step time past an effect's end.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Stats;

namespace Veyldrift.Tests;

public sealed class HudVitalsTests : HudTest
{
    /// <summary>
    /// Health is rounded up, so 0.2 still reads as 1 and just an exact 0 reads as 0. The red edges
    /// need low health and a living hero, which leaves them off at 0.
    /// </summary>
    [Theory]
    [InlineData(100f,   "100/100", false)]
    [InlineData(99.2f,  "100/100", false)]
    [InlineData(0.2f,   "1/100",   true)]
    [InlineData(0f,     "0/100",   false)]
    public void OnlyADeadHeroShowsNoHealthAndOnlyADyingOneRedEdges(float health, string label, bool hasRedEdges)
    {
        Hero.Health.TakeDamage(new DamageInfo { Amount = 100f - health, SourceTeam = Team.Enemy });
        Step();

        Assert.Equal(label, TextOf("Hp/Label"));
        Assert.Equal(hasRedEdges, Get<Image>("LowHpVignette").Enabled);
    }

    [Fact]
    public void ARunThatIsContinuedShowsWhatWasDrunkForAsLongAsItWorks()
    {
        Run.PotionEffects.Add(new() { Kind = PotionKind.Rage, SecondsLeft = 2f });
        EventBus.Publish(new RunStartedEvent(Run));
        StepSeconds(1.5);
        // Of the 2 seconds left, 1.5 have passed here; at 2.5 the effect must be gone.
        Assert.True(Shows("Buff0"));

        StepSeconds(1);
        Assert.False(Shows("Buff0"));
    }

    [Fact]
    public void WhatDeathHasEndedIsNotShownOnAHeroWhoIsBack()
    {
        Run.PotionEffects.Add(new() { Kind = PotionKind.Rage, SecondsLeft = 9f });
        EventBus.Publish(new RunStartedEvent(Run));
        // Cleared after the run has started, when the HUD has already been told of the effect, so
        // the revival has to make it look again.
        Run.PotionEffects.Clear();
        EventBus.Publish(new PlayerRevivedEvent(Party.Own.Hero!));
        Step();
        Assert.False(Shows("Buff0"));
    }

    [Fact]
    public void WhatAFriendDrinksIsNotShownOnTheHost()
    {
        EventBus.Publish(new PotionUsedEvent(new PotionDef { Duration = 9f }, FakeHero.SpawnFriend()));
        Assert.False(Shows("Buff0"));
    }

    [Fact]
    public void TheBarOfExperienceIsFullWhereTheNextLevelBegins()
    {
        // Experience of 75 out of 100 fills 0.75 at level 5. Asking for another level would give
        // 75 / 400, about 0.19, so the wrong level is caught.
        Fake.Register<IProgressionService>().Answers("MaxLevel", 30).Answers("Level", 5).Answers("Xp", 75L)
            .Does("XpToNext", static level => level[0] is 5 ? 100L : 400L);
        Step();
        Assert.Equal(0.75f, Get<Image>("XpFill").FillAmount);
    }

    [Fact]
    public void TheShieldBarIsThereForHeroesWithAShield()
    {
        Assert.False(Shows("Shield"));
        Hero.Stats.SetBase(StatType.MaxShield, 12f);
        Step();

        Assert.True(Shows("Shield"));
    }

    [Fact]
    public void AWoundFlashesButANewHeroDoesNot()
    {
        var flash = Get<Image>("Hp/Flash");
        Hero.Health.TakeDamage(new DamageInfo { Amount = 30f, SourceTeam = Team.Enemy });
        Step();
        Assert.True(flash.Color.A > 0f);

        // One second lets the first flash die away, so a flash seen later could come only from the
        // change of hero.
        Step(10, 0.1);
        FakeHero.SpawnHost();
        Step();
        Assert.Equal(0f, flash.Color.A);
    }

    [Fact]
    public void APotionTooManyTakesThePlaceOfTheOneThatEndsFirst()
    {
        float[] durations = [20f, 12f, 13f, 14f, 15f, 16f];
        PotionDef[] potions = [.. durations.Select(seconds => new PotionDef { Id = $"lasts {seconds}", Duration = seconds })];
        // Drunk here and again in the loop: the same potion renews its effect and takes no second
        // place. The one without a duration takes none at all.
        Drink(potions[0]);
        Drink(new PotionDef { Id = "acts at once" });
        foreach (var potion in potions)
            Drink(potion);

        Step(1, 13.5);
        // The five places first hold 20, 12, 13, 14 and 15 seconds. The 16 replaces the 12, which
        // ends first, giving 20, 16, 13, 14, 15. After 13.5 seconds the 13 alone has run out, so
        // the third place is empty.
        Assert.Equal([true, true, false, true, true], Enumerable.Range(0, 5).Select(index => Shows("Buff" + index)));

        static void Drink(PotionDef potion) => EventBus.Publish(new PotionUsedEvent(potion, Party.Own.Hero));
    }
}
