/*
 * Checks the lifetime of effects: what one sets up at its start must be gone once it is disposed,
 * fails to start or loses its hero. Most tests start a Probe, whose OnActivate runs a lambda of
 * the test and so reaches the protected hooks of EffectBase, while others activate keys of the
 * game through the registry. The handlers write to m_Heard, so that order and number of calls can
 * be compared. Further tests settle whose kills, flasks and dashes an effect hears.
 */
using Veyldrift.Abilities;
using Veyldrift.Combat;
using Veyldrift.CombatSystems;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Net;
using Veyldrift.Stats;

namespace Veyldrift.Tests;

public sealed class EffectBaseTests : EffectTest
{
    private readonly List<string> m_Heard = [];

    [Fact]
    public void TheModelBoonsWorkAndLeaveNothingBehind()
    {
        float speed = Hero.Stats.Get(StatType.AttackSpeed);
        var split = Effects.Activate("boon.extra_projectile", Hero, stacks: 2);
        var tempo = Effects.Activate("boon.berserk_tempo", Hero);
        Assert.Equal(2f, Hero.Stats.Get(StatType.ExtraProjectiles));

        // A kill is worth 0.04 attack speed, so ten of them reach 0.4 and the last two must add
        // nothing.
        for (int kill = 0; kill < 12; kill++)
            Strike(AddFoe(Vector2.One, health: 1f));
        Assert.Equal(speed + 0.4f, Hero.Stats.Get(StatType.AttackSpeed), 0.001f);

        Play(4.1f);
        Assert.Equal(speed, Hero.Stats.Get(StatType.AttackSpeed), 0.001f);

        // One kill after the pause gives 0.04 again, which shows that the count of kills ran out
        // along with the bonus. It also leaves a bonus running for Dispose to take back.
        Strike(AddFoe(Vector2.One, health: 1f));
        Assert.Equal(speed + 0.04f, Hero.Stats.Get(StatType.AttackSpeed), 0.001f);
        split.Dispose();
        tempo.Dispose();
        Assert.Equal(0f, Hero.Stats.Get(StatType.ExtraProjectiles));
        Assert.Equal(speed, Hero.Stats.Get(StatType.AttackSpeed), 0.001f);
    }

    [Fact]
    public void AnEffectThatEndsUndoesEverythingTheLatestFirst()
    {
        var effect = Begin(it =>
        {
            it.Cleanup(() => m_Heard.Add("first"));
            // Undoing runs backwards, so this throw comes after "last" and before "first". The
            // failure of one step must not keep the earlier ones from being undone.
            it.Cleanup(() => throw new InvalidOperationException("stuck"));
            it.HookAll(m_Heard);
            it.Cleanup(() => m_Heard.Add("last"));
        });
        HitTheHeroAndAFoe();
        Step();
        // The hit on the hero gives the first two entries and the strike on the foe the next
        // three. The foe has 1 health and dies while the damage is dealt, so the kill is heard
        // before the hit counts as landed.
        Assert.Equal(["filter", "damaged", "outgoing", "kill", "landed", "tick"], m_Heard);
        Assert.Equal(2f, AbilityMods.Get("test.mod"));

        m_Heard.Clear();
        ExpectFault("stuck");
        effect.Dispose();
        // A second Dispose must do nothing, or "last" and "first" would be heard twice.
        effect.Dispose();
        Assert.Equal(["last", "first"], m_Heard);

        m_Heard.Clear();
        HitTheHeroAndAFoe();
        Step();
        Assert.Empty(m_Heard);
        Assert.Equal(0f, AbilityMods.Get("test.mod"));
        Assert.Null(Hero.Health.PreDamageFilter);
        Assert.Equal(0f, Hero.Stats.Get(StatType.Thorns));
    }

    [Fact]
    public void AnEffectThatFailsToStartLeavesNothingBehind()
    {
        ExpectFault("no luck");
        var effect = new Probe(it =>
        {
            // The hooks are set before the throw, so that the failed start has something to take
            // back. Activate passes the exception on to its caller.
            it.HookAll(m_Heard);
            throw new InvalidOperationException("no luck");
        });
        Assert.Throws<InvalidOperationException>(() => effect.Activate("test", Hero, 1));
        effect.Dispose();

        HitTheHeroAndAFoe();
        Step();
        Assert.Empty(m_Heard);
    }

    [Fact]
    public void ThereIsAnEffectForEveryKeyOfTheContentAndNoOther()
    {
        ContentDB.EnsureInitialized();
        // Both sides are sorted because they are compared item by item. A key that is missing,
        // left over or doubled on one side fails the test.
        Assert.Equal(EffectKeys.Asked.Order(), Effects.Keys.Order());
        Assert.Equal(ContentDB.Skills.All.Select(skill => skill.BehaviourKey).Order(), new SkillRegistry().Keys.Order());
    }

    [Fact]
    public void UnknownKeysAndMissingHeroesGiveAHandleThatDoesNothing()
    {
        Effects.Activate("boon.nonsense", Hero).Dispose();
        // The same unknown key a second time must not repeat the warning. A missing hero and an
        // empty key give a handle that can be disposed as well.
        Effects.Activate("boon.nonsense", Hero).Dispose();
        Effects.Activate("boon.lucky_strike", null).Dispose();
        Effects.Activate("", Hero).Dispose();

        Assert.Single(Warnings, "[Abilities] Unknown effect key 'boon.nonsense'.");
    }

    [Fact]
    public void EffectsOfAHeroWhoIsGoneEndByThemselves()
    {
        var effect = (EffectBase)Effects.Activate("boon.lucky_strike", Hero);
        // This step shows that time alone does not end the effect. Once the hero's object is
        // destroyed, the effect has two steps of 1.1 seconds to notice.
        Step(seconds: 1.1);
        Assert.False(effect.IsDisposed);

        Hero.SceneObject.Destroy();
        Step(2, seconds: 1.1);
        Assert.True(effect.IsDisposed);
    }

    /// <summary>
    /// A kill by the neutral team counts only if it comes from damage over time, and a slain
    /// neutral does not count even for a player.
    /// </summary>
    [Theory]
    [InlineData(Team.Player, Team.Enemy, DamageFlags.None, true)]
    [InlineData(Team.Neutral, Team.Enemy, DamageFlags.None, false)]
    [InlineData(Team.Neutral, Team.Enemy, DamageFlags.DamageOverTime, true)]
    [InlineData(Team.Player, Team.Neutral, DamageFlags.None, false)]
    public void BothHeroesShareTheKillsOfEither(Team killer, Team slain, DamageFlags flags, bool counts)
    {
        Begin(it => it.Kills(m_Heard));
        var friend = new Probe(it => it.Kills(m_Heard));
        friend.Activate("test", FakeHero.SpawnFriend(), 1);

        var target = AddFoe(Vector2.One);
        target.Team = slain;
        target.TakeDamage(DamageInfo.Simple(999f, killer) with { Flags = flags });

        // One kill is heard by the effects of both heroes, hence two entries or none.
        Assert.Equal(counts ? 2 : 0, m_Heard.Count);
    }

    [Fact]
    public void AnEffectHearsOfItsOwnHeroWhoeverActs()
    {
        var friend = FakeHero.SpawnFriend();
        Begin(it => it.Flasks(m_Heard, "host"));
        new Probe(it => it.Flasks(m_Heard, "mate")).Activate("test", friend, 1);

        using (Party.Act(friend))
            EventBus.Publish(new FlaskUsedEvent(0, Hero));
        EventBus.Publish(new FlaskUsedEvent(0, friend));

        Assert.Equal(["host", "mate"], m_Heard);
    }

    /// <summary>
    /// The mark needs both a key that the guest draws itself and a friend who is online; the other
    /// two rows each lack one of these.
    /// </summary>
    [Theory]
    [InlineData("boon.tailwind", true, true)]
    [InlineData("boon.tailwind", false, false)]
    [InlineData("boon.lucky_strike", true, false)]
    public void WhatTheOnlineGuestDrawsItselfIsMarkedAsItsOwn(string key, bool online, bool marked)
    {
        var friend = FakeHero.SpawnFriend();
        Party.Friend.IsOnline = online;
        var turns = new List<bool>();
        // The flags are read while the handler runs, since they are down again afterwards. The
        // host's dash is not this effect's own, so the list gets one entry.
        new Probe(it => it.Dashes(() => turns.Add(NetHooks.GuestTurn && NetHooks.GuestPredicted))).Activate(key, friend, 1);

        EventBus.Publish(new PlayerDashedEvent(Vector2.Right, Hero));
        EventBus.Publish(new PlayerDashedEvent(Vector2.Right, friend));

        Assert.Equal([marked], turns);
        Assert.False(NetHooks.GuestTurn || NetHooks.GuestPredicted);
    }

    private Probe Begin(Action<Probe> onActivate)
    {
        var effect = new Probe(onActivate);
        effect.Activate("test", Hero, 1);
        return effect;
    }

    /// <summary>
    /// Declared here, this overload is chosen over the inherited Strike with its optional
    /// arguments. Unlike that one it leaves spawnFx at its default.
    /// </summary>
    private void Strike(Health foe) => HitApplier.Apply(Blow(10f), foe, applyTargetMultipliers: true, default);

    private void HitTheHeroAndAFoe()
    {
        Hero.Health.TakeDamage(DamageInfo.Simple(1f, Team.Enemy));
        Strike(AddFoe(Vector2.One, health: 1f));
    }

    /// <summary>An effect that does what the test wants.</summary>
    private sealed class Probe(Action<Probe> onActivate) : EffectBase
    {
        /// <summary>
        /// Null until HookAll sets it, so a Probe without hooks stays silent when ticked.
        /// </summary>
        private Action? m_OnTick;

        public void Cleanup(Action undo) => OnCleanup(undo);

        public void Kills(List<string> heard) => OnKill(_ => heard.Add("kill"));

        public void Flasks(List<string> heard, string name) => ListenOwn<FlaskUsedEvent>(_ => heard.Add(name));

        public void Dashes(Action handler) => OnOwnDash(_ => handler());

        /// <summary>
        /// Sets up hooks, a skill modifier, stats and a ticking handler at once, so that anything
        /// not undone shows up as an entry in the list or as a value left over. Thorns gets 1, 2
        /// and 4 from three calls, and it returns to 0 only if all three are taken back.
        /// </summary>
        public void HookAll(List<string> heard)
        {
            IncomingFilter(hit => Note(hit, heard, "filter"), priority: 1);
            OnPlayerDamaged((_, _) => heard.Add("damaged"));
            Outgoing((hit, _) => Note(hit, heard, "outgoing"));
            OnHitLanded((_, _, _) => heard.Add("landed"));
            Kills(heard);
            SkillMod("test.mod", 2f);
            AddStats(StatMod.Flat(StatType.Thorns, 1f));
            AddStats(StatMod.Flat(StatType.Thorns, 2f));
            SetBuff(StatMod.Flat(StatType.Thorns, 4f));
            EnableTick();
            m_OnTick = () => heard.Add("tick");
        }

        protected override void OnActivate() => onActivate(this);

        protected override void OnTick(float deltaTime) => m_OnTick?.Invoke();

        private static DamageInfo Note(DamageInfo hit, List<string> heard, string name)
        {
            heard.Add(name);
            return hit;
        }
    }
}
