using Veyldrift.Contracts;

namespace Veyldrift.Dungeon;

public partial class CombatContent
{
    private const float WallInset = 1.5f;
    private const float StallSeconds = 50f;
    private const int FewLeft = 3;
    private const int ReturnMargin = 2;

    private Interval m_Watch = new(1.5f);
    private float m_StalledFor;
    private int? m_LastAlive;

    /// <summary>Brings back who got out of the room, and ends a fight in which nothing has happened for long.</summary>
    protected void Watchdog(float deltaTime, int alive)
    {
        m_StalledFor = alive == m_LastAlive ? m_StalledFor + deltaTime : 0f;
        m_LastAlive = alive;
        if (!m_Watch.Tick(deltaTime) || DRefs.Enemies is not { } enemies)
            return;

        // The fight counts as stalled until somebody has died: an enemy that hides cannot be killed before it shows itself.
        bool isStalled = m_StalledFor > StallSeconds && alive < FewLeft;
        using var watched = Borrowed<IEnemy>.CopyOf(enemies.Alive);
        foreach (var enemy in watched.Items)
        {
            if (!enemy.Exists() || !enemy.IsAlive || !enemy.CountsForRoom)
                continue;

            if (isStalled)
                enemy.Health.Kill();
            else if (!Room.ContainsInterior(enemy.Transform.Position, -WallInset))
                BringBack(enemy);
        }
    }

    private void ForgetStall()
    {
        m_StalledFor = 0f;
        m_LastAlive = null;
    }

    private void BringBack(IEnemy enemy)
    {
        var spot = Room.RandomFloorPoint(Rng, ReturnMargin);
        enemy.Transform.Position = spot;
        Cue.Fx("fx.spawn", spot, scale: 0.7f);
    }
}
