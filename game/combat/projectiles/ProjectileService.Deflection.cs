/*
 * Turns hostile shots inside a sector or a box over to the heroes. Both searches walk the
 * service's active shots, hand those that can be turned and lie inside to Turn, and count them.
 * They differ in the shape they test and in the new direction: the sector blends it for each shot,
 * the box sends them all along the aim.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;

namespace Veyldrift.CombatSystems;

public sealed partial class ProjectileService
{
    private const float ArcMarginDegrees = 5f;
    private const float AnyAngleDistance = 0.2f;
    private const float BoxBehind = 0.2f;
    private const float BoxMargin = 0.15f;
    private const float AimShare = 0.75f;

    /// <summary>Turns the hostile shots in a sector over to the heroes. Returns how many; only the first few are shown.</summary>
    public int DeflectInArc(Vector2 origin, Vector2 aim, float reach, float arcDeg, SceneObject? newSource, int maxFx)
    {
        int turned = 0;
        // An arc of 90 degrees reaches 45 + 5 = 50 to either side. From 350 upwards half is at
        // least 180, and the angle no longer matters.
        float half = arcDeg / 2f + ArcMarginDegrees;
        // The count is read once, so shots appended during the loop are not visited.
        for (int i = 0, count = m_Active.Count; i < count; i++)
        {
            var shot = m_Active[i];
            var offset = shot.Position - origin;
            float distance = offset.Length;
            bool isAhead = half >= 180f || distance <= AnyAngleDistance || CombatUtil.AngleBetween(aim, offset) <= half;
            if (!shot.CanBeTurned || distance > reach || !isAhead)
                continue;

            var away = CombatUtil.SafeDir(offset, aim);
            // A shot straight up from the origin, with the aim to the right, blends to (0.75,
            // 0.25) and leaves about 18 degrees off the aim.
            Turn(shot, CombatUtil.SafeDir(Vector2.Lerp(away, aim, AimShare), aim), newSource, isShown: turned++ < maxFx);
        }
        return turned;
    }

    /// <summary>Like <see cref="DeflectInArc"/>, in a box that begins at the origin and reaches along the aim.</summary>
    public int DeflectInBox(Vector2 origin, Vector2 aim, float length, float width, SceneObject? newSource, int maxFx)
    {
        int turned = 0;
        for (int i = 0, count = m_Active.Count; i < count; i++)
        {
            var shot = m_Active[i];
            var offset = shot.Position - origin;
            // Both are distances in units only if the aim has length 1.
            float along = Vector2.Dot(aim, offset);
            float across = MathF.Abs(Vector2.Cross(aim, offset));
            // A width of 1 catches shots up to 0.65 to either side. The old value of turned is
            // compared, so a maxFx of 3 shows the first three.
            if (shot.CanBeTurned && along >= -BoxBehind && along <= length && across <= width / 2f + BoxMargin)
                Turn(shot, aim, newSource, isShown: turned++ < maxFx);
        }
        return turned;
    }

    private static void Turn(Projectile shot, Vector2 direction, SceneObject? newSource, bool isShown)
    {
        shot.Deflect(direction, Team.Player, newSource);
        if (isShown)
            ShowDeflection(shot.Position, direction);
        // Published for unshown shots too. Without a new source the event carries no player.
        EventBus.Publish(new BulletDeflectedEvent(shot.Position, newSource.OrNone()?.Get<IPlayer>()));
    }

    private static void ShowDeflection(Vector2 at, Vector2 direction)
    {
        if (!Cue.Fx("fx.deflect", at, direction.Angle, tint: Projectile.TurnedColor).Exists())
            CombatFx.Pop(at, Projectile.TurnedColor, fromSize: 0.2f, toSize: 0.8f, duration: 0.15f);
        CombatFx.Sparks(at, Projectile.TurnedColor, count: 4, speed: 3f, duration: 0.25f, coneDeg: 100f, direction.Angle);
    }
}
