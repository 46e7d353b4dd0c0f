using Veyldrift.Contracts;

namespace Veyldrift.Bosses;

/// <summary>Floor that an attack is about to hit: a circle, or the band of a charge or a beam.</summary>
/// <param name="Direction">Zero for a circle.</param>
internal readonly record struct FloorMark(Vector2 At, Vector2 Direction, float Length, float Width)
{
    public static FloorMark Circle(Vector2 center, float radius) => new(center, Vector2.Zero, Length: 2f * radius, Width: 2f * radius);

    /// <summary>Shows it until the attack lands, in the boss's own time.</summary>
    public void Show(BossController boss, float seconds)
    {
        if (Direction == Vector2.Zero)
            Cue.TelegraphCircle(At, Width / 2f, seconds, Danger.Of(boss.AttackColor), boss);
        else
            Cue.TelegraphLine(At, Direction, Length, Width, seconds, Danger.Of(boss.AttackColor), boss);
    }
}
