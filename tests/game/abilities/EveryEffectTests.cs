/*
 * Puts every registered effect through the same fight and checks that nothing of it remains. A
 * first fight without the effect gives a description of the hero and the scene; after a fight with
 * it, its disposal and a pause, a third fight must lead to the same description. This works only
 * because Fight clears up after itself, by destroying its foes, healing the hero and waiting.
 * Whatever else may set off an effect belongs in Fight too.
 */
using Veyldrift.Abilities;
using Veyldrift.Combat;
using Veyldrift.CombatSystems;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Stats;

namespace Veyldrift.Tests;

/// <summary>Every effect of the game in the same fight, in which everything happens that may set one off.</summary>
public sealed class EveryEffectTests : EffectTest
{
    /// <summary>
    /// Together they cover melee, projectile and skill hits, each blow with an element and a status
    /// of its own.
    /// </summary>
    private static readonly (DamageFlags Flags, Element Element, StatusType Status)[] s_Blows =
    [
        (DamageFlags.Melee,                           Element.Physical,  StatusType.Bleed),
        (DamageFlags.Projectile,                      Element.Poison,    StatusType.Poison),
        (DamageFlags.Melee,                           Element.Lightning, StatusType.Shock),
        (DamageFlags.Projectile,                      Element.Fire,      StatusType.Burn),
        (DamageFlags.Projectile | DamageFlags.Skill,  Element.Ice,       StatusType.Chill),
    ];

    private readonly Fake m_Fx;
    private readonly Health m_Brute;

    public EveryEffectTests()
    {
        ContentDB.EnsureInitialized();
        GameServices.Register<IAreaDamage>(new SceneObject("[Areas]").Add<AreaDamageService>());
        // The light must be a true child of the object it is attached to, so that one left burning
        // is counted by Describe.
        m_Fx = Fake.Register<IFxService>().Does(nameof(IFxService.AttachLight), arguments => new SceneObject("Light", (SceneObject?)arguments[0]));
        // Has health enough to outlive all the fights, so it can be the attacker throughout and
        // appears in both descriptions.
        m_Brute = AddFoe(new Vector2(1f, 1f), health: 1e6f);
        Hero.Stats.SetBase(StatType.MaxShield, 20f);
        Hero.Health.ResetFull();
    }

    /// <summary>
    /// Member data is read without an instance of the test class, so the keys come from a registry
    /// of their own. A newly registered effect is covered without a change here.
    /// </summary>
    public static TheoryData<string> Keys => [.. new EffectRegistry().Keys];

    [Theory]
    [MemberData(nameof(Keys))]
    public void AnEffectLeavesTheHeroAndTheWorldAsTheyWere(string key)
    {
        // Fought before the description is taken, so that whatever a fight itself leaves in the
        // scene is already part of it.
        Fight();
        string before = Describe();

        var effect = Effects.Activate(key, Hero, stacks: 3);
        Fight();
        effect.Dispose();
        // What may outlast its effect for a while gets a new floor and seven seconds to run out.
        // The calls are cleared after that, so only those of the last fight count.
        EventBus.Publish(new FloorStartedEvent(1, 1, 0, "", IsBossFloor: false, IsRift: false));
        Play(7f);
        m_Fx.Calls.Clear();
        Fight();

        Assert.Equal(before, Describe());
        // The blows are dealt without visual effects, so a call recorded here points to a handler
        // that is still alive.
        Assert.Empty(m_Fx.Calls);
    }

    private void Fight()
    {
        for (int second = 0; second < 8; second++)
        {
            // The exchanges deal 5 × 15 = 75 damage a second, which would otherwise kill the hero
            // long before the eighth.
            Hero.Health.ResetFull();
            EventBus.Publish(new RoomEnteredEvent(RoomType.Combat, second, FirstVisit: true));
            EventBus.Publish(new PlayerDashedEvent(Vector2.Right, Hero));
            EventBus.Publish(new SkillUsedEvent(ContentDB.Skills["knight_judgement"], Hero));
            EventBus.Publish(new SpellImpactEvent(Hero, Vector2.Right, Element.Fire, 2f));
            EventBus.Publish(new EvadedEvent(Hero));
            Shots.Fire(Bolt(speed: 1f, team: Team.Enemy));
            // Alternates, so that the same events meet a dashing hero and a standing one.
            Hero.IsDashing = second % 2 == 0;
            foreach (var (flags, element, status) in s_Blows)
                Exchange(flags, element, status);
            Step(10, seconds: 0.1);
        }
        // A deadly hit for effects that answer to one. The hero is then restored, and the four
        // seconds let things with a time limit end before anyone looks.
        Hero.Health.TakeDamage(DamageInfo.Simple(999f, Team.Enemy));
        Hero.Health.ResetFull();
        Play(4f);
    }

    private void Exchange(DamageFlags flags, Element element, StatusType status)
    {
        var foe = AddFoe(new Vector2(1.5f, 0.5f), health: 30f);
        foe.IsElite = element == Element.Poison;
        new CombatComponents().AttachStatus(foe.SceneObject);
        var blow = Blow(12f, flags) with { Element = element, IsCrit = true, Status = status, StatusChance = 1f };
        // At 12 a blow against 30 health, the first two leave the foe alive with 6 and the third
        // kills it, unless an effect makes it quicker.
        for (int number = 0; number < 3; number++)
            HitApplier.Apply(blow, foe, applyTargetMultipliers: true, default, spawnFx: false);
        // Comes from the brute, who is alive and close by, so that an effect that strikes back has
        // a target.
        Hero.Health.TakeDamage(DamageInfo.Simple(15f, Team.Enemy, m_Brute.SceneObject));
        Hero.Health.Heal(5f);
        foe.SceneObject.Destroy();
    }

    private string Describe()
    {
        // Three decimals hide the tiny remainders of adding and removing floats.
        var stats = Enum.GetValues<StatType>().Select(stat => $"{stat} {Hero.Stats.Get(stat):0.###}");
        var names = Scene.Roots.ToArray().Where(root => root != Shots.SceneObject).SelectMany(Visible);
        // Names are counted and sorted, so the order in which objects were created makes no
        // difference.
        var things = names.GroupBy(name => name).Select(group => $"{group.Count()} {group.Key}").Order();
        return string.Join('\n', [
            $"health {Hero.Health.Current} {Hero.Health.Max}", $"filter {Hero.Health.PreDamageFilter is not null}",
            $"handlers {Hero.HandlerCount}", $"dashes {Hero.BonusDashCharges}", .. stats, .. things]);
    }

    /// <summary>The services, in brackets, come when first needed and stay.</summary>
    private static IEnumerable<string> Visible(SceneObject thing) =>
        thing.Active ? thing.Children.ToArray().SelectMany(Visible).Append(thing.Name).Where(name => name[0] != '[') : [];
}
