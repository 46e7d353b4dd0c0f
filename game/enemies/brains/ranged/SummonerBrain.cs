/*
 * Alternates between two attacks, calling minions and firing a pattern, and keeps its distance
 * meanwhile. WantsAttack chooses one and stores the choice in m_Summoning, which the windup's look
 * and length, ExecuteAttack and OnInterrupted then read. For a summon, the windup marks free spots
 * in m_Points and the attack fills them. m_Minions holds those it has called, and AliveMinions has
 * to prune it before its count means anything.
 */
using Veyldrift.Data;

namespace Veyldrift.Enemies;

/// <summary>Calls other enemies to its side, as many as it can keep, and fires its pattern in between.</summary>
[Brain(EnemyArchetype.Summoner)]
public sealed class SummonerBrain : EnemyBrain
{
    private const float SpotRadius = 0.55f;
    private const float NearestSpot = 0.9f;
    private const int SpotTries = 8;

    /// <summary>How far the circle of its minions leans towards the hero.</summary>
    private const float MostLean = 1.2f;

    private readonly List<Vector2> m_Points = new(8);
    private readonly List<EnemyLife> m_Minions = new(8);

    private float m_Preferred;
    private float m_Band;
    private bool m_Strafe;
    private int m_SummonCount;
    private int m_SummonMax;
    private float m_SummonCooldown;
    private float m_SummonRadius;
    private bool m_MinionsDie;
    private bool m_MinionsCount;
    private EnemyDef? m_MinionDef;

    private Countdown m_SummonTimer;
    private bool m_Summoning;

    protected override float DefaultWindup => 0.5f;

    protected override float DefaultRecover => 0.5f;

    protected override WindupStyle WindupStyle => m_Summoning ? WindupStyle.Rise : WindupStyle.Squash;

    protected override Color WindupColor => m_Summoning ? EnemyTuning.SummonViolet : Color.White;

    public override void Think(float elapsed)
    {
        // The cooldown runs in every state, and it is ticked before the base so that WantsAttack
        // sees this frame's value.
        m_SummonTimer.Tick(elapsed);
        base.Think(elapsed);
    }

    public override void OnDeath(DeathCause cause)
    {
        // An expired summoner takes its minions along in any case; after another death, the
        // minions_die flag decides.
        if (cause == DeathCause.Expired || m_MinionsDie)
        {
            // Changing a list while it is enumerated throws, so the loop runs over a copy and does
            // not depend on what Expire may lead to in m_Minions.
            using var minions = Borrowed<EnemyLife>.CopyOf(m_Minions);
            foreach (var minion in minions.Items)
            {
                if (minion.GoesOn)
                    minion.Body.Expire(E.SceneObject);
            }
        }

        m_Minions.Clear();
    }

    public override void OnDespawn() => m_Minions.Clear();

    protected override void OnBind()
    {
        m_Preferred = MathF.Max(1.5f, E.PreferredDistance(6.5f));
        m_Band = Habit("distance_band", 1.5f, min: 0.25f);
        m_Strafe = E.ExtraFlag("strafe", true);
        m_SummonCount = HabitCount("summon_count", 2, 1, 8);
        m_SummonMax = HabitCount("summon_max", 4, min: 1);
        m_SummonCooldown = Habit("summon_cooldown", 6f, min: 0.5f);
        m_SummonRadius = Habit("summon_radius", 2.2f, min: 0.8f);
        m_MinionsDie = E.ExtraFlag("minions_die", true);
        m_MinionsCount = E.ExtraFlag("minions_count_for_room", false);

        // One that called its own kind would fill the room.
        m_MinionDef = ContentDB.Enemies.Get(E.Def.SummonId) is { } minion && minion != E.Def ? minion : null;
        // The first call comes after 35% of the cooldown: with the default of 6 seconds, that is
        // 2.1 seconds after binding.
        m_SummonTimer.Start(0.35f * m_SummonCooldown);
        m_Summoning = false;
        m_Points.Clear();
        m_Minions.Clear();
    }

    protected override void Position(float elapsed) => Kite(m_Preferred, m_Band, m_Strafe, 1f);

    protected override void RecoverMove(float elapsed) => Kite(m_Preferred, m_Band, m_Strafe, 0.6f);

    protected override bool WantsAttack()
    {
        // A summon goes before the pattern whenever it is possible. It needs no shot at the hero,
        // only one within the aggro range plus 4.
        m_Summoning = m_MinionDef is not null && m_SummonTimer.IsOver && AliveMinions() < m_SummonMax
                      && Senses.DistToPlayer <= E.Def.AggroRange + 4f;
        return m_Summoning || (E.Pattern is not null && HasShot);
    }

    /// <summary>
    /// A summon warns for longer than a shot: a windup time of 0.4 becomes 0.8, and one of 0.7
    /// becomes 1.
    /// </summary>
    protected override float WindupDuration() => m_Summoning ? MathF.Max(0.8f, WindupTime + 0.3f) : PatternWindup();

    protected override void OnWindupBegin(float seconds)
    {
        Motor.Stop();
        if (!m_Summoning)
            return;

        MarkPoints(seconds);
        Cue.Fx("fx.shadow", E.Center, tint: EnemyTuning.SummonViolet, follow: E.Transform);
        Cue.LightFlash(E.Center, EnemyTuning.SummonViolet, 1.4f, 2.2f, LightSeconds(seconds));
        E.Sfx("sfx.shadow", 0.7f, 0.15f);
    }

    protected override float ExecuteAttack()
    {
        if (!m_Summoning)
            return E.FirePattern();

        // The full cooldown starts even if no spot was found or no minion came.
        m_SummonTimer.Start(m_SummonCooldown);
        bool anyCame = false;
        foreach (var point in m_Points)
        {
            // Counted anew for each point, since minions may have gone during the windup and each
            // successful call adds one. This keeps the limit even within a single attack.
            if (AliveMinions() < m_SummonMax)
                anyCame |= Summon(point);
        }

        m_Points.Clear();
        if (anyCame)
        {
            E.Punch(-0.12f, 0.25f);
            EnemyVoices.PlaySpawnNow(E, 0.9f);
        }

        return 0.35f;
    }

    protected override void OnInterrupted()
    {
        // Breaking off a summon costs it 40% of the cooldown, 2.4 seconds at the default, before
        // it may try again. An interrupted pattern leaves the timer alone.
        if (m_Summoning)
            m_SummonTimer.Extend(0.4f * m_SummonCooldown);
        m_Points.Clear();
    }

    private int AliveMinions()
    {
        // Those that no longer go on are dropped here, so calling this also changes m_Minions.
        m_Minions.RemoveAll(static minion => !minion.GoesOn);
        return m_Minions.Count;
    }

    private void MarkPoints(float seconds)
    {
        var center = E.Pos;
        // The circle leans towards the hero by 0.3 of the distance, up to MostLean: 0.6 at a
        // distance of 2, and 1.2 from 4 onwards.
        if (Senses.HasPlayer)
            center = Vector2.MoveTowards(center, Senses.PlayerPos, MathF.Min(MostLean, 0.3f * Senses.DistToPlayer));

        m_Points.Clear();
        // Marks no more than there is room for: with a count of 2, a limit of 4 and 3 alive, it is
        // one. A spot that can't be found still uses up its turn, so there may be fewer points
        // than planned.
        for (int left = Math.Min(m_SummonCount, m_SummonMax - AliveMinions()); left > 0; left--)
        {
            if (!Senses.FindSpot(center, NearestSpot, m_SummonRadius, needLos: false, out var spot, SpotTries))
                continue;

            m_Points.Add(spot);
            WarnAt(spot, SpotRadius, seconds, EnemyTuning.SummonViolet);
        }
    }

    private bool Summon(Vector2 point)
    {
        var minion = E.SpawnChild(m_MinionDef, point, m_MinionsCount, dropsLoot: false, playSpawnFx: true, SpawnVariant.Default);
        // Only a minion that really came is stored, and the result tells ExecuteAttack whether to
        // play the cues of success.
        if (minion.Exists())
            m_Minions.Add(new EnemyLife(minion));
        return minion.Exists();
    }
}
