/*
 * Checks which cries enemies and bosses utter and how a crowd is kept from shouting all at once.
 * The constructor registers a fake audio service, and Played lists the keys of the sounds asked
 * for so far. The tests call EnemyVoices directly or let spawned enemies cry by themselves, then
 * compare those keys.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Enemies;
using Veyldrift.Gfx;

namespace Veyldrift.Tests;

public sealed class EnemyVoicesTests : EnemyTest
{
    private readonly Fake m_Audio;

    public EnemyVoicesTests() => m_Audio = Fake.Register<IAudioService>();

    /// <summary>
    /// The id decides first, then the sprite set, where case is ignored and the later word beats
    /// the earlier, and at last the archetype. The last row matches no word, so the Charger makes
    /// it a Beast.
    /// </summary>
    [Theory]
    [InlineData("skeleton", "enemy.slime", VoiceFamily.Bone)]
    [InlineData("nobody", "enemy.bat.SKELET_old", VoiceFamily.Bone)]
    [InlineData("nobody", "enemy.skelet.bat", VoiceFamily.Swarm)]
    [InlineData("nobody", "enemy.thing", VoiceFamily.Beast)]
    public void AKindSoundsLikeItsNameElseItsSpritesElseItsWays(string id, string sprites, VoiceFamily family) =>
        Assert.Equal(family, EnemyVoices.FamilyOf(new EnemyDef { Id = id, SpriteSet = sprites, Archetype = EnemyArchetype.Charger }));

    [Fact]
    public void EveryFamilyHasItsSounds()
    {
        foreach (string family in Enum.GetNames<VoiceFamily>().Select(name => name.ToLowerInvariant()))
            Assert.All(["spawn", "hurt", "death", "phase"], cry => Assert.NotNull(AudioRegistry.Get($"sfx.ev.{family}.{cry}")));
    }

    [Fact]
    public void EverySpeciesHasItsOwnPitchForEver()
    {
        // Fixed numbers demand the same pitch in each run of the game. String.GetHashCode could
        // not give that, as .NET seeds it anew for each process.
        Assert.Equal(1.02808f, EnemyVoices.SpeciesOffset("skeleton"), 0.00001f);
        Assert.Equal(0.9418f, EnemyVoices.SpeciesOffset("zombie"), 0.00001f);
    }

    /// <summary>
    /// The cries grow far more slowly than the crowd and stop at 4 for thirty, while the common
    /// spawn sound plays once.
    /// </summary>
    [Theory]
    [InlineData(1, 1)]
    [InlineData(3, 2)]
    [InlineData(30, 4)]
    public void OfACrowdAFewCry(int count, int cries)
    {
        for (int index = 0; index < count; index++)
            Spawn("skeleton", new() { PlaySpawnFx = true });
        StepSeconds(1);
        Assert.Equal(cries, PlayedOf("sfx.ev.bone.spawn"));
        Assert.Equal(1, PlayedOf("sfx.enemy_spawn"));
    }

    [Fact]
    public void CriesOfPainKeepTheirDistance()
    {
        var enemies = new[] { Spawn("skeleton"), Spawn("skeleton") };
        StepSeconds(0.5);
        foreach (var enemy in enemies)
            enemy.Health.TakeDamage(HitOf(1f));
        // The pause is shared by the kind: the second skeleton stays silent although it has not
        // cried itself. After 0.2 seconds one more cry is let through.
        Assert.Equal(1, PlayedOf("sfx.ev.bone.hurt"));

        StepSeconds(0.2);
        foreach (var enemy in enemies)
            enemy.Health.TakeDamage(HitOf(1f));
        Assert.Equal(2, PlayedOf("sfx.ev.bone.hurt"));
    }

    [Fact]
    public void ABossWithoutLinesOfItsOwnRoars()
    {
        EnemyVoices.PlayBossIntro(ContentDB.Bosses["nhalgor"], Vector2.Zero, 2f, 1f);
        Assert.Equal(["sfx.bv.nhalgor.intro"], Played);

        m_Audio.Calls.Clear();
        EnemyVoices.PlayBossIntro(ContentDB.Bosses["bone_warden"], Vector2.Zero, 2f, 1f);
        // A boss without an intro of its own is silent here; its roar is made of its family's
        // spawn cry and the common boss roar.
        Assert.Empty(Played);
        EnemyVoices.PlayBossRoar(ContentDB.Bosses["bone_warden"], Vector2.Zero, 2f, 1f);
        Assert.Equal(["sfx.ev.bone.spawn", "sfx.ev.boss.roar"], Played);
    }

    private IEnumerable<string> Played => m_Audio.CallsOf("PlaySfx").Select(call => (string)call[0]!);

    private int PlayedOf(string key) => Played.Count(played => played == key);
}
