using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Enemies;
using Veyldrift.FX;

namespace Veyldrift.Playtest;

/// <summary>A hit that nobody could see coming: a blast without its mark on the floor or after it, a blow without a windup, or one of the dead.</summary>
internal sealed class BlowWatch : Watch
{
    // A blast and its mark may end in two frames that follow each other, however long those are on a busy machine.
    private const int FramesApart = 1;
    private const float Tolerance = 0.1f;

    private const float HeroRadius = 0.4f;

    // After this, nobody connects a mark with a blast any more.
    private const double LongestMemory = 5;

    // A busy machine can have frames in which a whole windup begins and ends.
    private const float QuickestWindup = 0.1f;

    // The longest charge.
    private const double LongestBlow = 2;

    // When they were last seen, by the game's own clock: it stands still with foe and hero.
    private readonly Dictionary<TelegraphCircleFx, (double Time, int Frame)> m_Marks = [];
    private readonly Dictionary<EnemyController, double> m_Windups = [];

    // Thorns may fell somebody by the very hit that is told here.
    private readonly HashSet<SceneObject> m_Standing = [];
    private int m_Hits;
    private int m_Blasts;
    private int m_Blows;

    public BlowWatch(Session session) : base(session) => Heard.Listen<DamageTakenEvent>(hit =>
    {
        bool isHero = hit.Target.SceneObject.Get<IPlayer>().Exists();
        if (isHero && hit.Info.SourceTeam == Team.Enemy)
            Judge(hit.Info, Ways.BodyOf(hit.Target.Transform.Position));
    });

    public override void Look()
    {
        if (GameServices.Get<IFxService>() is FxService { Telegraphs: var marks } fx && fx.Exists())
        {
            foreach (var mark in marks.Circles)
                m_Marks[mark] = (Clock.PreciseTime, Session.Frame);
        }

        m_Standing.Clear();
        if (GameServices.Get<IBossService>()?.Active.OrNone() is { IsAlive: true } boss)
            m_Standing.Add(boss.SceneObject);
        if (GameServices.Get<IEnemyService>() is not EnemyService service || !service.Exists())
            return;

        foreach (var enemy in service.AliveControllers)
        {
            m_Standing.Add(enemy.SceneObject);
            if (enemy.Windup.IsOn || Clock.DeltaTime > QuickestWindup)
                m_Windups[enemy] = Clock.PreciseTime;
        }
    }

    public override string ToString() => $"{m_Hits} hits on heroes, {m_Blasts} of them blasts and {m_Blows} blows";

    private void Judge(in DamageInfo hit, Vector2 hero)
    {
        m_Hits++;
        string who = Player.Killer.NameOf(hit);
        if (IsOfTheDead(hit))
            Report($"'{who}' is beaten, and still hits with {hit.Flags}");
        if (hit.Has(DamageFlags.DamageOverTime | DamageFlags.Projectile))
            return;

        if (hit.Has(DamageFlags.Explosion))
        {
            m_Blasts++;
            CheckMark(who, hero);
        }
        else if (!hit.Has(DamageFlags.Contact | DamageFlags.Hazard) && hit.Source.OrNone()?.Get<EnemyController>().OrNone() is { } enemy)
        {
            m_Blows++;
            if (Clock.PreciseTime - m_Windups.GetValueOrDefault(enemy, double.NegativeInfinity) > LongestBlow)
                Report($"A blow of '{who}' comes without a windup");
        }
    }

    /// <summary>What an ordinary foe has sent out or left behind outlives it, and may burst when it falls.</summary>
    private bool IsOfTheDead(in DamageInfo hit)
    {
        if (ReferenceEquals(hit.Source, null))
            return false;
        if (!hit.Source.Exists())
            return true;
        if (hit.Source.GetInParents<IBoss>().OrNone() is { } boss)
            return !m_Standing.Contains(boss.SceneObject);
        return hit.Has(DamageFlags.Melee | DamageFlags.Contact)
            && hit.Source.GetInParents<IEnemy>().OrNone() is { } enemy && !m_Standing.Contains(enemy.SceneObject);
    }

    private void CheckMark(string who, Vector2 hero)
    {
        double? since = null;
        foreach (var (mark, seen) in m_Marks)
        {
            if (!mark.Exists() || Vector2.Distance(mark.Transform.Position, hero) > mark.Radius + HeroRadius)
                continue;

            double ago = mark.SceneObject.Active ? -MathF.Max(0f, mark.SecondsLeft - Clock.DeltaTime)
                : Session.Frame - seen.Frame <= FramesApart ? 0
                : Clock.PreciseTime - seen.Time;
            if (since is null || Math.Abs(ago) < Math.Abs(since.Value))
                since = ago;
        }

        if (since is null || since > LongestMemory)
            Report($"A blast of '{who}' comes without a mark");
        else if (since > Tolerance)
            Report($"A blast of '{who}' comes {since:0.00} s after its mark has gone");
        else if (since < -Tolerance)
            Report($"A blast of '{who}' comes {-since:0.00} s before its mark is full");
    }
}
