using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Dungeon;
using Veyldrift.Stats;

namespace Veyldrift.Playtest;

/// <summary>A hero who stands in a wall or beside the floor, has numbers that are none, or is held although nothing holds it any more.</summary>
internal sealed class HeroWatch(Session session) : Watch(session)
{
    // Whoever is thrown or dashes may touch a wall for a moment.
    private const double MomentSeconds = 1;

    // Longer than any introduction or skill, and than it takes to notice that a partner has gone.
    private const double LongestHold = 20;

    private static readonly QueryFilter s_Walls = new(Layers.Mask(Layers.Walls), SeesTriggers: false);
    private static readonly StatType[] s_Stats = Enum.GetValues<StatType>();

    private readonly Dictionary<string, double> m_Since = [];

    private static bool IsPaused => GameServices.Get<ITimeService>() is { IsPaused: true };

    private double LongestHoldSeconds => LongestHold * Session.Speed;

    public override void Look()
    {
        var hero = Party.Own.Hero;
        if (!hero.Exists())
        {
            m_Since.Clear();
            return;
        }

        var body = Ways.BodyOf(hero.Position);
        if (!hero.Position.IsFinite || !hero.Velocity.IsFinite)
            Report("The hero's place or speed is not finite");
        Hold("The hero stands in a wall", Physics.AnyInCircle(body, 0.1f, s_Walls), MomentSeconds);
        Hold("The hero stands beside the floor", GridOf(hero) is { } grid && !grid.IsFloor(Maths.FloorToInt(body.X), Maths.FloorToInt(body.Y)), MomentSeconds);

        bool isFree = hero.IsAlive && !CinematicState.Playing && GameServices.Get<IUIService>() is not { AnyPanelOpen: true } and not { RunChoiceOpen: true };
        Hold("The game stays paused with nothing open", isFree && IsPaused && !Screens.AnyButton(), LongestHoldSeconds);

        // While the game stands still, nothing can let go of the hero.
        isFree &= !IsPaused;
        Hold("The hero's controls stay locked", isFree && hero.ControlsLocked, LongestHoldSeconds);
        Hold("The hero stays invulnerable", isFree && hero.Health.InvulnerableLocks > 0, LongestHoldSeconds);
        Hold("Time stays slow", isFree && Clock.TimeScale < 1f, LongestHoldSeconds);
    }

    public override void LookClosely()
    {
        if (Party.Own.Hero.OrNone() is { } hero)
        {
            Check("hero", hero.Health);
            if (!float.IsFinite(hero.Energy))
                Report("The hero's energy is not finite");
        }

        foreach (var enemy in GameServices.Get<IEnemyService>()?.Alive ?? [])
            Check(enemy.Def.Id, enemy.Health);
        if (GameServices.Get<IBossService>()?.Active.OrNone() is { } boss)
            Check(boss.Def.Id, boss.Health);
    }

    private static CellGrid? GridOf(IPlayer hero) =>
        hero.IsAlive && GameServices.Get<IDungeonService>() is DungeonService dungeon ? dungeon.Floor?.Grid ?? dungeon.Hub?.Grid : null;

    private void Check(string who, Health health)
    {
        if (!health.Transform.Position.IsFinite || !float.IsFinite(health.Current) || !float.IsFinite(health.Max) || !float.IsFinite(health.Shield))
            Report($"The place or health of '{who}' is not finite");
        foreach (var stat in s_Stats)
        {
            if (health.Stats is { } stats && !float.IsFinite(stats.Get(stat)))
                Report($"{stat} of '{who}' is not finite");
        }
    }

    /// <summary>Reports what holds without a break for longer than it may.</summary>
    private void Hold(string what, bool holds, double seconds)
    {
        if (!holds)
            m_Since.Remove(what);
        else if (!m_Since.TryAdd(what, Session.Seconds) && Session.Seconds - m_Since[what] > seconds)
            Report(what);
    }
}
