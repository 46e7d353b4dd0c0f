using Veyldrift.Combat;
using Veyldrift.Contracts;

namespace Veyldrift.Playtest;

/// <summary>A long while in which nothing is won: a door that stays shut, a foe out of reach, a screen that nothing closes.</summary>
internal sealed class ProgressWatch : Watch
{
    private double m_WonAt;

    public ProgressWatch(Session session) : base(session)
    {
        Note();
        Heard.Listen<GameStateChangedEvent>(_ => Note());
        Heard.Listen<FloorStartedEvent>(_ => Note());
        Heard.Listen<RoomClearedEvent>(_ => Note());
        Heard.Listen<EnemyKilledEvent>(_ => Note());
        Heard.Listen<BossPhaseChangedEvent>(_ => Note());
        Heard.Listen<PlayerDiedEvent>(_ => Note());
        Heard.Listen<RoomEnteredEvent>(room =>
        {
            if (room.FirstVisit)
                Note();
        });
        Heard.Listen<DamageTakenEvent>(hit =>
        {
            if (hit.Target.IsBoss && hit.Result.HealthDamage > 0f)
                Note();
        });
    }

    /// <summary>The game or the tester hangs, and playing on would show nothing.</summary>
    public bool IsStuck { get; private set; }

    /// <summary>Something has been reached that cannot be reached without end.</summary>
    public void Note() => m_WonAt = Session.Seconds;

    public override void LookClosely()
    {
        if (IsStuck || Session.Seconds - m_WonAt < Session.Patience)
            return;

        IsStuck = true;
        Report($"No progress for {Session.Patience:0} seconds; the tester {Session.Intent()}\n{FloorMap.Draw()}");
        Session.TakePicture("stuck");
    }
}
