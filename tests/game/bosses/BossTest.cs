using Veyldrift.Bosses;
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Data;

namespace Veyldrift.Tests;

/// <summary>The boss service on an open field: bosses come at the origin, and a hero stands 5 units to the right.</summary>
public abstract class BossTest : ContentTest
{
    private protected BossTest()
    {
        GameServices.Register<IBossService>(Service);
        Patterns = Fake.Register<IPatternService>().Answers("Run", 1).Answers("Duration", 1f);
        Hero = FakeHero.SpawnHost(new(5f, 0f));
        Hero.Health.Setup(Team.Player, 1000f);
    }

    private protected BossService Service { get; } = new();

    /// <summary>Every attack of the tests fires a pattern, which takes a second.</summary>
    protected Fake Patterns { get; }

    protected FakeHero Hero { get; }

    /// <summary>The ids of all patterns fired so far.</summary>
    protected IEnumerable<string> Fired => Patterns.CallsOf("Run").Select(call => ((BulletPatternDef)call[0]!).Id);

    protected static List<T> Hear<T>() where T : struct
    {
        List<T> heard = [];
        EventBus.Subscribe<T>(heard.Add);
        return heard;
    }

    /// <summary>An attack that fires a pattern of this id. It neither winds up nor rests for long.</summary>
    protected static BossAttackDef Shoots(string pattern, float weight = 1f) =>
        new() { PatternId = pattern, Weight = weight, Telegraph = 0f, Recovery = 0f };

    /// <summary>A boss with one phase for each threshold, all of which have the same attacks.</summary>
    protected static BossDef Def(float[] thresholds, BossAttackDef[] attacks, bool isMini = false, string spriteSet = "") => new()
    {
        Id = "test",
        SpriteSet = spriteSet,
        Health = 1000f,
        IsMiniBoss = isMini,
        Phases = [.. thresholds.Select(threshold => new BossPhaseDef { HealthThreshold = threshold, Attacks = attacks, MoveSpeed = 0f })],
    };

    protected static BossDef Def(params float[] thresholds) => Def(thresholds, [Shoots("boss_spiral")]);

    private protected BossController Spawn(BossDef def) =>
        (BossController)Service.Spawn(def, Vector2.Zero, new Rect(-10f, -7f, 20f, 14f))!;

    /// <summary>A boss that has introduced itself.</summary>
    private protected BossController Fight(BossDef def)
    {
        var boss = Spawn(def);
        StepUntil(() => !boss.IsIntroPlaying);
        return boss;
    }

    protected static DamageInfo HitOf(float amount) => DamageInfo.Simple(amount, Team.Player);
}
