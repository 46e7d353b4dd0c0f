using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Gfx;
using Veyldrift.Stats;

namespace Veyldrift.CombatSystems;

public abstract partial class WeaponController
{
    private const float UsualMeleeRange = 1.4f;
    private const float ShortestMeleeRange = 0.2f;
    private const float RangeStretch = 1.15f;
    private const float ReachOfTheArm = 0.2f;
    private const float ShareOfAreaInReach = 0.5f;
    private const float SmallestReachFactor = 0.5f;
    private const float MuzzleShareOfBarrel = 0.9f;

    /// <summary>Where the hero holds the weapon.</summary>
    protected Vector2 HandPos => pivot.Exists() ? pivot.Position : Owner.Exists() ? Owner.Position + HeroBody.Chest : Vector2.Zero;

    /// <summary>-1 when the hero aims to the left, else 1.</summary>
    protected float FacingSign => Aim.X < -0.01f ? -1f : 1f;

    protected float AimAngle => Aim.Angle;

    /// <summary>How far a blow reaches from the hand.</summary>
    protected float MeleeReach
    {
        get
        {
            float range = Def.Range > ShortestMeleeRange ? Def.Range : UsualMeleeRange;
            float hold = MathF.Max(0f, HoldOffset - WeaponSizing.UsualGrip) + ReachOfTheArm;
            float area = Owner.OrNone()?.Stats.Get(StatType.AreaSize) ?? 0f;
            return (RangeStretch * range + hold) * MathF.Max(SmallestReachFactor, 1f + ShareOfAreaInReach * area);
        }
    }

    /// <summary>Draws the weapon in the hand.</summary>
    protected SpriteRenderer? Held => renderer.OrNone();

    /// <summary>How far from the hand the middle of the weapon's sprite lies.</summary>
    private float HoldOffset => WeaponSizing.HoldDistance(Def, HeldSprite, WeaponSizing.DrawnAngle(Def.SpriteKey));

    private Sprite? HeldSprite => renderer.OrNone()?.Sprite;

    private float HalfLength => Maths.Clamp(WeaponSizing.HalfLength(HeldSprite, WeaponSizing.DrawnAngle(Def.SpriteKey)), 0.1f, 0.9f);

    /// <summary>Where shots leave the weapon: never beyond a wall.</summary>
    protected Vector2 MuzzlePos(Vector2 dir) =>
        Muzzles.Of(OwnerObject, HandPos + dir * (HoldOffset + MuzzleShareOfBarrel * HalfLength), Team.Player);

    /// <summary>The hero's visuals pose the weapon anew every frame; this and the next add an attack's motion on top.</summary>
    protected void AddPivotRotation(float degrees)
    {
        if (pivot.Exists())
            pivot.LocalRotation += degrees;
    }

    protected void AddWeaponOffset(float along, float across = 0f)
    {
        if (renderer.Exists())
            renderer.Transform.LocalPosition += new Vector2(along, across);
    }

    /// <summary>Unlike the rest of the pose, the scale stays until it is set back to 1.</summary>
    protected void SetWeaponScale(float scale)
    {
        if (renderer.Exists())
            renderer.Transform.LocalScale = Vector2.One * (scale * WeaponSizing.BaseScale(HeldSprite));
    }

    /// <summary>An effect, mirrored across its own length. False when there is no such picture.</summary>
    protected static bool SpawnSheet(string key, Vector2 pos, float angle, float scale, Color tint, bool mirror = false)
    {
        var effect = Cue.Fx(key, pos, angle, scale, tint);
        if (effect.OrNone()?.Get<SpriteRenderer>().OrNone() is { } picture)
            picture.FlipY = mirror;
        return effect.Exists();
    }
}
