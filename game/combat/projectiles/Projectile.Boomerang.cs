using Veyldrift.Combat;
using Veyldrift.Contracts;

namespace Veyldrift.CombatSystems;

// A boomerang flies out, maybe jumps from foe to foe, and comes back to whoever threw it. Turns are in degrees a second.
public sealed partial class Projectile
{
    private const float ReturnTurn = 900f;
    private const float ReturnAcceleration = 2.5f;
    private const float FastestReturn = 1.4f;
    private const float SlowestReturn = 0.3f;
    private const float CatchDistance = 0.5f;
    private const float LongestBoomerangSeconds = 6f;

    private const float RicochetTurn = 1080f;
    private const float RicochetRange = 6f;
    private const float NearestRicochet = 0.1f;
    private const float DamagePerRicochet = 1.2f;
    private const int MostRicochetCandidates = 24;

    /// <summary>How often it may still jump on to another foe; none for one that passes through them.</summary>
    internal int? Ricochets { get; set; }

    private Transform? RicochetTarget { get; set; }

    /// <summary>It is on its way back.</summary>
    private bool IsReturning { get; set; }

    /// <summary>False when the flight is over.</summary>
    private bool StepBoomerang(float deltaTime)
    {
        if (IsReturning)
            return ComeBack(deltaTime);

        if (RicochetTarget.Exists() && RicochetTarget.SceneObject.IsActiveInScene)
            TurnTowards(RicochetTarget.Position + CombatUtil.FeetToBody, RicochetTurn * deltaTime);
        else
            RicochetTarget = null;

        float way = Maths.Clamp01(Travelled / Spec.MaxDistance);
        Speed = Spec.Speed * (1f - 0.7f * way * way);
        if (way >= 1f || Age >= Spec.Lifetime / 2f)
            TurnBack();
        return true;
    }

    private bool ComeBack(float deltaTime)
    {
        if (!Source.Exists())
        {
            Expire();
            return false;
        }

        var hand = Source.Transform.Position + HeroBody.Chest;
        if (Vector2.Distance(Position, hand) < CatchDistance)
        {
            End(Position);
            return false;
        }

        TurnTowards(hand, ReturnTurn * deltaTime);
        float speed = MathF.Max(Speed, SlowestReturn * Spec.Speed) + ReturnAcceleration * Spec.Speed * deltaTime;
        Speed = MathF.Min(speed, FastestReturn * Spec.Speed);
        return true;
    }

    /// <summary>On its way back a boomerang may hit the same targets again.</summary>
    private void TurnBack()
    {
        IsReturning = true;
        HitList.Clear();
    }

    /// <summary>After its last jump, or when nobody else is in sight, the boomerang comes home.</summary>
    private void RicochetFrom(IDamageable struck)
    {
        if (Ricochets is not { } left)
            return;

        if (left < 1 || FindNextFoe(struck) is not var (next, point))
        {
            RicochetTarget = null;
            TurnBack();
            return;
        }

        Ricochets = left - 1;
        RicochetTarget = next.Transform;
        Direction = CombatUtil.SafeDir(point - Position, Direction);
        Travelled = 0f;
        Spec.Damage.Amount *= DamagePerRicochet;

        CombatFx.Pop(Position, Color.White, fromSize: 0.1f, toSize: 0.5f, duration: 0.08f);
        CombatFx.Sparks(Position, GlowColor, count: 5, speed: 3.2f, duration: 0.2f);
        CombatFx.Streak(Position, Position + Direction * 0.9f, GlowColor.WithAlpha(0.7f), width: 0.12f, duration: 0.1f);
        CombatAudio.Play("sfx.deflect", Position, volume: 0.45f, minInterval: 0.12f);
    }

    private (IDamageable Foe, Vector2 Point)? FindNextFoe(IDamageable struck)
    {
        (IDamageable, Vector2)? nearest = null;
        float reach = float.PositiveInfinity;
        var buffer = new ColliderBuffer();
        foreach (var collider in buffer.InCircle(Position, RicochetRange, CombatUtil.HostileMask(Team), MostRicochetCandidates))
        {
            if (!CombatUtil.IsFoe(collider, Team, out var foe) || ReferenceEquals(foe, struck) || HitList.Contains(foe))
                continue;

            var point = collider.Bounds.Center;
            float distance = Vector2.Distance(Position, point);
            if (distance < NearestRicochet || distance >= reach || !CombatUtil.LineOfSight(Position, point))
                continue;

            nearest = (foe, point);
            reach = distance;
        }
        return nearest;
    }
}
