/*
 * Lobs shots at a spot on the floor and marks each landing with a circle. Throw finds one goal
 * through ThrowWay, scatters the further shots around it, and ThrowTo reshapes the common spec
 * into a lob before launching it. What happens on landing goes through EndHook, which BuildSpec
 * stores in the shot, so LeavePuddle runs long after the throw and looks up the owner again.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Data;

namespace Veyldrift.CombatSystems;

/// <summary>Flasks and bombs fly in an arc to a spot on the floor, which a circle marks.</summary>
public sealed class LobWeapon(WeaponDef def, IPlayer owner, Transform? pivot, SpriteRenderer? renderer)
    : ProjectileWeapon(def, owner, pivot, renderer)
{
    private const float UsualRange = 5.5f;
    private const float ShortestThrow = 1.2f;
    private const float RangeToAimTarget = 1.2f;
    private const float DistanceToWall = 0.3f;
    private const float UsualArea = 1.2f;
    private const float UsualSpeed = 9f;
    private const float SpinPerSecond = -540f;

    /// <summary>
    /// An impact zone of the weapon's own takes the place of the puddle, so the two never both come
    /// from this hook.
    /// </summary>
    protected override Action<Vector2>? EndHook => ImpactZoneHook ?? (LeavesPuddle ? LeavePuddle : null);

    private float Area => AreaScale * (Def.AoeRadius > 0.1f ? Def.AoeRadius : UsualArea);

    private float Range => Def.Range < 2f ? UsualRange : Def.Range;

    private bool LeavesPuddle => Def.Element is Element.Fire or Element.Ice or Element.Poison
        || WeaponFeedback.StatusOf(Def) is StatusType.Burn or StatusType.Poison or StatusType.Bleed or StatusType.Chill;

    protected override void OnTick(bool held, bool pressed, bool wantsFire, float dt)
    {
        if (wantsFire && Ready && TryPayEnergy())
            Throw();
    }

    private void Throw()
    {
        ConsumeBuffer();
        BeginCooldown(Interval);
        var muzzle = MuzzlePos(Aim);
        // Clamped from the hand and not from the muzzle, so that the goal stays on the hero's side
        // of a wall.
        var goal = CombatUtil.ClampToWalls(HandPos, HandPos + ThrowWay(), DistanceToWall);
        for (int i = 0; i < ProjectileCount; i++)
        {
            // The first shot lands exactly on the goal, the rest within 1.2 times the blast radius
            // of it. They are clamped again below, since a stray could cross a wall.
            var stray = i == 0 ? Vector2.Zero : SharedRandom.InsideUnitDisc * (1.2f * Area);
            // A launch fails when there is no projectile service, so the rest would fail too, and
            // neither sound nor event follows.
            if (!ThrowTo(CombatUtil.ClampToWalls(goal, goal + stray, DistanceToWall), muzzle))
                return;
        }
        CombatAudio.Play(WeaponFeedback.AttackSfx(Def), muzzle, volume: 0.75f, minInterval: 0.03f);
        PublishFired(Aim);
    }

    /// <summary>To the cursor, to the target of the aim assist, or straight ahead.</summary>
    private Vector2 ThrowWay()
    {
        if (Owner.Exists() && Owner.TryGetCursorAimPoint(out var cursor))
        {
            var way = (cursor - HandPos).Limited(Range);
            // A cursor nearly on the hero gives no useful direction, so the throw goes 1.2 units
            // along the aim.
            return way.Length < ShortestThrow ? ShortestThrow * Aim : way;
        }

        // A target may lie a little beyond the range and is still thrown at in full: with a range
        // of 5.5, up to 6.6 units.
        if (Owner.OrNone()?.AimTarget.OrNone() is { } target && Vector2.Distance(HandPos, target.Position) <= RangeToAimTarget * Range)
            return target.Position - HandPos;

        return Range * Aim;
    }

    private bool ThrowTo(Vector2 goal, Vector2 muzzle)
    {
        var spec = BuildSpec(muzzle, CombatUtil.SafeDir(goal - muzzle, Aim), new ShotPower());
        spec.Speed = ProjectileSpeed(UsualSpeed);
        spec.Lifetime = 3f;
        spec.MaxDistance = 0f;
        // Piercing, bouncing and homing would carry the shot away from the marked spot.
        spec.Pierce = spec.Bounce = 0;
        spec.Homing = 0f;
        spec.AoeRadius = Area;
        spec.Lob = true;
        spec.LobTarget = goal;
        spec.EmitLight = true;
        spec.Spin = SpinPerSecond * FacingSign;
        if (string.IsNullOrEmpty(Def.ProjectileKey))
            spec.SpriteKey = "proj.flask";
        if (!Launch(spec).Exists())
            return false;

        // The circle lasts about as long as the flight: 4.5 units at speed 9 take 0.5 seconds. It
        // is kept between 0.3 and 1.6.
        float seconds = Maths.Clamp(Vector2.Distance(muzzle, goal) / MathF.Max(2f, spec.Speed), 0.3f, 1.6f);
        CombatFx.TelegraphCircle(goal, Area, seconds, Glow.WithAlpha(0.35f));
        return true;
    }

    private void LeavePuddle(Vector2 at)
    {
        // The hero may be gone by the time the flask lands.
        if (!Owner.Exists())
            return;

        string fx = Def.Element switch { Element.Fire => "fx.fire", Element.Ice => "fx.ice", _ => "fx.poison" };
        GameServices.Get<IAreaDamage>()?.SpawnZone(at, 0.85f * Area, duration: 3f, MakeGroundHit(0.3f), tickInterval: 0.5f, Glow, fx);
    }
}
