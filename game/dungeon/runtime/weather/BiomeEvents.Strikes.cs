/*
 * Carries a strike from its warning to its blow. Mark picks a spot, draws the warning circle and
 * puts the strike in m_Strikes; TickStrikes counts it down and passes it to Land, which deals the
 * damage through Hurt and adds light, shake and sound. The spot is fixed when it is marked, so a
 * hero can walk out of it.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;

namespace Veyldrift.Dungeon;

public sealed partial class BiomeEvents
{
    private const float AimedShare = 0.55f;
    private const float AimSpread = 2.5f;
    private const float FireChance = 0.45f;
    private const float LeastEnemyFactor = 0.5f;

    private static readonly Color s_BoltFlash = new(0.85f, 0.92f, 1f, 0.14f);
    private static readonly Color s_Flames = new(1f, 0.42f, 0.12f, 0.55f);

    // The strikes that are marked on the floor and have not landed yet.
    private readonly List<(Strike Kind, Vector2 At, float Left)> m_Strikes = new(8);

    private void Mark(Strike kind)
    {
        var spot = PickSpot();
        Cue.TelegraphCircle(spot, kind.Radius, kind.WarningSeconds, Danger.Of(kind.WarningColor));
        m_Strikes.Add((kind, spot, kind.WarningSeconds));
    }

    /// <summary>A little more than half of them come down near a hero.</summary>
    private Vector2 PickSpot()
    {
        var room = m_Room!.Bounds;
        // Without a target no chance is rolled. An aimed spot that falls outside the room is
        // dropped for a random one, at least 1 inside the edges.
        if (PickTarget() is { } target && m_Rng.Chance(AimedShare))
        {
            var near = target + m_Rng.InsideUnitCircle() * AimSpread;
            if (room.Contains(CellGrid.WorldToCell(near)))
                return near;
        }

        float x = m_Rng.Range(room.XMin + 1f, room.XMax - 1f), y = m_Rng.Range(room.YMin + 1f, room.YMax - 1f);
        return new Vector2(x, y);
    }

    private Vector2? PickTarget()
    {
        var (hero, friend) = (Party.Own.Hero, Party.Friend.Hero);
        // The coin is tossed only when both heroes live; if just one does, that one is taken. With
        // neither alive, the own hero still serves as target if it exists.
        if (friend.Exists() && friend.IsAlive && (!hero.Exists() || !hero.IsAlive || m_Rng.Chance(0.5f)))
            hero = friend;
        return hero.Exists() ? hero.Position : null;
    }

    private void TickStrikes(float deltaTime)
    {
        // Backwards, so that RemoveAt shifts only entries already seen.
        for (int i = m_Strikes.Count - 1; i >= 0; i--)
        {
            var (kind, at, left) = m_Strikes[i];
            m_Strikes[i] = (kind, at, left - deltaTime);
            if (left - deltaTime > 0f)
                continue;

            m_Strikes.RemoveAt(i);
            Land(kind, at);
        }
    }

    private void Land(Strike kind, Vector2 at)
    {
        if (GameServices.Get<IAreaDamage>() is { } area)
            DRefs.Try((this, area, kind, at), static it => it.Item1.Hurt(it.area, it.kind, it.at), "event.land");
        Cue.LightFlash(at, kind.Light.Color, kind.Light.Intensity, kind.Light.Radius, seconds: 0.3f);
        Cue.Shake(kind.Shake);
        if (kind == Strike.Bolt)
            Cue.ScreenFlash(s_BoltFlash, seconds: 0.08f);
        Cue.Sfx(kind.Sound.Key, at, kind.Sound.Volume);
    }

    /// <summary>Each side is hit once: heroes as by any hazard, and enemies for a like share of their health.</summary>
    private void Hurt(IAreaDamage area, Strike kind, Vector2 at)
    {
        var (status, power, seconds) = kind.Status;
        var hit = DRefs.HazardHit(DRefs.HazardDamage(kind.HeroDamage), SceneObject, kind.Element, status, power, seconds);
        // A multiplier of 0.3 counts as 0.5, one of 1.8 stays, and without a run it is 1.
        float enemyFactor = MathF.Max(LeastEnemyFactor, DRefs.Run?.EnemyHealthMultiplier ?? 1f);
        // The same hit goes off twice, once as the enemy's to reach heroes and once as the
        // player's to reach enemies; only the second carries EnemyDamage.
        area.Explode(at, kind.Radius, hit with { SourceTeam = Team.Enemy }, kind.Effect);
        area.Explode(at, kind.Radius, hit with { SourceTeam = Team.Player, Amount = enemyFactor * kind.EnemyDamage });

        if (kind != Strike.Lava || !m_Rng.Chance(FireChance))
            return;

        var burn = DRefs.HazardHit(
            DRefs.HazardDamage(3f), SceneObject, Element.Fire, StatusType.Burn, statusPower: 2f, statusDuration: 2f, dot: true);
        area.SpawnZone(at, radius: 0.9f, duration: 3.5f, burn, tickInterval: 0.5f, s_Flames);
    }
}
