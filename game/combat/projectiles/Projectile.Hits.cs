using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Net;

namespace Veyldrift.CombatSystems;

// A hit can end the shot from outside: the last foe dies, and every shot is cleared. So each step asks whether it still flies.
public sealed partial class Projectile
{
    private const int MostTouched = 16;
    private const float SmallestLanding = 0.45f;
    private const float LargeBlast = 1.2f;

    /// <summary>How many further targets it may pass through.</summary>
    private int PierceLeft { get; set; }

    /// <summary>Whom this flight has met already: nobody is hit twice until the list is cleared.</summary>
    internal List<IDamageable> HitList { get; } = new(8);

    /// <summary>The host's foes that a shot on the guest's screen has met already.</summary>
    private List<int> GuestHits { get; } = new(2);

    private bool IsLastHit => PierceLeft < 1 && !Spec.Boomerang;

    /// <summary>True when a hit ended the flight.</summary>
    private bool HitTargets()
    {
        if (Team == Team.Player && GuestSeat.Active && HitGuestFoes())
            return true;

        // Most of a barrage is nowhere near a hero, and so costs no query.
        if (Team == Team.Enemy && !Service.Targets.IsNearHero(Position, Spec.Radius))
            return false;

        var buffer = new ColliderBuffer();
        foreach (var collider in buffer.InCircle(Position, Spec.Radius, CombatUtil.HostileMask(Team), MostTouched))
        {
            if (CombatUtil.IsFoe(collider, Team, out var foe) && !HitList.Contains(foe) && Hit(foe))
                return true;
        }
        return false;
    }

    /// <summary>True when the flight is over.</summary>
    private bool Hit(IDamageable target)
    {
        HitList.Add(target);
        if (Spec.AoeRadius > 0f && IsLastHit)
        {
            // The target takes its damage from the explosion.
            Explode(Position);
            UseExtras(target);
            TellHit(Position, target);
            End(Position);
            return true;
        }

        var result = Strike(target, Spec.Damage with { Direction = Direction }, Position);
        if (result.Landed)
            TellHit(Position, target);
        if (!Active)
            return true;
        if (!result.Landed)
            return false;

        UseExtras(target);
        if (IsLastHit)
        {
            TellEnd(Position);
            StartDying(fast: true);
            return true;
        }

        if (!Spec.Boomerang)
            PierceLeft--;
        else if (!IsReturning)
            RicochetFrom(target);
        return !Active;
    }

    private DamageResult Strike(IDamageable target, in DamageInfo hit, Vector2 at) =>
        HitApplier.Apply(hit, target, applyTargetMultipliers: true, at, Spec.HitFxKey, isGuestDrawn: GuestDrawn);

    private void Explode(Vector2 at)
    {
        string key = Spec.HitFxKey is { Length: > 0 } own and not (HitApplier.HitFx or HitApplier.CritFx) ? own
            : Spec.AoeRadius < LargeBlast ? "fx.explosion_small"
            : "fx.explosion";
        var hit = Spec.Damage with { Direction = Direction, Flags = Spec.Damage.Flags & ~DamageFlags.NoHitStop };
        using var turn = NetHooks.Turn(GuestDrawn || NetHooks.GuestTurn);
        GameServices.Get<IAreaDamage>()?.Explode(at, Spec.AoeRadius, hit, key, Spec.Color);
    }

    private void TellHit(Vector2 at, IDamageable target) => Spec.OnHit.Deliver(at, target);

    /// <summary>Tells of the flight's end, at most once.</summary>
    private void TellEnd(Vector2 at)
    {
        var onExpire = Spec.OnExpire;
        Spec.OnExpire = null;

        // On the guest's screen a shot is a picture. What comes of its end is the host's to deal, and to show.
        if (!GuestSeat.Active)
            onExpire.Deliver(at);
    }

    private void Land()
    {
        if (Spec.AoeRadius > 0f)
            Explode(Position);
        else
            HitWhereItLands();
        End(Position);
    }

    private void HitWhereItLands()
    {
        var buffer = new ColliderBuffer();
        float radius = MathF.Max(Spec.Radius, SmallestLanding);
        foreach (var collider in buffer.InCircle(Position, radius, CombatUtil.HostileMask(Team), MostTouched))
        {
            if (!Active || !CombatUtil.IsFoe(collider, Team, out var foe) || HitList.Contains(foe))
                continue;

            HitList.Add(foe);
            var away = CombatUtil.SafeDir(foe.Transform.Position - Position, Direction);
            if (!Strike(foe, Spec.Damage with { Direction = away }, Position).Ignored)
                TellHit(Position, foe);
        }
        CombatFx.Pop(Position, GlowColor, fromSize: 0.2f, toSize: 0.8f, duration: 0.15f);
    }

    /// <summary>
    /// On the guest's screen the host's foes are pictures. Its shots show and play their hits and stop, but hurt nobody: the host deals
    /// the damage. True when the flight is over.
    /// </summary>
    private bool HitGuestFoes()
    {
        foreach (var foe in GuestSeat.Foes)
        {
            if (!foe.Transform.Exists() || !foe.Transform.SceneObject.IsActiveInScene || GuestHits.Contains(foe.Node)
                || Vector2.Distance(foe.Centre, Position) > foe.Radius + Spec.Radius)
                continue;

            GuestHits.Add(foe.Node);
            if (Spec.AoeRadius > 0f && IsLastHit)
            {
                Explode(Position);
                Kill();
                return true;
            }

            var hit = Spec.Damage with { Direction = Direction };
            HitApplier.SpawnHitFx(hit, Position, Spec.HitFxKey);
            HitApplier.PlayHitSfx(hit, default, Position);
            if (IsLastHit)
            {
                StartDying(fast: true);
                return true;
            }

            if (!Spec.Boomerang)
                PierceLeft--;
        }
        return false;
    }
}
