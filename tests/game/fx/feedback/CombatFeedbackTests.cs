/*
 * Tells the combat feedback of blows, heals and deaths by publishing events by hand, then checks
 * what the player would see, hear and feel. The constructor puts fakes in place of the time and
 * audio services and adds one foe, and xUnit builds a new instance for each case, so recorded
 * calls start empty. Most tests go through Hit or Tell, which choose the damage result themselves
 * instead of calling TakeDamage. Hit stops, shake and sounds are read after a Flush or a step,
 * while numbers and debris can be read right after the event.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Enemies;
using Veyldrift.FX;
using Veyldrift.Net;

namespace Veyldrift.Tests;

public sealed class CombatFeedbackTests : FxTest
{
    private readonly Fake m_Time;
    private readonly Fake m_Audio;
    private readonly Health m_Foe;

    public CombatFeedbackTests()
    {
        m_Time = Fake.Register<ITimeService>();
        m_Audio = Fake.Register<IAudioService>();
        m_Foe = AddFoe(default);
    }

    /// <summary>
    /// Reads the recorder anew at each use and gives the first argument of each HitStop call in
    /// order, so a test sees the whole history and not just the latest stop.
    /// </summary>
    private IEnumerable<object?> HitStops => m_Time.CallsOf(nameof(ITimeService.HitStop)).Select(call => call[0]);

    private IEnumerable<object?> Sounds => m_Audio.CallsOf(nameof(IAudioService.PlaySfx)).Select(call => call[0]);

    /// <summary>
    /// Two equal blows before one flush weigh as much as one: a plain melee pair gives a single
    /// stop of 0.04 and a trauma of 0.15, not 0.3. The last row shows that NoHitStop takes away the
    /// stop but leaves the trauma of a melee blow.
    /// </summary>
    [Theory]
    [InlineData(DamageFlags.Melee,      false, 0.04f,  0.15f)]
    [InlineData(DamageFlags.Melee,      true,  0.07f,  0.25f)]
    [InlineData(DamageFlags.Projectile, false, 0f,     0.05f)]
    [InlineData(DamageFlags.Contact,    true,  0f,     0.04f)]
    [InlineData(DamageFlags.Skill,      true,  0.05f,  0.2f)]
    [InlineData(DamageFlags.Explosion,  false, 0.03f,  0.4f)]
    [InlineData(DamageFlags.Melee | DamageFlags.NoHitStop, false, 0f, 0.15f)]
    public void ABlowHasItsWeight(DamageFlags flags, bool crit, float hitStop, float trauma)
    {
        Hit(m_Foe, flags, crit);
        Hit(m_Foe, flags, crit);
        Service.Feedback.Flush();
        // A weight of 0 means that HitStop is not called at all, rather than called with 0.
        Assert.Equal(hitStop > 0f ? [hitStop] : [], HitStops);
        Assert.Equal(trauma, Service.Feel.Trauma);
        Assert.Equal(crit ? "sfx.hit_crit" : "sfx.hit", Sounds.First());
    }

    /// <summary>
    /// A skill crit, worth 0.05, comes 0.1 s after a melee stop of 0.04 and gets no stop of its
    /// own. A melee crit worth 0.07 gets one barely 0.01 s later, and after another 0.2 s even a
    /// plain blow of 0.04 stops time again.
    /// </summary>
    [Fact]
    public void TimeDoesNotStutter()
    {
        Hit(m_Foe, DamageFlags.Melee);
        StepSeconds(0.1);
        Hit(m_Foe, DamageFlags.Skill, crit: true);
        StepSeconds(0.01);
        Assert.Equal([0.04f], HitStops);

        Hit(m_Foe, DamageFlags.Melee, crit: true);
        StepSeconds(0.2);
        Hit(m_Foe, DamageFlags.Melee);
        Step();
        Assert.Equal([0.04f, 0.07f, 0.04f], HitStops);
    }

    [Fact]
    public void WhatGameplayShowsByItselfIsNotShownTwice()
    {
        // The slash stands half a unit from the foe at the origin, in the same moment as the blow,
        // so it takes the place of the hit sprite.
        Fx.Spawn("fx.slash", new Vector2(0.5f, 0f));
        Fx.Shake(0.1f);
        Hit(m_Foe, DamageFlags.Melee, crit: true);
        Service.Feedback.Flush();
        Assert.Single(Shown("FxSprite"));
        // The blow lifts the trauma from 0.1 to its own 0.25; adding the two would give 0.35.
        Assert.Equal(0.25f, Service.Feel.Trauma, 0.0001f);

        // After 0.2 s the earlier slash no longer covers for the blow, and the newest sprite is
        // the feedback's own.
        StepSeconds(0.2);
        Hit(m_Foe, DamageFlags.Melee);
        Service.Feedback.Flush();
        Assert.Equal("fx.hit_0", Shown("FxSprite")[^1].Get<SpriteRenderer>()!.Sprite!.Name);
    }

    /// <summary>One who is hurt far away in a friend's game is not oneself.</summary>
    [Theory]
    [InlineData(false, false, 0,    1f, 0f)]
    [InlineData(true,  false, 1,    0f, 1f)]
    [InlineData(true,  true,  null, 1f, 1f)]
    public void OnlyTheHurtHerosOwnPlayerFeelsIt(bool isFriends, bool isOnline, int? felt, float left, float right)
    {
        // Notes who is the acting player at the very moment of the pulse, as the pulse itself does
        // not say whose hands it is for.
        List<int> pulses = [];
        Fake.Register<IHaptics>().Does("Pulse", _ =>
        {
            pulses.Add(Party.Acting.Index);
            return null;
        });
        var host = FakeHero.SpawnHost(new(-2f, 0f));
        var friend = FakeHero.SpawnFriend(new(2f, 0f));
        Party.Friend.IsOnline = isOnline;
        var heard = new HeardCues();
        (isFriends ? friend : host).Health.TakeDamage(DamageInfo.Simple(30f, Team.Enemy));
        Step();

        // The cast makes an empty list give null; with plain ints it would give 0, which is the
        // host's index. A second pulse would make SingleOrDefault throw.
        Assert.Equal(felt, pulses.Cast<int?>().SingleOrDefault());
        Assert.Equal(felt is not null, Service.Post.DamageWeight > 0f);
        Assert.Equal(felt is not null, Service.Feel.Trauma > 0f);
        // The host's wound marks the left side and the local friend's the right. For an online
        // friend both sides stay at 1, and the wound goes out as a cue instead.
        Assert.Equal(new Vector2(left, right), Graphics.PostProcessing!.EdgeSides);
        Assert.Equal(isOnline ? 1 : 0, heard.Of<WoundCue>().Count(cue => cue.Wound.Kind == WoundKind.Blow));
    }

    [Fact]
    public void AHeroLosesHealthOrOnlyShield()
    {
        var hero = FakeHero.SpawnHost();
        hero.BodyRenderer = AddSprite(new SceneObject("Body", hero.SceneObject), "hero.knight_m.idle");
        // Only the shield loses here: a number, an armor sound and a light shake of 0.18, but no
        // sprite.
        Tell(hero.Health, default, new DamageResult { ShieldDamage = 5f });
        Service.Feedback.Flush();
        Assert.Equal((0.18f, 0), (Service.Feel.Trauma, Shown("FxSprite").Count));
        Assert.Equal(["5"], Texts);
        Assert.Equal(["sfx.hit_armor"], Sounds);

        // Clears what is left of the 0.18, so that the next reading belongs to the second blow
        // alone.
        Service.Feel.ClearShake();
        Tell(hero.Health, default, new DamageResult { HealthDamage = 50f });
        Service.Feedback.Flush();
        Assert.Equal(0.45f, Service.Feel.Trauma, 0.0001f);
        Assert.Equal(2, Shown("FxSprite").Count);
        // The recorded argument is a boxed object, so it is unwrapped to a float before it can be
        // compared with a tolerance.
        Assert.Equal(0.084f, Assert.IsType<float>(HitStops.Last()), 0.0001f);
    }

    [Fact]
    public void SomeHitsGoWithoutAShow()
    {
        // Four events that must each stay silent: a blow 50 units away, an ignored one despite its
        // 5 damage, one that did nothing, and a deadly one of true damage from the neutral team.
        // One shared check at the end is enough, since a single text, sound or sprite would break
        // it.
        var far = AddFoe(new Vector2(50f, 0f));
        Hit(far, DamageFlags.Melee);
        Tell(m_Foe, default, new DamageResult { Ignored = true, HealthDamage = 5f });
        Tell(m_Foe, default, default);
        Tell(m_Foe, new() { Flags = DamageFlags.TrueDamage, SourceTeam = Team.Neutral }, new DamageResult { HealthDamage = 5f, Killed = true });
        Step();
        Assert.Empty(Texts);
        Assert.Empty(Sounds);
        Assert.Empty(Shown("FxSprite"));
    }

    [Fact]
    public void AKillScattersWhatTheFoeWasMadeOf()
    {
        var skeleton = AddFoe(new Vector2(5f, 0f), "skeleton");
        // Death is shown as the event arrives, so no flush is needed before counting. The number
        // of bits may vary from 14 to 38, but each has one of the two bone colors.
        EventBus.Publish(new EntityDiedEvent(skeleton, null, default));
        var bone = MaterialLook.Of(VoiceFamily.Bone);
        Assert.InRange(Shown("Debris").Count, 14, 38);
        Assert.All(Shown("Debris"), bit => Assert.True(bit.Get<SpriteRenderer>()!.Color is var color && (color == bone.A || color == bone.B)));
        Assert.Single(Shown("DebrisShape"));
        Assert.Equal(["sfx.enemy_die"], Sounds);
    }

    [Fact]
    public void TheNumbersOfAnEliteLeaveItsNameInSight()
    {
        Hit(m_Foe, DamageFlags.Melee);
        float usual = Shown("FxText")[^1].Transform.Position.Y;
        // Keeps the second blow from being added to the first number, which would then be the one
        // measured.
        StepSeconds(2);
        // The mark is set on Health; StillFoe goes on answering false for its own IsElite.
        m_Foe.IsElite = true;
        Hit(m_Foe, DamageFlags.Melee);
        Assert.True(Shown("FxText")[^1].Transform.Position.Y > usual + 1f);
    }

    [Fact]
    public void AStreamOfSmallHealsShowsOneLight()
    {
        // Makes heals of 3 and 4 small beside the foe's health. They come 0.3 s apart and still
        // end as one "+7" with one light.
        m_Foe.Setup(Team.Enemy, 1000f);
        EventBus.Publish(new HealedEvent(m_Foe, 3f));
        StepSeconds(0.3);
        EventBus.Publish(new HealedEvent(m_Foe, 4f));
        Step();
        Assert.Equal(["+7"], Texts);
        Assert.Single(Shown("FxSprite"));
    }

    [Fact]
    public void TheBodyIsTheOneThatWalksNotItsGlowOrShadow()
    {
        // Both extra sprites are scaled far beyond the body, so picking the largest one would
        // fail. A property block on a renderer is the trace that the blow's flash leaves.
        var glow = AddSprite(new SceneObject("Glow", m_Foe.SceneObject));
        glow.Transform.LocalScale = new Vector2(5f, 5f);
        var shadow = AddSprite(new SceneObject("HeroShadow", m_Foe.SceneObject));
        shadow.Transform.LocalScale = new Vector2(9f, 9f);

        Hit(m_Foe, DamageFlags.Melee);
        Assert.True(m_Foe.SceneObject.FindChild("Body")!.Get<SpriteRenderer>()!.HasBlock);
        Assert.False(glow.HasBlock || shadow.HasBlock);
    }

    /// <summary>
    /// Builds a foe with the parts that feedback looks for: a definition from the content, a child
    /// named "Body" with a sprite and animator, and Health. The content has to be initialized
    /// before the definition is looked up.
    /// </summary>
    private static Health AddFoe(Vector2 at, string id = "zombie")
    {
        ContentDB.EnsureInitialized();
        var foe = new SceneObject("Foe", null, at);
        foe.Add<StillFoe>().Def = ContentDB.Enemies[id];
        AddSprite(new SceneObject("Body", foe)).SceneObject.Add<Gfx.SpriteAnimator>();
        return foe.Add<Health>();
    }

    private static void Hit(Health target, DamageFlags flags, bool crit = false) =>
        Tell(target, new() { Flags = flags, IsCrit = crit, Direction = Vector2.Right }, new DamageResult { HealthDamage = 10f });

    /// <summary>
    /// Publishes the event without touching the target's health, which lets a test combine results
    /// freely, such as ignored damage that still has an amount.
    /// </summary>
    private static void Tell(Health target, DamageInfo hit, DamageResult result) => EventBus.Publish(new DamageTakenEvent(target, hit, result));

    /// <summary>
    /// Gives fixed answers and ignores pushes, so the foe stays where it was put. Def is null until
    /// AddFoe sets it, and Health is looked up at each read, so it may be added later.
    /// </summary>
    private sealed class StillFoe : Component, IEnemy
    {
        public EnemyDef Def { get; set; } = null!;
        public Health Health => SceneObject.Get<Health>()!;
        public bool IsElite => false;
        public bool CountsForRoom => false;
        public bool IsAlive => true;
        public bool Striking => false;

        public void Push(Vector2 velocity, float controlLoss) { }
    }
}
