/*
 * Turns the nearest target into aim, trigger, steps and helpers, all of them given to the hands.
 * Fight does nothing and returns false without a target in sight, so the caller can send the hero
 * elsewhere. Otherwise Dodge rates standing still and a short step in each direction with Value
 * and walks the best one. The chances are drawn on each call, so how often it dashes, drinks or
 * swaps depends on how often Fight is called.
 */
using Veyldrift.Combat;
using Veyldrift.CombatSystems;
using Veyldrift.Contracts;
using Veyldrift.Dungeon;

namespace Veyldrift.Playtest;

/// <summary>Fights like a fair player: keeps the distance that suits the weapon, steps aside from shots, dashes, casts and drinks.</summary>
internal sealed class Fighter(Session session, Hands hands, Rng rng)
{
    private const float SightRange = 11f;
    private const float RangedDistance = 4.5f;
    private const float MeleeShare = 0.75f;
    private const float StepLength = 0.7f;
    private const float ShotSeconds = 0.45f;
    private const float ShotBerth = 0.65f;
    private const float Hurt = 0.45f;
    private const double LongestTrigger = 3;

    /// <summary>
    /// Either 1 or -1: the way round the foe, which Dodge turns every one to three seconds.
    /// </summary>
    private float m_Sense = 1f;
    private double m_NextTrigger;
    private double m_NextTurn;
    private double m_NextSkill;

    /// <summary>False when there is nobody to fight.</summary>
    public bool Fight(IPlayer hero, CellGrid grid)
    {
        if (Target(hero) is not { } foe)
            return false;

        // Tested here for all targets, because Target gives a boss without asking for range or
        // line of sight.
        bool isSeen = IsInSight(hero.Position, foe);
        if (!isSeen)
            return false;

        hands.Aim(Ways.BodyOf(hero.Position), foe);
        // A charging weapon is held until full and then let go, which looses the shot. Others are
        // held, but let go for one call every three seconds.
        hands.Fire(hero.Weapons.Current is { ChargeTime: > 0f } ? hero.Weapons.Charge01 < 1f : !IsTimeToPressAnew());
        Dodge(hero, grid, foe);
        Help(hero);
        return true;
    }

    /// <summary>A press that began on a button of the HUD never fires, however long it lasts.</summary>
    private bool IsTimeToPressAnew()
    {
        if (session.Seconds < m_NextTrigger)
            return false;

        m_NextTrigger = session.Seconds + LongestTrigger;
        return true;
    }

    /// <summary>The middle of whoever is nearest; a boss comes first.</summary>
    public static Vector2? Target(IPlayer hero)
    {
        var boss = GameServices.Get<IBossService>()?.Active;
        if (boss.Exists() && boss.IsAlive && !boss.IsIntroPlaying)
            return CombatUtil.CenterOf(boss.Health);

        var enemy = GameServices.Get<IEnemyService>()?.Nearest(hero.Position, SightRange, requireLineOfSight: true);
        return enemy.Exists() ? CombatUtil.CenterOf(enemy.Health) : null;
    }

    private static bool IsInSight(Vector2 feet, Vector2 foe) =>
        Physics.CastLine(Ways.BodyOf(feet), foe, new QueryFilter(Layers.BlocksProjectiles, SeesTriggers: false)) is null;

    private void Dodge(IPlayer hero, CellGrid grid, Vector2 foe)
    {
        if (session.Seconds >= m_NextTurn)
        {
            m_NextTurn = session.Seconds + rng.Range(1f, 3f);
            m_Sense = -m_Sense;
        }

        // A blade that reaches 2 units is used from 1.5, so a foe that steps back a little is
        // still hit.
        float wanted = hero.Weapons.Current is { IsMelee: true, Range: var reach } ? reach * MeleeShare : RangedDistance;
        var best = Vector2.Zero;
        float bestValue = Value(hero, grid, foe, wanted, Vector2.Zero);
        // Kept apart from bestValue, because the dash below asks how bad it is to stay, not how
        // good the best step is.
        float standing = bestValue;
        foreach (var direction in Legs.Directions)
        {
            if (!Legs.IsFree(hero.Position, direction, StepLength))
                continue;

            float value = Value(hero, grid, foe, wanted, direction);
            if (value > bestValue)
                (best, bestValue) = (direction, value);
        }

        hands.Walk(best);
        // One passing shot costs 5 and is enough by itself; so is a distance more than 4 off the
        // wanted one.
        if (standing < -4f && best != Vector2.Zero && rng.Chance(0.25f))
            hands.Do(Deed.Dash);
    }

    private float Value(IPlayer hero, CellGrid grid, Vector2 foe, float wanted, Vector2 direction)
    {
        var feet = hero.Position + direction * StepLength;
        var body = Ways.BodyOf(feet);
        var toFoe = foe - body;
        // With 4.5 wanted and the foe 6 away, standing gives -1.5 and a step of 0.7 straight at it
        // -0.8, so it closes in. The circling term adds at most 0.4 and decides between steps of
        // like distance.
        float value = -MathF.Abs(toFoe.Length - wanted);
        value += 0.4f * m_Sense * Vector2.Dot(direction, new Vector2(-toFoe.Y, toFoe.X).Normalized);
        var (x, y) = CellGrid.WorldToCell(feet);
        // A pit outweighs many shots, while another hazard costs no more than one.
        if (grid.Has(x, y, CellFlags.AnyHazard))
            value -= grid.Has(x, y, CellFlags.Pit) ? 100f : 5f;

        foreach (var other in GameServices.Get<IProjectileService>()?.Active ?? [])
        {
            if (other is Projectile { Active: true, Team: Team.Enemy } shot && Passes(shot, body))
                value -= 5f;
        }

        return value;
    }

    private static bool Passes(Projectile shot, Vector2 body)
    {
        var way = shot.Direction * shot.Spec.Speed * ShotSeconds;
        // The nearest point of the shot's path, from 0 for now to 1 for 0.45 seconds ahead. At
        // speed 10 the path is 4.5 long: a body 2 ahead and 0.5 aside is passed at 0.5, within the
        // berth, but one 6 ahead is not reached. The lower bound avoids dividing by zero for a
        // shot at rest.
        float along = Maths.Clamp01(Vector2.Dot(body - shot.Position, way) / MathF.Max(0.01f, way.LengthSquared));
        return Vector2.Distance(shot.Position + way * along, body) < ShotBerth;
    }

    private void Help(IPlayer hero)
    {
        if (hero.Skill.Ready && session.Seconds >= m_NextSkill)
        {
            m_NextSkill = session.Seconds + rng.Range(0.5f, 3f);
            hands.Do(Deed.Skill);
        }

        // A second draw picks the flask seven times in ten, otherwise the potion.
        if (hero.Health.Normalized < Hurt && rng.Chance(0.1f))
            hands.Do(rng.Chance(0.7f) ? Deed.Flask : Deed.Potion);
        if (rng.Chance(0.004f))
            hands.Do(Deed.Swap);
    }
}
