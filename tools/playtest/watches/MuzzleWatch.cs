using Veyldrift.Combat;
using Veyldrift.CombatSystems;

namespace Veyldrift.Playtest;

/// <summary>A shot that ends at a wall in the very frame in which it sets off, although it does not fly into that wall.</summary>
internal sealed class MuzzleWatch(Session session) : Watch(session)
{
    // Someone who faces a wall shoots it, and so do those whose shots fly to all sides.
    private const float LeastInwards = 0.1f;

    // As far as the fastest shot flies in a frame.
    private const float Reach = 0.6f;

    private readonly List<Start> m_New = [];
    private int m_LastSerial;
    private int m_Fired;
    private int m_IntoWalls;

    public override void Look()
    {
        if (ProjectileService.Instance.OrNone() is not { } service)
            return;

        foreach (var (shot, serial, at, direction, radius, team, who) in m_New)
        {
            if (!shot.Exists() || shot.IsSameShot(serial) || Meets(CombatUtil.HostileMask(team), Reach + radius) is not null
                || Meets(Muzzles.WallsFor(team), radius) is not { } wall)
                continue;

            CastHit? Meets(QueryFilter what, float width) => Physics.CastCircle(at, width, direction, Reach, what);

            // A corner also stops what only just meets it.
            bool isCorner = wall.Normal.X != 0f && wall.Normal.Y != 0f;
            if (!isCorner && -Vector2.Dot(direction, wall.Normal) < LeastInwards)
                Report($"A shot of '{who}' ends where it begins, {direction} beside {wall.Normal}");
            else
                m_IntoWalls++;
        }

        m_New.Clear();
        int last = m_LastSerial;
        foreach (Projectile shot in service.Active)
        {
            if (shot.Serial <= m_LastSerial || !shot.Active || shot.Spec.Lob)
                continue;

            last = Math.Max(last, shot.Serial);
            m_Fired++;
            string who = $"{shot.Source.OrNone()?.Name}'s {shot.Spec.SpriteKey}";
            m_New.Add(new Start(shot, shot.Serial, shot.Position, shot.Direction, 0.7f * shot.Spec.Radius, shot.Team, who));
        }
        m_LastSerial = last;
    }

    public override string ToString() => $"{m_Fired} shots, {m_IntoWalls} of them straight into a wall";

    private readonly record struct Start(
        Projectile Shot, int Serial, Vector2 At, Vector2 Direction, float Radius, Team Team, string Who);
}
