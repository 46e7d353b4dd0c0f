/*
 * Starts the whole game on a fixed run and checks that raising a stat shifts something that can be
 * measured. Each table entry pairs a flat amount with a closure that plays out a small scene and
 * returns one number. Fresh puts the hero and the shared random numbers back to the same start, so
 * the two readings of a stat differ by its modifier and not by luck. The measures share one hero,
 * three targets and one world, so each has to clean up what it leaves behind, such as held keys or
 * coins on the floor.
 */
using Veyldrift.Abilities;
using Veyldrift.Combat;
using Veyldrift.CombatSystems;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Flow;
using Veyldrift.Meta;
using Veyldrift.Player;
using Veyldrift.Save;
using Veyldrift.Stats;
using static Veyldrift.Stats.StatType;

namespace Veyldrift.Tests;

/// <summary>The whole game, in a run: each stat changes what its name promises.</summary>
public sealed class EveryStatTests : HostedTest
{
    /// <summary>
    /// Where the hero stood once the run had settled. Targets and drops are placed relative to it,
    /// and Walked measures its distance from it.
    /// </summary>
    private readonly Vector2 m_Home;

    public EveryStatTests() : base(null, Startup.Stages)
    {
        Profile.Data.SetFlag(GameFlow.IntroFlag);
        Step(60);
        FlowRuntime.Flow!.StartRun(new RunConfig { ClassId = "ranger", Seed = 5 });
        StepUntil(static () => FlowRuntime.Flow!.State == GameState.Run && !FlowRuntime.Flow.IsTransitioning);
        Step(120);
        // Enemies of the floor would hurt the hero or take part in the measures, so only the
        // targets made by the test remain.
        GameServices.Get<IEnemyService>()!.DespawnAll();
        // Enough health to outlive the blows of the measures. The 500 that the MaxHealth entry
        // adds is still 10 percent of it, well over the 1 percent that counts as a change.
        Hero.Stats.SetBase(MaxHealth, 5000f);
        Hero.Health.ResetFull();
        m_Home = Hero.Position;
    }

    private static PlayerController Hero => (PlayerController)Party.Own.Hero!;

    [Fact]
    public void Each()
    {
        var target = AddTarget();
        var elite = AddTarget(elite: true);
        var lord = AddTarget(boss: true);
        var loot = (LootService)GameServices.Get<ILootService>()!;
        // The mean of 200 blows evens out the critical rolls, so CritChance and CritDamage show up
        // in the same number as plain damage. Without a target of its own a blow goes to the
        // ordinary one.
        float Blow(Element element = Element.Physical, DamageFlags flags = DamageFlags.Melee, Health? at = null) =>
            Mean(200, () => Hit.Single(Hero, at.OrNone() ?? target, 100f, element, flags).Total);
        // Nobody is struck here: the chance and power of the status are read straight from the
        // hit, without waiting for a roll to succeed.
        DamageInfo Burning()
        {
            var hit = DamageInfo.Simple(1f, Team.Player);
            DamageCalc.AddStatus(ref hit, Hero, StatusType.Burn, 0.2f, 4f, 3f);
            return hit;
        }

        // More is the flat amount that is added to the stat, and Measure runs once without it and
        // once with it. The amounts have to stay clear of the stat's limits, or both readings
        // would be equal.
        var measures = new Dictionary<StatType, (float More, Func<float> Measure)>
        {
            [MaxHealth] = (500f, () => Hero.Health.Max),
            [MaxShield] = (20f, () => Hero.Health.MaxShield),
            [ShieldRegenPerSec] = (5f, () => ShieldAfterABlow()),
            [ShieldRegenDelay] = (3f, () => ShieldAfterABlow()),
            [DamageReduction] = (0.2f, () => Suffer(100f)),
            [DodgeChance] = (0.5f, () => Mean(50, () => Suffer(1f))),
            [HealthRegenPerSec] = (2f, () => HealedBy(() => Step(120))),
            [HealingReceived] = (0.5f, () => HealedBy(() => Hero.Health.Heal(100f))),
            [StatType.Lifesteal] = (0.1f, () => HealedBy(() => { Blow(); Step(60); })),
            [Thorns] = (20f, () => LostBy(target, () => Suffer(10f, target.SceneObject, DamageFlags.Melee))),
            [Damage] = (0.5f, () => Blow()),
            [AttackSpeed] = (0.5f, () => DamageCalc.FireRate(Hero.Weapons.Current, Hero)),
            [CritChance] = (0.5f, () => Blow()),
            [CritDamage] = (2f, () => Blow()),
            [SkillDamage] = (0.5f, () => Blow(flags: DamageFlags.Skill)),
            [CooldownReduction] = (0.3f, SkillCooldown),
            [ProjectileSpeed] = (0.5f, () => DamageCalc.ProjectileSpeedScale(Hero)),
            [ExtraProjectiles] = (2f, () => DamageCalc.ExtraProjectiles(Hero)),
            [Pierce] = (2f, () => DamageCalc.ExtraPierce(Hero)),
            [Knockback] = (0.5f, () => DamageCalc.Knockback(Hero, 4f)),
            [AreaSize] = (0.4f, () => DamageCalc.AreaScale(Hero)),
            [StatusChance] = (0.3f, () => Burning().StatusChance),
            [StatusPower] = (0.5f, () => Burning().StatusPower),
            [FireDamage] = (0.5f, () => Blow(Element.Fire)),
            [IceDamage] = (0.5f, () => Blow(Element.Ice)),
            [LightningDamage] = (0.5f, () => Blow(Element.Lightning)),
            [PoisonDamage] = (0.5f, () => Blow(Element.Poison)),
            [HolyDamage] = (0.5f, () => Blow(Element.Holy)),
            [ShadowDamage] = (0.5f, () => Blow(Element.Shadow)),
            [ArcaneDamage] = (0.5f, () => Blow(Element.Arcane)),
            [BossDamage] = (0.5f, () => Blow(at: lord)),
            [EliteDamage] = (0.5f, () => Blow(at: elite)),
            [MaxEnergy] = (50f, () => Hero.MaxEnergy),
            [EnergyRegenPerSec] = (5f, () => { Hero.TrySpendEnergy(Hero.Energy); Step(120); return Hero.Energy; }),
            [EnergyCostReduction] = (0.3f, () => DamageCalc.EnergyCost(ContentDB.Weapons["w_ember_staff"], Hero)),
            [MoveSpeed] = (2f, () => Walked()),
            [DashCooldownReduction] = (0.3f, () => DashCooldown()),
            [PickupRadius] = (3f, () => GoldFrom(4.5f)),
            [GoldFind] = (0.05f, () => GoldOfKills()),
            [MagicFind] = (1f, () => MeanRarity(loot)),
            [XpGain] = (0.5f, () => XpFrom(1000)),
            [PotionPower] = (0.5f, () => HealedBy(() => GameServices.Get<IPotionService>()!.Drink(ContentDB.Potions["healing"]))),
            [FlaskCharges] = (1f, () => GameServices.Get<IPotionService>()!.FlaskMaxCharges),
            [LightRadius] = (0.5f, () => { Step(240); return LightOfTheHero(); }),
            [Luck] = (20f, () => MeanRarity(loot)),
            [FlaskStrength] = (0.5f, () => HealedBy(() => GameServices.Get<IPotionService>()!.UseFlask())),
        };
        // A stat without an entry fails here, before anything is measured. A stat that is listed
        // twice would overwrite its first entry and so leave the count short as well.
        Assert.Equal(StatSheet.StatCount, measures.Count);

        // Stats without effect are collected rather than asserted one by one, so one run names
        // them all with both readings.
        var idle = new List<string>();
        foreach (var (stat, (more, measure)) in measures)
        {
            float before = Fresh(measure);
            Hero.Stats.SetMods("test", StatMod.Flat(stat, more));
            float after = Fresh(measure);
            // Without this the next stat would be measured on top of this one's modifier.
            Hero.Stats.RemoveSource("test");
            // The change must reach 1 percent of the first reading, and at least 0.001 where that
            // reading is near zero: 5000 health needs 50, no extra projectiles need 0.001. The
            // sign is ignored because stats such as DamageReduction lower their measure.
            if (MathF.Abs(after - before) < 0.01f * MathF.Max(0.1f, MathF.Abs(before)))
                idle.Add($"{stat}: {before} and {after}");
        }
        Assert.True(idle.Count == 0, string.Join('\n', idle));
    }

    private static float Mean(int times, Func<float> measure)
    {
        float sum = 0f;
        for (int i = 0; i < times; i++)
            sum += measure();
        return sum / times;
    }

    /// <summary>
    /// Positive when the action costs health, negative when it heals.
    /// </summary>
    private static float LostBy(Health health, Action action)
    {
        float before = health.Current;
        action();
        return before - health.Current;
    }

    /// <summary>
    /// Fresh leaves the hero at full health, where healing would show nothing. A tenth of 5000
    /// leaves room for 4500, and the loss is negated to give the gain.
    /// </summary>
    private static float HealedBy(Action action)
    {
        Hero.Health.SetShare(0.1f);
        return -LostBy(Hero.Health, action);
    }

    private static float MeanRarity(LootService loot)
    {
        // A new generator with the same seed for each call, so both readings roll from the same
        // sequence and differ only by the hero's stats.
        var rng = new Rng(5);
        return Mean(400, () => (int)loot.RollGear(new LootContext { Rng = rng, MagicFind = Hero.Stats.Get(MagicFind) })!.Rarity);
    }

    private static float XpFrom(int amount)
    {
        // The gain is summed from the events, since that is where the amount after bonuses can be
        // seen. The handler is removed again so that it does not go on counting in later measures.
        long gained = 0;
        void Count(XpGainedEvent notice) => gained += notice.Amount;
        EventBus.Subscribe<XpGainedEvent>(Count);
        GameServices.Get<IProgressionService>()!.AddXp(Hero.ClassId, amount);
        EventBus.Unsubscribe<XpGainedEvent>(Count);
        return gained;
    }

    private static float LightOfTheHero()
    {
        var lights = new List<Light>();
        Hero.SceneObject.GetAllInChildren(lights);
        // The widest light on the hero or below it. Max throws on an empty list, so a hero without
        // a light fails the test.
        return lights.Max(light => light.OuterRadius);
    }

    /// <summary>The same luck and the same place for each measure.</summary>
    private float Fresh(Func<float> measure)
    {
        // Walked moves the hero away, and the distances to drops and targets hold only from here.
        Hero.Teleport(m_Home);
        Hero.Health.ResetFull();
        Hero.AddEnergy(Hero.MaxEnergy);
        Step(60);
        // Seeded after the steps, because whatever the game draws from the shared numbers during
        // them would shift the sequence that the measure sees.
        SharedRandom.Seed(3);
        return measure();
    }

    private Health AddTarget(bool elite = false, bool boss = false)
    {
        var target = new SceneObject("Target", null, m_Home + new Vector2(50f, 0f)) { Layer = Layers.Enemy }.Add<Health>();
        // So much health that thousands of blows of about 100 cannot kill a target, which would
        // stop the later measures from having anyone to hit.
        target.Setup(Team.Enemy, 1e7f, boss: boss, elite: elite);
        return target;
    }

    /// <summary>A blow after the last one's moment of grace.</summary>
    private float Suffer(float damage, SceneObject? from = null, DamageFlags flags = DamageFlags.None)
    {
        Step(60);
        Hero.Health.ResetFull();
        return Hero.Health.TakeDamage(DamageInfo.Simple(damage, Team.Enemy, from) with { Flags = flags }).Total;
    }

    private float ShieldAfterABlow()
    {
        // The blow takes shield away and a fixed time follows, so a faster refill and a longer
        // delay both change how much is back at the end.
        Suffer(30f);
        Step(240);
        return Hero.Health.Shield;
    }

    private float SkillCooldown()
    {
        // Clears what an earlier use has left. Otherwise the key would do nothing and the old
        // remainder would be read.
        Hero.Skill.ReduceCooldown(1000f);
        Step(2);
        Press(Key.Q);
        float left = Hero.Skill.CooldownRemaining;
        Step(60);
        return left;
    }

    private float DashCooldown()
    {
        // Lets an earlier dash's cooldown run out. The reading then comes at a fixed number of
        // steps after the tap, where a shorter cooldown has got further.
        Step(600);
        Press(Key.Space);
        Step(15);
        return Hero.DashCooldown01;
    }

    private float Walked()
    {
        SimulatedInput.SetKey(Key.D, true);
        Step(20);
        // A key left down would keep the hero walking through the measures that follow.
        SimulatedInput.SetKey(Key.D, false);
        return Vector2.Distance(m_Home, Hero.Position);
    }

    private float GoldFrom(float distance)
    {
        var loot = GameServices.Get<ILootService>()!;
        int before = GameServices.Get<IRunService>()!.HostRun!.Gold;
        // The distance of 4.5 lies between the default radius of 2.8 and the 5.8 that the modifier
        // makes of it, so the gold is out of reach at first and within reach afterwards.
        loot.Drop(m_Home + new Vector2(0f, distance), new DropSpec(PickupKind.Gold, 10));
        Step(150);
        int taken = GameServices.Get<IRunService>()!.HostRun!.Gold - before;
        // Gold that was not picked up must not be there for the next reading.
        loot.ClearWorldPickups();
        return taken;
    }

    /// <summary>Of many small foes, where a few percent are less than a coin each time.</summary>
    private float GoldOfKills()
    {
        var loot = (LootService)GameServices.Get<ILootService>()!;
        var foe = new EnemyDef { Gold = (3, 3), GearDropChance = 0f, PotionDropChance = 0f };
        // Dropped 60 units away, so the coins stay on the floor to be counted. Nominally that is
        // 60 times 3, or 180 gold, and 5 percent more is 9.
        for (int i = 0; i < 60; i++)
            loot.DropEnemyLoot(m_Home + new Vector2(60f, 0f), foe, elite: false);
        var coins = new List<CurrencyPickup>();
        Scene.FindAll(coins);
        float gold = coins.Where(coin => coin.Kind == PickupKind.Gold).Sum(coin => coin.Amount);
        loot.ClearWorldPickups();
        return gold;
    }

    private void Press(Key key)
    {
        SimulatedInput.Tap(key);
        Step(2);
    }
}
