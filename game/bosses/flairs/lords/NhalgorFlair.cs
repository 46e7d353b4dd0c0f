/*
 * Phase 1 queues a jump, and while he is airborne from then on Tick rains crystals near the hero.
 * Entering a later phase, or landing in one, opens a hole, which is a damaging pool plus an entry
 * in a ring of pulling holes. Hazards reported through OnHazardSpawned join the same ring. Each
 * frame PullHero adds up the pull of the holes still open and pushes the hero's body, and the ring
 * is emptied when he dies or leaves.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Data;

namespace Veyldrift.Bosses;

/// <summary>Nhal'Gor: he takes to the air, crystals fall from his wings, and the holes that he tears open draw the hero in.</summary>
[Flair("nhalgor")]
internal sealed class NhalgorFlair : BossFlair
{
    private const int MostHoles = 6;
    private const float PullReach = 2.6f;
    private const float PullStrength = 1.5f;
    /// <summary>
    /// Caps the sum of all holes: two that each pull with nearly 1.5 would give almost 3 and are
    /// held to 2.4.
    /// </summary>
    private const float MostPull = 2.4f;
    private const float PullImpulse = 11f;
    private const float NoPullWithin = 0.08f;

    private static readonly Color s_Crystal = new(1f, 0.8f, 0.45f);
    private static readonly Color s_Void = new(0.42f, 0.16f, 0.75f);

    private readonly Hole[] m_Holes = new Hole[MostHoles];
    /// <summary>
    /// The slot that is written next; it wraps round after the last one.
    /// </summary>
    private int m_NextHole;
    private Interval m_Crystals = new(period: 0.3f);
    private IPlayer? m_PulledHero;
    private IKnockbackable? m_HeroBody;

    public override void OnPhaseEntered(int phase)
    {
        if (phase == 1)
        {
            Boss.Popup("ui.bosses.takes_flight", s_Crystal, 1.1f);
            QueueFirst(BossAttackKind.Jump);
        }
        else if (Boss.PlayerAlive)
        {
            OpenHole(Boss.ClampToArena((Boss.Position + Boss.PlayerPosition) / 2f, 1.3f), 8f);
        }
    }

    public override void Tick(float deltaTime)
    {
        m_Crystals.Period = Boss.IsEnraged ? 0.22f : 0.3f;
        if (!Boss.IsAirborne || Boss.Phase < 1 || !Boss.PlayerAlive)
        {
            // Set anew in every frame in which no crystals may fall, so the first one comes
            // shortly after he is up instead of at once.
            m_Crystals.DueIn(0.15f);
        }
        else if (m_Crystals.Tick(deltaTime))
        {
            Blast(
                SpotNearHero(spread: 2.6f, margin: 0.6f), radius: 0.85f, delay: 0.75f, raw: 1.1f, Element.Shadow, knockback: 3f,
                s_Crystal, "fx.shadow", profileStatus: false);
        }

        PullHero(deltaTime);
    }

    public override void OnHazardSpawned(SceneObject? zone, Vector2 center, float radius, float duration)
    {
        // The zone already exists, so it only needs the pull; OpenHole makes its own pool as well.
        AddHole(center, radius, duration);
        Cue.Fx("fx.shadow", center, scale: MathF.Max(1f, radius));
    }

    public override void OnLanded(Vector2 center, float radius)
    {
        if (Boss.Phase >= 1)
        {
            var origin = center + new Vector2(0f, 0.3f);
            Boss.FireRing(origin, count: 12, speed: 4.5f, "proj.shadow", s_Crystal, raw: 0.8f, Boss.Rng.Range(0f, 360f));
        }

        if (Boss.Phase >= 2)
            OpenHole(center, 6f);
    }

    /// <summary>
    /// Cleared slots have a closing time of 0, which PullHero takes as closed.
    /// </summary>
    public override void OnDeath() => Array.Clear(m_Holes);

    public override void OnDespawn() => Array.Clear(m_Holes);

    private void OpenHole(Vector2 center, float seconds)
    {
        const float Radius = 1.3f;
        Pool(center, Radius, seconds, raw: 0.35f, Element.Shadow, s_Void, "fx.shadow");
        Cue.Fx("fx.shadow", center, scale: 1.2f * Radius);
        Cue.LightFlash(center, s_Void, intensity: 1.4f, radius: 2.5f * Radius, seconds: 0.35f);
        Boss.Sfx("sfx.shadow", 0.8f);
        AddHole(center, Radius, seconds);
    }

    /// <summary>The seventh takes the place of the oldest.</summary>
    private void AddHole(Vector2 center, float radius, float seconds)
    {
        // Radius and time are at least 0.5, so the reach that PullOf divides by is never zero.
        m_Holes[m_NextHole] = new Hole(center, MathF.Max(0.5f, radius), Clock.PreciseTime + MathF.Max(0.5f, seconds));
        m_NextHole = (m_NextHole + 1) % MostHoles;
    }

    private void PullHero(float deltaTime)
    {
        // Without time passed there is no push to give.
        if (Boss.Player.OrNone() is not { IsAlive: true } hero || deltaTime <= 0f)
            return;

        var pull = Vector2.Zero;
        foreach (var hole in m_Holes)
        {
            if (hole.ClosesAt > Clock.PreciseTime)
                pull += PullOf(hole, hero.Position);
        }

        if (pull != Vector2.Zero && BodyOf(hero) is var body && body.Exists())
            body.ApplyKnockback(PullImpulse * deltaTime * pull.Limited(MostPull));
    }

    /// <summary>
    /// The pull grows towards the centre. With radius 1.3 the reach is 3.38: at the rim the
    /// strength is 1.5 * 0.35 = 0.525, at half the way 1.5 * 0.675 = 1.01, and close to the centre
    /// nearly 1.5. Nearer than 0.08 there is none, which also keeps the division away from zero.
    /// </summary>
    private static Vector2 PullOf(Hole hole, Vector2 hero)
    {
        var way = hole.Center - hero;
        float distance = way.Length;
        float reach = PullReach * hole.Radius;
        return distance < NoPullWithin || distance > reach
            ? Vector2.Zero
            : way / distance * (PullStrength * (0.35f + 0.65f * (1f - distance / reach)));
    }

    /// <summary>
    /// Looks the body up only when the hero is another one than last time, since this is asked in
    /// each frame with a pull.
    /// </summary>
    private IKnockbackable? BodyOf(IPlayer hero)
    {
        if (m_PulledHero != hero)
            m_HeroBody = hero.SceneObject.Get<IKnockbackable>();
        m_PulledHero = hero;
        return m_HeroBody.OrNone();
    }

    private readonly record struct Hole(Vector2 Center, float Radius, double ClosesAt);
}
