using Veyldrift.Combat;
using Veyldrift.CombatSystems;
using Veyldrift.Contracts;

namespace Veyldrift.Abilities;

/// <summary>What the skills have in common: how they aim, shoot and show themselves.</summary>
internal static class SkillFx
{
    private const float LandingRadius = 0.2f;
    private const int MostExtraProjectiles = 12;
    private const int MostExtraPierce = 10;

    private static readonly Vector2 s_OverHead = new(0f, 0.9f);
    private static readonly Color s_Refusal = new(1f, 0.55f, 0.45f);

    /// <summary>The caster lights up.</summary>
    public static void CastFlash(IPlayer player, Color color, float intensity, float radius)
    {
        Cue.LightFlash(PlayerUtil.Center(player), color, intensity, radius, seconds: 0.18f);
        Cue.Flash(player.BodyRenderer, color, seconds: 0.08f);
    }

    public static void NoTarget(IPlayer player)
    {
        Cue.Popup(PlayerUtil.Center(player) + s_OverHead, "msg.abilities.no_target", s_Refusal, scale: 0.8f, minInterval: 0.8f);
        CombatAudio.Play("sfx.ui_error", player.Position, volume: 0.35f, minInterval: 0.5f);
    }

    /// <summary>
    /// The spot on the floor that the player means: under the cursor, at the target's feet, or just ahead. No wall is in between.
    /// </summary>
    /// <param name="ahead">How far ahead it lies when the player points at nothing.</param>
    public static Vector2 AimPoint(IPlayer player, Vector2 aim, float range, float ahead)
    {
        Vector2 goal;
        if (player.TryGetCursorAimPoint(out var cursor))
            goal = player.Position + (cursor - player.Position).Limited(range);
        else if (Targets.PickAimed(player, aim, range).OrNone() is { } target)
            goal = target.Transform.Position;
        else
            goal = player.Position + aim * MathF.Min(range, ahead);
        return PlayerMotion.ClampToFloor(player.Position, goal, LandingRadius);
    }

    public static int ExtraProjectiles(IPlayer player) => Math.Min(MostExtraProjectiles, DamageCalc.ExtraProjectiles(player));

    public static int ExtraPierce(IPlayer player) => Math.Min(MostExtraPierce, DamageCalc.ExtraPierce(player));

    /// <summary>By how much the hero's stats speed up a shot, as a factor.</summary>
    public static float ProjectileSpeed(IPlayer player) => DamageCalc.ProjectileSpeedScale(player);

    /// <summary>A shot that is no weapon's, for <see cref="Shots.Fire"/>.</summary>
    public static ProjectileSpec Shot(
        IPlayer player, Vector2 origin, Vector2 direction, float damage, Element element, float speed, float range, string spriteKey,
        Color color, StatusSpec status = default, DamageFlags flags = DamageFlags.None)
    {
        var hit = Hit.Make(player, damage, element, flags | DamageFlags.Projectile | DamageFlags.Skill);
        Hit.WithStatus(ref hit, player, status);
        hit.Direction = direction;
        hit.Knockback = 1.5f;
        return ProjectileSpec.Default(origin, direction, hit, speed) with
        {
            SpriteKey = spriteKey,
            Color = color,
            Radius = 0.16f,
            MaxDistance = range,
            Lifetime = MathF.Max(0.2f, range / MathF.Max(1f, speed) + 0.15f),
        };
    }
}
