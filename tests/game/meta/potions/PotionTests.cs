/*
 * Tests the flask and the potions with a real potion service, a run held by the test and a fake
 * host hero. Instant effects are read from health and energy, lasting ones from the hero's stats
 * while time is stepped on. Events for a new floor, a change of game state or a spawned hero tell
 * the service when to end effects or bring them back. The slot for the one carried potion and the
 * flask's charges are checked along the way.
 */
using Veyldrift.Combat;
using Veyldrift.CombatSystems;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Meta;
using Veyldrift.Run;
using Veyldrift.Save;
using Veyldrift.Stats;

namespace Veyldrift.Tests;

public class PotionTests : ContentTest
{
    private readonly RunState m_Run = new() { FlaskCharges = 2 };
    private readonly PotionService m_Potions;
    private readonly FakeHero m_Hero;
    private readonly Fake m_Runs;

    public PotionTests()
    {
        Profile.Load();
        m_Runs = Fake.Register<IRunService>().Answers("InRun", true).Answers("HostRun", m_Run);
        m_Hero = FakeHero.SpawnHost();
        m_Hero.MaxEnergy = 80f;
        m_Potions = new SceneObject("Potions").Add<PotionService>();
    }

    /// <summary>
    /// The plain flask heals 35 of 100. A strength of 0.5 makes that 52.5; doubling it again
    /// through healing received would give 105, which is cut to 75. Potion power runs into the same
    /// limit.
    /// </summary>
    [Theory]
    [InlineData(0f, 0f, 0f, 35f)]
    [InlineData(0.5f, 0f, 0f, 52.5f)]
    [InlineData(0.5f, 1f, 0f, 75f)]
    [InlineData(0f, 0f, 5f, 75f)]
    public void AFlaskHealsAShareThatGrowsButNeverMoreThanThreeQuarters(float strength, float healingReceived, float potionPower, float healed)
    {
        m_Hero.Stats.AddMods(
            "test", StatMod.Flat(StatType.FlaskStrength, strength), StatMod.Flat(StatType.HealingReceived, healingReceived),
            StatMod.Flat(StatType.PotionPower, potionPower));
        // The hero starts at 1 health, so even the largest heal is not cut short by full health
        // and can be measured.
        m_Hero.Health.SetShare(0.01f);

        Assert.True(m_Potions.UseFlask());
        Assert.Equal(1f + healed, m_Hero.Health.Current, 0.01f);
        Assert.Equal(1, m_Run.FlaskCharges);
    }

    [Fact]
    public void NoChargeIsWastedOnAHeroWhoIsUnhurt()
    {
        Assert.False(m_Potions.UseFlask());
        Assert.Equal(2, m_Run.FlaskCharges);

        // Now the hero is hurt, so only the missing charge can be the reason for the refusal.
        m_Hero.Health.SetShare(0.1f);
        m_Run.FlaskCharges = 0;
        Assert.False(m_Potions.UseFlask());
    }

    /// <summary>
    /// A stat of 0.5 still gives one charge and 1.5 gives two, so a hero never goes without a flask
    /// because of a fraction.
    /// </summary>
    [Theory]
    [InlineData(0.5f, 1)]
    [InlineData(1.5f, 2)]
    public void TheFlaskHoldsAtLeastOneCharge(float stat, int charges)
    {
        m_Hero.Stats.SetBase(StatType.FlaskCharges, stat);

        m_Potions.RefillFlask();
        Assert.Equal(charges, m_Run.FlaskCharges);
    }

    [Fact]
    public void OnePotionIsCarriedAndTheNextIsDrunkOnTheSpot()
    {
        var heal = Brew(PotionKind.Heal);
        m_Hero.Health.SetShare(0.1f);
        Assert.True(m_Potions.CarryOrDrink(heal));
        Assert.Equal(heal, m_Potions.CarriedPotion);
        // Health is still 10, which shows that the first potion was put away and not drunk,
        // although the hero could have used it.
        Assert.Equal(10f, m_Hero.Health.Current);

        Assert.True(m_Potions.CarryOrDrink(Brew(PotionKind.Energy)));
        Assert.Equal(heal, m_Potions.CarriedPotion);
        Assert.True(m_Hero.Energy > 0f);

        m_Hero.Health.SetShare(0.1f);
        Assert.True(m_Potions.DrinkCarried());
        Assert.Null(m_Potions.CarriedPotion);
        Assert.True(m_Hero.Health.Current > 10f);
    }

    /// <summary>
    /// Healing needs a wound, energy needs room, an antidote needs something to cure, and an elixir
    /// needs either a wound or missing energy. Rage has no such condition. A refused potion stays
    /// in the slot.
    /// </summary>
    [Theory]
    [InlineData(PotionKind.Heal,     1f,   0f, false)]
    [InlineData(PotionKind.Heal,     0.9f, 1f, true)]
    [InlineData(PotionKind.Energy,   0.1f, 1f, false)]
    [InlineData(PotionKind.Energy,   1f,   0f, true)]
    [InlineData(PotionKind.Antidote, 1f,   0f, false)]
    [InlineData(PotionKind.Elixir,   1f,   1f, false)]
    [InlineData(PotionKind.Elixir,   1f,   0f, true)]
    [InlineData(PotionKind.Rage,     1f,   1f, true)]
    public void AHeroKeepsAPotionThatWouldDoNothing(PotionKind kind, float health, float energy, bool isDrunk)
    {
        m_Hero.Health.SetShare(health);
        m_Hero.Energy = energy * m_Hero.MaxEnergy;
        var potion = Brew(kind);
        // The slot is empty here, so this call carries the potion and leaves the decision to the
        // drink below.
        m_Potions.CarryOrDrink(potion);

        Assert.Equal(isDrunk, m_Potions.DrinkCarried());
        Assert.Equal(isDrunk ? null : potion, m_Potions.CarriedPotion);
    }

    [Theory]
    [InlineData(PotionKind.Ironskin)]
    [InlineData(PotionKind.Fortune)]
    public void APactOrTheSamePotionMayLeaveNothingToDo(PotionKind kind)
    {
        m_Hero.Stats.SetBase(StatType.MaxShield, 40f);
        Assert.True(m_Potions.TryDrink(Brew(kind)));

        // A multiplier of -1 brings the largest shield to 0, so Ironskin has nothing left to
        // raise. Fortune is refused for another reason: it is still at work.
        m_Hero.Stats.AddMods("pact", StatMod.Mult(StatType.MaxShield, -1f));
        Assert.False(m_Potions.TryDrink(Brew(kind)));
        EventBus.Publish(new FloorStartedEvent());
        // The new floor has ended Fortune, so it can be drunk again, while the pact still stands
        // in the way of Ironskin.
        Assert.Equal(kind == PotionKind.Fortune, m_Potions.TryDrink(Brew(kind)));
    }

    [Fact]
    public void WhatWorksWhenARunIsSavedWorksOnWhenItIsContinued()
    {
        GameServices.Register<IPotionService>(m_Potions);
        m_Potions.Drink(new PotionDef { Kind = PotionKind.Rage, Duration = 10f });
        // Four of the ten seconds pass before saving, so the saved run has to remember that six
        // are left.
        StepSeconds(4);
        var saved = RunSnapshot.Deserialize(RunSnapshot.Serialize(m_Run))!;

        // Going back to the title takes the effect off the hero. It may return only from the saved
        // run, which therefore has to be answered as the host's run before the spawn event.
        EventBus.Publish(new GameStateChangedEvent(GameState.Run, GameState.Title));
        Assert.Equal(0f, m_Hero.Stats.Get(StatType.Damage));
        m_Runs.Answers("HostRun", saved);
        EventBus.Publish(new PlayerSpawnedEvent(m_Hero));
        // After five of the six seconds the damage is still there; two more take it past its end,
        // and the entry must leave the run too.
        StepSeconds(5);
        Assert.Equal(0.3f, m_Hero.Stats.Get(StatType.Damage));
        StepSeconds(2);
        Assert.Equal(0f, m_Hero.Stats.Get(StatType.Damage));
        Assert.Empty(saved.PotionEffects);
    }

    [Fact]
    public void ASecondDrinkOfAKindReplacesTheFirst()
    {
        m_Hero.Stats.SetBase(StatType.MaxShield, 40f);
        float plainSpeed = m_Hero.Stats.Get(StatType.MoveSpeed);
        // Each round drinks both kinds and waits 6 s. At the checks the second drinks are 6 s old,
        // at the end 13 s, so both must end in between.
        for (int i = 0; i < 2; i++)
        {
            m_Potions.Drink(new PotionDef { Kind = PotionKind.Swiftness });
            m_Potions.Drink(new PotionDef { Kind = PotionKind.Ironskin });
            StepSeconds(6);
        }

        // One share only: 1.25 times the speed, and 60 shield in place of 40. A second drink that
        // added to the first would go beyond both.
        Assert.Equal(1.25f * plainSpeed, m_Hero.Stats.Get(StatType.MoveSpeed), 0.001f);
        Assert.Equal(60f, m_Hero.Health.MaxShield);
        Assert.Equal(60f, m_Hero.Health.Shield);

        StepSeconds(7);
        Assert.Equal(plainSpeed, m_Hero.Stats.Get(StatType.MoveSpeed));
        Assert.Equal(40f, m_Hero.Health.MaxShield);
    }

    [Fact]
    public void FortuneLastsUntilTheNextFloorAndRageUntilDeath()
    {
        m_Potions.Drink(new PotionDef { Kind = PotionKind.Fortune });
        m_Potions.Drink(new PotionDef { Kind = PotionKind.Rage, Duration = 1000f });
        // Fortune has no clock, so a minute does not end it. Rage gets 1000 s here so that only
        // death can be what ends it.
        StepSeconds(60);
        Assert.Equal(0.25f, m_Hero.Stats.Get(StatType.GoldFind));

        EventBus.Publish(new FloorStartedEvent());
        Assert.Equal(0f, m_Hero.Stats.Get(StatType.GoldFind));
        Assert.Equal(0.3f, m_Hero.Stats.Get(StatType.Damage));

        m_Hero.Health.Kill();
        Step();
        Assert.Equal(0f, m_Hero.Stats.Get(StatType.Damage));
    }

    [Fact]
    public void ADrinkOutlastsAFallFromWhichAFriendCanHelp()
    {
        // With a friend still standing, the fall is not the end of the hero, unlike in the test
        // above, where the same blow clears the effects.
        FakeHero.SpawnFriend();
        using (Party.Act(Party.Own))
            m_Potions.Drink(new PotionDef { Kind = PotionKind.Fortune });
        m_Hero.Health.Kill();
        Step(2);
        Assert.Equal(0.25f, m_Hero.Stats.Get(StatType.GoldFind));
    }

    [Fact]
    public void EveryPotionOfTheGameDoesSomethingAndIsAnnounced()
    {
        int drunk = 0;
        EventBus.Subscribe<PotionUsedEvent>(_ => drunk++);
        var body = new CombatComponents().AttachStatus(m_Hero.SceneObject)!;
        foreach (var potion in ContentDB.Potions.All)
        {
            // Every round starts from low health, no energy and fresh poison, so that each kind of
            // potion has something to act on. The state is read only after that, so these
            // preparations do not pass for an effect.
            m_Hero.Health.SetShare(0.1f);
            m_Hero.Energy = 0f;
            body.ApplyStatus(StatusType.Poison, power: 1f, duration: 9f);
            string before = State();
            m_Potions.Drink(potion);
            Assert.True(before != State(), $"{potion.Id} does nothing");
            // Only the antidote may take the poison away; poison that is gone after any other
            // potion is a failure as well.
            Assert.Equal(potion.Kind != PotionKind.Antidote, body.HasStatus(StatusType.Poison));
            Assert.NotEqual(Gfx.Art.Placeholder, PotionVisuals.Icon(potion));
        }

        Assert.Equal(ContentDB.Potions.Count, drunk);
    }

    /// <summary>
    /// Takes the first potion of the kind from the game's content and throws if there is none.
    /// Tests that depend on a certain duration make their own definition instead.
    /// </summary>
    private static PotionDef Brew(PotionKind kind) => ContentDB.Potions.All.First(potion => potion.Kind == kind);

    /// <summary>
    /// Puts health, energy and every stat into one text, so a change in any of them makes two texts
    /// differ. Statuses such as poison are not part of it.
    /// </summary>
    private string State() =>
        $"{m_Hero.Health.Current} {m_Hero.Energy} {string.Join(' ', Enum.GetValues<StatType>().Select(stat => m_Hero.Stats.Get(stat)))}";
}
